#include "framework/app/developer/ImageReports.h"

#include <algorithm>
#include <climits>

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/files/NumberedFiles.h"
#include "framework/display/accelerated/TextureData.h"
#include "framework/display/accelerated/TexturePixels.h"
#include "framework/display/formats/ImageLib.h"
#include "framework/display/images/DDImage.h"
#include "platform/files/Files.h"
#include "platform/system/Time.h"

namespace Lumo {
namespace {

constexpr int cThumbnailSize = 64;
const std::map<int, std::string> cFormatNames{
    {A8R8G8B8, "A8R8G8B8"}, {A4R4G4B4, "A4R4G4B4"}, {R5G6B5, "R5G6B5"}, {Palette8, "Palette8"}};

// The bytes of each form in which a picture is held.
struct ImageMemory {
    ImageMemory() = default;
    explicit ImageMemory(const MemoryImage& image) {
        constexpr int cPaletteBytes = 1024;
        const int64_t area = int64_t(image.mWidth) * image.mHeight;
        const auto* displayImage = dynamic_cast<const DDImage*>(&image);
        if (image.mBits) bits = 4 * area;
        if (displayImage && displayImage->mSurface) surface = 4 * area;
        if (image.mPaletteIndices) palette = area + cPaletteBytes;
        if (image.mNativeAlpha) nativeAlpha = image.mPaletteIndices ? cPaletteBytes : 4 * area;
        if (image.mRLAlpha) runAlpha = area;
        if (image.mRLAdditive) runAdditive = area;
        if (image.mTexture) texture = image.mTexture->MemorySize();
    }

    int64_t Total() const { return bits + palette + surface + texture + nativeAlpha + runAlpha + runAdditive; }

    void operator+=(const ImageMemory& other) {
        for (auto form : {&ImageMemory::bits, &ImageMemory::palette, &ImageMemory::surface, &ImageMemory::texture,
                          &ImageMemory::nativeAlpha, &ImageMemory::runAlpha, &ImageMemory::runAdditive})
            this->*form += other.*form;
    }

    int64_t bits = 0, palette = 0, surface = 0, texture = 0, nativeAlpha = 0, runAlpha = 0, runAdditive = 0;
};

std::string Number(int64_t value) { return CommaSeparate(int(std::min<int64_t>(value, INT_MAX))); }
std::string Kilobytes(int64_t bytes) { return Number(bytes / 1024); }

ImageLib::Image ThumbnailOf(const ImageLib::Image& image) {
    const auto source = [](int place, int length) { return size_t((place + 0.5) * length) / cThumbnailSize; };
    ImageLib::Image thumbnail{cThumbnailSize, cThumbnailSize, {}};
    for (int y = 0; y < cThumbnailSize; ++y)
        for (int x = 0; x < cThumbnailSize; ++x)
            thumbnail.mBits.push_back(
                image.mBits[source(y, image.mHeight) * size_t(image.mWidth) + source(x, image.mWidth)]);
    return thumbnail;
}

// From a copy, so that the picture keeps the forms that the page lists.
void WritePictures(const MemoryImage& image, const std::string& file, const std::string& thumbnailFile) {
    MemoryImage copy(image);
    const ImageLib::Image pixels = copy.CopyPixels();
    if (pixels.mBits.empty()) return;
    ImageLib::WriteJpegImage(thumbnailFile, ThumbnailOf(pixels));
    ImageLib::WritePngImage(file, pixels);
}

std::string Cell(const std::string& text) { return "<TD>" + (text.empty() ? "&nbsp;" : text) + "</TD>\n"; }
std::string FlagCell(const char* name, bool isSet) { return Cell(isSet ? name : ""); }
std::string SizeCell(const std::string& name, int64_t bytes) {
    return Cell(bytes ? name + "<BR>" + Number(bytes) : "");
}

std::string RowOf(const MemoryImage& image, const ImageMemory& memory, const std::string& file,
                  const std::string& thumbnail) {
    const auto format = cFormatNames.find(image.mTexture ? image.mTexture->Format() : 0);
    return "<TR>\n" +
           Cell(StrFormat("<A HREF=%s><IMG SRC=%s WIDTH=%d HEIGHT=%d></A>", file.c_str(), thumbnail.c_str(),
                          cThumbnailSize, cThumbnailSize)) +
           StrFormat("<TD ALIGN=RIGHT>%d x %d<BR>%s bytes</TD>\n", image.mWidth, image.mHeight,
                     Number(memory.Total()).c_str()) +
           SizeCell("mBits", memory.bits) + SizeCell("Palletized", memory.palette) +
           SizeCell("DDSurface", memory.surface) +
           SizeCell("Texture<BR>" + (format == cFormatNames.end() ? "" : format->second), memory.texture) +
           FlagCell("Volatile", image.mVolatile) + FlagCell("Forced", image.mForced) +
           FlagCell("HasAlpha", image.mHasAlpha) + FlagCell("HasTrans", image.mHasTrans) +
           SizeCell("NativeAlpha", memory.nativeAlpha) + SizeCell("RLAlpha", memory.runAlpha) +
           SizeCell("RLAdditive", memory.runAdditive) + Cell(image.mFilePath) + "</TR>\n";
}

std::string PageOf(const std::string& rows, const ImageMemory& sum) {
    const std::tm now = platform::LocalTime();
    char date[32];
    std::string page = "<HTML><BODY BGCOLOR=EEEEFF><CENTER><FONT SIZE=+2><B>" + std::string(asctime_r(&now, date)) +
                       "</B></FONT><BR>\nTotal Image Allocation: " + Number(sum.Total()) +
                       " bytes<BR><TABLE BORDER=1 CELLSPACING=0 CELLPADDING=4>" + rows + Cell("Totals");
    for (int64_t bytes : {sum.Total(), sum.bits, sum.palette, sum.surface, sum.texture}) page += Cell(Number(bytes));
    page += Cell("") + Cell("") + Cell("") + Cell("");
    for (int64_t bytes : {sum.nativeAlpha, sum.runAlpha, sum.runAdditive}) page += Cell(Number(bytes));
    return page + Cell("") + "</TABLE></CENTER></BODY></HTML>\n";
}

std::string TextureLines(LumoAppBase& app) {
    std::map<int, int> counts;
    std::map<int, int64_t> sizes;
    int64_t total = 0;
    for (const MemoryImage* image : app.memoryImages) {
        if (!image->mTexture) continue;
        ++counts[image->mTexture->Format()];
        sizes[image->mTexture->Format()] += image->mTexture->MemorySize();
        total += image->mTexture->MemorySize();
    }
    std::string lines = "Texture Memory: " + Kilobytes(total) + " KB\r\n";
    for (const auto& [format, name] : cFormatNames)
        lines += StrFormat("%s: %d - %s KB\r\n", name.c_str(), counts[format], Kilobytes(sizes[format]).c_str());
    return lines;
}

std::string VideoStats(LumoAppBase& app, int sounds) {
    std::lock_guard guard(app.ddInterface->mCritSect);
    uint64_t total = 0, free = 0;
    if (app.ddInterface->mDD) app.ddInterface->mDD->GetAvailableVideoMemory(total, free);
    const char* verdict = app.Is3DAccelerationRecommended() ? "Recommended"
                          : app.Is3DAccelerationSupported() ? "Supported"
                                                            : "Unsupported";
    return StrFormat("3D-Mode is %s (3D is %s on this system)\r\n\r\n", app.Is3DAccelerated() ? "On" : "Off", verdict) +
           StrFormat("Num Images: %d\r\nNum Sounds: %d\r\n", int(app.memoryImages.size()), sounds) +
           "Video Memory: " + Kilobytes(int64_t(total - free)) + "/" + Kilobytes(int64_t(total)) + " KB\r\n" +
           TextureLines(app);
}

}

void TakeScreenshot(LumoAppBase& app) {
    const Ref<DDImage> screen = app.ddInterface ? app.ddInterface->CopyScreen() : nullptr;
    if (!screen) return;
    const std::string folder = GetAppDataFolder() + "_screenshots";
    MakeDirectories(folder);
    const std::set<int> taken = FindFileNumbers(folder + "/image", ".png");
    ImageLib::WritePngImage(folder + StrFormat("/image%d.png", taken.empty() ? 1 : *taken.rbegin() + 1),
                            screen->CopyPixels());
    app.ClearUpdateBacklog();
}

void ShowVideoStats(LumoAppBase& app) {
    app.MsgBox(VideoStats(app, app.soundManager ? app.soundManager->GetLoadedSoundCount() : 0), "Video Stats");
}

void DumpImages(LumoAppBase& app) {
    const std::string folder = GetAppDataFolder() + "_dump";
    DeleteTree(folder);
    MakeDirectories(folder);
    if (!platform::WriteWholeFile(folder + "/imagelist.html", "")) return;

    std::lock_guard guard(app.ddInterface->mCritSect);  // no other thread deletes a picture meanwhile
    std::vector<std::pair<const MemoryImage*, ImageMemory>> images;
    for (const MemoryImage* image : app.memoryImages) images.emplace_back(image, ImageMemory(*image));
    std::stable_sort(images.begin(), images.end(),
                     [](auto& a, auto& b) { return a.second.Total() > b.second.Total(); });
    std::string rows;
    ImageMemory sum;
    for (int number = 0; const auto& [image, memory] : images) {
        const std::string file = StrFormat("img%04d.png", number), thumbnail = StrFormat("thumb%04d.jpg", number);
        rows += RowOf(*image, memory, file, thumbnail);
        WritePictures(*image, folder + "/" + file, folder + "/" + thumbnail);
        sum += memory;
        ++number;
    }
    platform::WriteWholeFile(folder + "/imagelist.html", PageOf(rows, sum));
}

}
