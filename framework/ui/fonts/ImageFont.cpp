#include "framework/ui/fonts/ImageFont.h"

#include <algorithm>
#include <array>

#include "framework/app/basics/Helpers.h"
#include "framework/display/Graphics.h"
#include "framework/display/images/MemoryImage.h"
#include "framework/ui/fonts/TextLock.h"

namespace Lumo {

namespace {

// One character ready to be drawn; those of one order form a chain.
struct Glyph {
    Image* image;
    int x, y;
    Rect source;
    int drawMode;
    Color color;
    Glyph* next;
};

// All characters of one text, sorted by their order without allocating. There is one for the whole process, under
// the text lock.
class GlyphPool {
public:
    void Clear() {
        used = 0;
        chains.fill({});
    }
    bool IsFull() const { return used == glyphs.size(); }
    void Add(const Glyph& glyph, int order) {
        Chain& chain = chains[std::clamp(order, -128, 127) + 128];
        Glyph* added = &(glyphs[used++] = glyph);
        (chain.last ? chain.last->next : chain.first) = added;
        chain.last = added;
    }
    void Draw(Graphics& graphics) const {
        const int mode = graphics.GetDrawMode();
        for (const Chain& chain : chains)
            for (const Glyph* glyph = chain.first; glyph; glyph = glyph->next) {
                if (!glyph->image || glyph->source.IsEmpty()) continue;
                graphics.SetDrawMode(glyph->drawMode == -1 ? mode : glyph->drawMode);
                graphics.SetColor(glyph->color);
                graphics.DrawImage(glyph->image, glyph->x, glyph->y, glyph->source);
            }
        graphics.SetDrawMode(mode);
    }

private:
    struct Chain {
        Glyph* first = nullptr;
        Glyph* last = nullptr;
    };
    std::array<Glyph, 4096> glyphs;
    std::array<Chain, 256> chains;
    size_t used = 0;
};

GlyphPool& Pool() {
    static GlyphPool& pool = *new GlyphPool;  // never destroyed: text may be drawn while the program ends
    return pool;
}

Color LayerColor(const FontLayer& layer, const Color& color) {
    auto channel = [&](int Color::*part) {
        return std::min(color.*part * (layer.colorMult.*part) / 255 + layer.colorAdd.*part, 255);
    };
    return {channel(&Color::red), channel(&Color::green), channel(&Color::blue), channel(&Color::alpha)};
}

}

ImageFont::ImageFont() : data(MakeRef<FontData>()) {}

ImageFont::ImageFont(LumoAppBase* application, const std::string& descriptorPath) : ImageFont() {
    data->Load(application, descriptorPath);
    pointSize = data->defaultPointSize;
    EnsureActiveLayers();
}

void ImageFont::SetPointSize(int size) {
    pointSize = size;
    prepared = false;
}

void ImageFont::SetScale(double newScale) {
    scale = newScale;
    prepared = false;
}

bool ImageFont::AddTag(const std::string& tag) {
    if (HasTag(tag)) return false;
    tags.push_back(Upper(tag));
    prepared = false;
    return true;
}

bool ImageFont::RemoveTag(const std::string& tag) {
    auto found = std::find(tags.begin(), tags.end(), Upper(tag));
    if (found == tags.end()) return false;
    tags.erase(found);
    prepared = false;
    return true;
}

bool ImageFont::HasTag(const std::string& tag) const { return std::find(tags.begin(), tags.end(), tag) != tags.end(); }

std::wstring ImageFont::GetDefineText(const std::wstring& name) const {
    const DataElement* value = data->FindDefine(name);
    return value ? DescParser::ElementToText(*value) : std::wstring();
}

void ImageFont::EnsureActiveLayers() {
    if (prepared) return;
    std::lock_guard guard(TextLock());
    BuildActiveLayers();
    prepared = true;
}

void ImageFont::BuildActiveLayers() {
    if (!data->loaded) return;
    activeLayers.clear();
    mAscent = mAscentPadding = mHeight = mLineSpacingOffset = 0;
    for (const FontLayer& layer : data->layers) {
        if (!Uses(layer)) continue;
        activeLayers.push_back(Activate(layer));
        AddMetrics(activeLayers.back());
    }
}

bool ImageFont::Uses(const FontLayer& layer) const {
    auto has = [&](const std::string& tag) { return HasTag(tag); };
    return layer.minPointSize <= pointSize && (layer.maxPointSize == -1 || pointSize <= layer.maxPointSize) &&
           std::all_of(layer.requiredTags.begin(), layer.requiredTags.end(), has) &&
           std::none_of(layer.excludedTags.begin(), layer.excludedTags.end(), has);
}

ImageFont::ActiveLayer ImageFont::Activate(const FontLayer& layer) const {
    const Zoom zoom = layer.pointSize ? Zoom{pointSize * scale, double(layer.pointSize)} : Zoom{scale, 1};
    ActiveLayer active{&layer, zoom, layer.image.GetImage(), {}};
    for (const CharData& character : layer.characters.Records()) active.rects.push_back(character.image);
    if (!zoom.IsNone()) Rescale(active);
    return active;
}

// Packs the characters in rows of about the old picture's width. No picture is made for a size beyond all sense.
void ImageFont::Rescale(ActiveLayer& active) const {
    const Ref<Image> original = active.image;
    const int limit = original ? int(original->GetWidth() * scale * 1.1) : 0;
    constexpr int64_t cMostPixels = 1 << 26;
    int x = 0, top = 0, rowHeight = 0, widest = 0;
    for (Rect& rect : active.rects) {
        const int width = active.zoom(rect.width), height = active.zoom(rect.height);
        if (x + width > limit) {
            top += rowHeight;
            x = rowHeight = 0;
        }
        rect = Rect(x, top, width, height);
        rowHeight = std::max(rowHeight, height);
        x += width;
        widest = std::max(widest, x);
        if (int64_t(widest) * (top + rowHeight) > cMostPixels) {
            active.image = nullptr;
            return;
        }
    }
    Ref<MemoryImage> image = MakeRef<MemoryImage>();
    image->Create(widest, top + rowHeight);
    if (original) {
        Graphics graphics(image.Get());
        const std::vector<CharData>& characters = active.base->characters.Records();
        for (size_t i = 0; i < characters.size(); ++i)
            graphics.DrawImageRect(original.Get(), active.rects[i], characters[i].image);
    }
    image->Palletize();
    active.image = image;
}

void ImageFont::AddMetrics(const ActiveLayer& active) {
    const FontLayer& layer = *active.base;
    const bool first = activeLayers.size() == 1;
    const int padding = active.zoom(layer.ascentPadding), spacing = active.zoom(layer.lineSpacingOffset);
    mAscent = std::max(mAscent, active.zoom(layer.ascent));
    mHeight = std::max(mHeight, active.zoom(layer.Height()));
    mAscentPadding = first ? padding : std::min(mAscentPadding, padding);
    mLineSpacingOffset = first ? spacing : std::max(mLineSpacingOffset, spacing);
}

int ImageFont::CharWidthKern(wchar_t character, wchar_t previous) {
    EnsureActiveLayers();
    int widest = 0;
    for (const ActiveLayer& active : activeLayers) {
        const FontLayer& layer = *active.base;
        const int kern = previous ? active.zoom(layer.Kerning(previous, character) + layer.spacing) : 0;
        widest = std::max(widest, active.zoom(layer.characters.Read(character).advance) + kern);
    }
    return widest;
}

int ImageFont::StringWidth(const std::wstring& text) {
    int width = 0;
    wchar_t previous = 0;
    for (wchar_t character : text) {
        width += CharWidthKern(character, previous);
        previous = character;
    }
    return width;
}

void ImageFont::DrawString(Graphics& graphics, int x, int y, const std::wstring& text, const Color& color,
                           const Rect& clip) {
    DrawStringDetailed(graphics, x, y, text, color, clip, nullptr, nullptr);
}

void ImageFont::DrawStringDetailed(Graphics& graphics, int x, int y, const std::wstring& text, const Color& color,
                                   const Rect&, std::vector<Rect>* rects, int* width) {
    std::lock_guard guard(TextLock());
    GlyphPool& pool = Pool();
    pool.Clear();
    if (rects) rects->clear();
    EnsureActiveLayers();

    int pen = x;
    for (size_t i = 0; i < text.size() && !pool.IsFull(); ++i) {
        const wchar_t character = text[i], next = i + 1 < text.size() ? text[i + 1] : 0;
        int advanced = pen;
        for (const ActiveLayer& active : activeLayers) {
            if (pool.IsFull()) break;
            const FontLayer& layer = *active.base;
            const int record = layer.characters.Find(character);
            const CharData& data = layer.characters.Records()[record];
            const Rect& source = active.rects[record];
            const int left = pen + active.zoom(layer.offset.x + data.offset.x);
            const int top = y - active.zoom(layer.ascent - layer.offset.y - data.offset.y);
            const int kern = next ? active.zoom(layer.Kerning(character, next) + layer.spacing) : 0;
            pool.Add({active.image.Get(), left, top, source, layer.drawMode, LayerColor(layer, color), nullptr},
                     layer.baseOrder + data.order);
            if (rects) rects->emplace_back(left, top, source.width, source.height);
            advanced = std::max(advanced, pen + active.zoom(data.advance) + kern);
        }
        pen = advanced;
    }
    if (width) *width = pen - x;

    const Color callersColor = graphics.GetColor();
    const bool colorized = graphics.GetColorizeImages();
    graphics.SetColorizeImages(true);
    pool.Draw(graphics);
    graphics.SetColor(callersColor);
    graphics.SetColorizeImages(colorized);
}

}
