#include "framework/display/formats/ImageLib.h"

#include <algorithm>

#include "platform/system/Text.h"

namespace ImageLib {

namespace {

constexpr int64_t cMostPixels = 64 << 20;

constexpr struct {
    const char* ending;
    std::unique_ptr<Image> (*read)(const std::string& path);
} cReaders[] = {
    {".tga", ReadTgaImage}, {".jpg", ReadJpegImage}, {".png", ReadPngImage},
    {".gif", ReadGifImage}, {".j2k", ReadJ2kImage},  {".jp2", ReadJ2kImage},
};

// Where the file name begins, after its folders.
size_t NameStart(const std::string& path) {
    const size_t separator = path.find_last_of("/\\");
    return separator == std::string::npos ? 0 : separator + 1;
}

std::unique_ptr<Image> ReadByExtension(const std::string& name) {
    size_t dot = name.rfind('.');
    if (dot == std::string::npos || dot < NameStart(name)) dot = name.size();
    const std::string base = name.substr(0, dot), ending = name.substr(dot);
    for (const auto& reader : cReaders) {
        if (!ending.empty() && platform::CompareNoCase(ending, reader.ending) != 0) continue;
        if (auto image = reader.read(base + reader.ending)) return image;
    }
    return nullptr;
}

std::unique_ptr<Image> ReadAlphaOf(const std::string& name) {
    const size_t start = NameStart(name);
    auto image = ReadByExtension(name.substr(0, start) + '_' + name.substr(start));
    return image ? std::move(image) : ReadByExtension(name + "_");
}

}

std::unique_ptr<Image> Image::Create(int64_t width, int64_t height) {
    if (width < 1 || height < 1 || width > cMostPixels / height) return nullptr;
    auto image = std::make_unique<Image>();
    image->mWidth = int(width);
    image->mHeight = int(height);
    image->mBits.resize(size_t(width * height));
    return image;
}

std::unique_ptr<Image> LoadImageFile(const std::string& name, bool withAlpha) {
    auto image = ReadByExtension(name);
    auto alpha = withAlpha ? ReadAlphaOf(name) : nullptr;
    if (!alpha) return image;
    if (!image) {
        for (uint32_t& pixel : alpha->mBits) pixel = pixel << 24 | (gAlphaImageColor & 0xFFFFFF);
        return alpha;
    }
    if (image->mWidth == alpha->mWidth && image->mHeight == alpha->mHeight)
        std::transform(image->mBits.begin(), image->mBits.end(), alpha->mBits.begin(), image->mBits.begin(),
                       [](uint32_t color, uint32_t level) { return level << 24 | (color & 0xFFFFFF); });
    return image;
}

}
