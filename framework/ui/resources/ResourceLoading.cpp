#include <algorithm>
#include <utility>

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/TextUtils.h"
#include "framework/display/formats/ImageLib.h"
#include "framework/display/images/DDImage.h"
#include "framework/ui/fonts/ImageFont.h"
#include "framework/ui/fonts/SysFont.h"
#include "framework/ui/resources/ResourceManager.h"

namespace Lumo {
namespace {

constexpr int cLargestPointSize = 500;

std::string AfterPrefix(const std::string& path) { return path.substr(path.find(':') + 1); }

void ApplySettings(const ResourceManager::ImageRes& resource, DDImage& image) {
    image.CommitBits();
    image.mPurgeWanted = resource.noBits;
    if (resource.ddSurface && !image.mHardwareOnly) image.mKeepSurface = image.mPurgeWanted = true;
    if (resource.palettize && image.mSurface) image.mPaletteWanted = true;
    else if (resource.palettize) image.Palletize();
    image.mTextureFlags |= resource.textureFlags;
    if (resource.animInfo.mType != AnimInfo::None) image.mAnimInfo = resource.animInfo;
    image.mCelRows = resource.rows;
    image.mCelCols = resource.cols;
    if (image.mPurgeWanted) image.PurgeBits();
}

Ref<Font> MakeSystemFont(const ResourceManager::FontRes& resource) {
    auto font = MakeRef<SysFont>(AfterPrefix(resource.path), std::min(resource.size, cLargestPointSize), resource.bold,
                                 resource.italic, resource.underline);
    font->mDrawShadow = resource.shadow;
    return font;
}

void AddTags(ImageFont& font, const std::string& text) {
    std::vector<std::string> tags;
    Tokenize(tags, text, ", \r\n\t");
    for (const std::string& tag : tags) font.AddTag(tag);
    font.EnsureActiveLayers();
}

}

bool ResourceManager::LoadResources(const std::string& group) {
    StartLoadResources(group);
    while (LoadNextResource()) {
    }
    if (errorText.empty()) loadedGroups.insert(group);
    return errorText.empty();
}

void ResourceManager::StartLoadResources(const std::string& group) {
    errorText.clear();
    loadingGroup = &groups[group];
    loadingPosition = 0;
}

bool ResourceManager::LoadNextResource() {
    while (errorText.empty() && loadingGroup && loadingPosition < loadingGroup->size()) {
        BaseRes& resource = *(*loadingGroup)[loadingPosition++];
        if (resource.fromProgram || resource.IsLoaded()) continue;
        if (!resource.LoadBy(*this)) return false;
        ResourceLoaded(resource);
        return true;
    }
    return false;
}

bool ResourceManager::DoLoadImage(ImageRes& resource) {
    const uint32_t usualColor = std::exchange(ImageLib::gAlphaImageColor, resource.alphaColor);
    bool isNew = false;
    const SharedImageRef shared = app->GetSharedImage(resource.path, resource.variant, &isNew);
    ImageLib::gAlphaImageColor = usualColor;
    auto* image = static_cast<DDImage*>(shared.GetImage());
    if (!image) return Fail("Failed to load image: " + resource.path);
    const bool hasAlpha =
        !isNew || (LoadAlpha(resource, *image, resource.alphaImage, 1, 1, "AlphaImage") &&
                   LoadAlpha(resource, *image, resource.alphaGrid, resource.rows, resource.cols, "GridAlphaImage"));
    if (!hasAlpha) return false;
    ApplySettings(resource, *image);
    resource.image = shared;
    return true;
}

// The blue of the picture at `path`, if there is one, becomes the alpha of each cel.
bool ResourceManager::LoadAlpha(const ImageRes& resource, DDImage& image, const std::string& path, int rows, int cols,
                                const char* kind) {
    if (path.empty()) return true;
    const auto alpha = ImageLib::LoadImageFile(path);
    if (!alpha) return Fail("Failed to load image: " + path);
    const int celWidth = image.mWidth / cols, celHeight = image.mHeight / rows;
    if (alpha->mWidth != celWidth || alpha->mHeight != celHeight)
        return Fail(kind + (" size mismatch between " + resource.path) + " and " + path);
    uint32_t* row = image.GetBits();
    for (int y = 0; y < rows * celHeight; ++y, row += image.mWidth)
        for (int x = 0; x < cols * celWidth; ++x)
            row[x] = (row[x] & 0xFFFFFF) | alpha->mBits[size_t(y % celHeight * celWidth + x % celWidth)] << 24;
    image.BitsChanged();
    return true;
}

bool ResourceManager::DoLoadSound(SoundRes& resource) {
    SoundManager* holder = app->soundManager.get();
    const int id = holder ? holder->GetFreeSoundId() : -1;
    if (id < 0) return Fail("Out of free sound ids");
    if (!holder->LoadSound(id, resource.path)) return Fail("Failed to load sound: " + resource.path);
    // Always both, since the id may still have those of an earlier sound.
    holder->SetBaseVolume(id, resource.volume >= 0 ? resource.volume : 1);
    holder->SetBasePan(id, resource.pan);
    resource.holder = holder;
    resource.soundId = id;
    return true;
}

bool ResourceManager::DoLoadFont(FontRes& resource) {
    const Ref<Font> font = MakeFont(resource);
    if (!font) return false;
    if (auto* imageFont = dynamic_cast<ImageFont*>(font.Get())) {
        if (!imageFont->IsLoaded()) return Fail("Failed to load font: " + resource.path);
        AddTags(*imageFont, resource.tags);
    }
    resource.font = font;
    return true;
}

Ref<Font> ResourceManager::MakeFont(FontRes& resource) {
    if (resource.isSystemFont) return MakeSystemFont(resource);
    if (!resource.imagePath.empty()) {
        resource.image = app->GetImage(resource.imagePath);
        if (resource.image) return MakeRef<ImageFont>();
        Fail("Failed to load image: " + resource.imagePath);
    } else if (resource.path.starts_with("!ref:")) {
        if (const Font* original = GetFont(AfterPrefix(resource.path))) return original->Duplicate();
        Fail("Ref font not found: " + AfterPrefix(resource.path));
    } else {
        return MakeRef<ImageFont>(app, resource.path);
    }
    return nullptr;
}

}
