#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <sstream>

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/display/accelerated/TexturePixels.h"
#include "framework/ui/resources/ResourceManager.h"

namespace Lumo {
namespace {

constexpr int cLargestNumber = 30000;  // cels times delay still fits an int

int ToNumber(const std::string& text) {
    return int(std::clamp<long>(std::strtol(text.c_str(), nullptr, 10), -cLargestNumber, cLargestNumber));
}

struct Attributes {
    bool Has(const char* name) const { return element.attributes.contains(name); }
    std::string Text(const char* name, const std::string& fallback = "") const {
        return Has(name) ? element.attributes.at(name) : fallback;
    }
    int Number(const char* name) const { return ToNumber(Text(name)); }
    std::vector<int> Numbers(const char* name) const {
        std::istringstream pieces(Text(name));
        std::vector<int> numbers;
        for (std::string piece; numbers.size() < cLargestNumber && std::getline(pieces, piece, ',');)
            numbers.push_back(ToNumber(piece));
        return numbers;
    }

    const XmlElement& element;
};

bool ReadAnimation(const Attributes& given, int cels, AnimInfo& animation) {
    constexpr const char* cTypes[] = {"none", "once", "pingpong", "loop"};
    const auto type = std::ranges::find(cTypes, Lower(given.Text("anim", "none")));
    if (type == std::end(cTypes)) return false;
    animation.mType = int(type - cTypes);
    if (animation.mType == AnimInfo::None) return true;
    animation.mFrameDelay = given.Number("framedelay");
    animation.mFrameDelays = given.Numbers("perframedelay");
    animation.mFrameMap = given.Numbers("framemap");
    animation.Compute(cels, given.Number("begindelay"), given.Number("enddelay"));
    return true;
}

}

bool ResourceManager::ParseManifest(const std::string& path) {
    errorText.clear();
    reader = std::make_unique<XmlReader>();
    const bool isRead = reader->Open(path) && ParseGroups() && !reader->HasFailed();
    if (!isRead) Fail(reader->HasFailed() ? reader->GetErrorText() : "Unexpected end of file");
    reader = nullptr;
    return isRead;
}

bool ResourceManager::ParseGroups() {
    for (XmlElement element; reader->NextElement(element);) {
        if (element.type == XmlElement::Text) return Fail("Element Not Expected '" + element.value + "'");
        if (element.type != XmlElement::Start) continue;
        if (element.value != "Group") return Fail("Invalid Section '" + element.value + "'");
        currentGroup = Attributes{element}.Text("name");
        if (currentGroup.empty()) return Fail("No group name specified.");
        if (!ParseResources()) return false;
    }
    return true;
}

bool ResourceManager::ParseResources() {
    for (XmlElement element; reader->NextElement(element);) {
        if (element.type == XmlElement::End) return true;
        if (element.type == XmlElement::Text) return Fail("Element Not Expected '" + element.value + "'");
        if (element.type != XmlElement::Start) continue;
        if (!ParseChild(element) || !reader->NextElement(element)) return false;
        if (element.type != XmlElement::End) return Fail("Unexpected element found.");
    }
    return false;
}

bool ResourceManager::ParseChild(const XmlElement& element) {
    if (element.value == "Image") return ParseImageResource(element);
    if (element.value == "Sound") return ParseSoundResource(element);
    if (element.value == "Font") return ParseFontResource(element);
    if (element.value == "SetDefaults") return ParseSetDefaults(element);
    return Fail("Invalid Section '" + element.value + "'");
}

bool ResourceManager::ParseSetDefaults(const XmlElement& element) {
    const Attributes given{element};
    if (given.Has("path")) defaultPath = RemoveTrailingSlash(given.Text("path")) + "/";
    if (given.Has("idprefix")) defaultIdPrefix = RemoveTrailingSlash(given.Text("idprefix"));
    return true;
}

bool ResourceManager::ParseCommonResource(const XmlElement& element, std::unique_ptr<BaseRes> resource, ResMap& map) {
    const Attributes given{element};
    const std::string path = given.Text("path");
    if (path.empty()) return Fail("No path specified.");
    resource->fromProgram = path == "!program";
    resource->path = path.starts_with('!') ? path : defaultPath + path;
    resource->id = defaultIdPrefix + given.Text("id", GetFileNameNoExt(path));
    resource->group = currentGroup;
    const auto [entry, isNew] = map.try_emplace(resource->id);
    if (!isNew) return Fail("Resource already defined.");
    groups[currentGroup].push_back(resource.get());
    entry->second = std::move(resource);
    return true;
}

bool ResourceManager::ParseImageResource(const XmlElement& element) {
    const Attributes given{element};
    auto image = std::make_unique<ImageRes>();
    image->palettize = !given.Has("nopal");
    image->ddSurface = given.Has("ddsurface");
    image->noBits = given.Has("nobits") || given.Has(app->Is3DAccelerated() ? "nobits3d" : "nobits2d");
    if (given.Has("a4r4g4b4")) image->textureFlags |= Wants4BitAlpha;
    if (given.Has("a8r8g8b8")) image->textureFlags |= RefusesR5G6B5;
    if (given.Has("minsubdivide")) image->textureFlags |= WantsFewTiles;
    if (given.Has("alphaimage")) image->alphaImage = defaultPath + given.Text("alphaimage");
    if (given.Has("alphagrid")) image->alphaGrid = defaultPath + given.Text("alphagrid");
    image->alphaColor = uint32_t(std::strtoul(given.Text("alphacolor", "FFFFFF").c_str(), nullptr, 16));
    image->variant = given.Text("variant");
    image->rows = std::max(given.Number("rows"), 1);
    image->cols = std::max(given.Number("cols"), 1);
    if (!ReadAnimation(given, std::max(image->rows, image->cols), image->animInfo))
        return Fail("Invalid animation type.");
    return ParseCommonResource(element, std::move(image), images);
}

bool ResourceManager::ParseSoundResource(const XmlElement& element) {
    const Attributes given{element};
    auto sound = std::make_unique<SoundRes>();
    std::sscanf(given.Text("volume").c_str(), "%lf", &sound->volume);
    sound->pan = given.Number("pan");
    return ParseCommonResource(element, std::move(sound), sounds);
}

bool ResourceManager::ParseFontResource(const XmlElement& element) {
    const Attributes given{element};
    auto font = std::make_unique<FontRes>();
    font->imagePath = given.Text("image");
    font->tags = given.Text("tags");
    font->isSystemFont = given.Text("path").starts_with("!sys:");
    font->size = given.Number("size");
    font->bold = given.Has("bold");
    font->italic = given.Has("italic");
    font->shadow = given.Has("shadow");
    font->underline = given.Has("underline");
    if (font->isSystemFont && font->size <= 0) return Fail("SysFont needs point size");
    return ParseCommonResource(element, std::move(font), fonts);
}

}
