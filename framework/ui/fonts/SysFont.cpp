#include "framework/ui/fonts/SysFont.h"

#include "framework/app/basics/Ref.h"
#include "framework/display/Graphics.h"
#include "framework/display/images/DDImage.h"
#include "framework/display/images/MemoryImage.h"
#include "platform/display/SystemFont.h"

namespace Lumo {

namespace {

constexpr int cDotsPerInch = 96;
constexpr int cPointsPerInch = 72;

int PixelHeight(int pointSize) { return (pointSize * cDotsPerInch + cPointsPerInch / 2) / cPointsPerInch; }

// Puts one pass of the text over what earlier passes left.
void AddPass(uint32_t* bits, int width, const platform::TextMask& mask, int left, int top, uint32_t rgb) {
    for (int y = 0; y < mask.height; ++y)
        for (int x = 0; x < mask.width; ++x) {
            uint32_t over = mask.coverage[size_t(y) * mask.width + x];
            if (over == 0) continue;
            uint32_t& pixel = bits[size_t(y + top) * width + x + left];
            uint32_t under = (pixel >> 24) * (255 - over) / 255, alpha = over + under;
            auto mix = [&](int shift) {
                return (((rgb >> shift) & 255) * over + ((pixel >> shift) & 255) * under) / alpha << shift;
            };
            pixel = alpha << 24 | mix(16) | mix(8) | mix(0);
        }
}

}

SysFont::SysFont(const std::string& face, int pointSize, bool bold, bool italic, bool underline)
    : mFont(std::make_shared<platform::SystemFont>(
          platform::FontDescription{face, PixelHeight(pointSize), bold, italic, underline})) {
    mAscent = mFont->Ascent();
    mHeight = mFont->Height();
}

SysFont::SysFont(const SysFont& other) : Font(other), mFont(other.mFont) {}

int SysFont::StringWidth(const std::wstring& text) { return mFont->Width(text); }

void SysFont::DrawString(Graphics& graphics, int x, int y, const std::wstring& text, const Color& color, const Rect&) {
    if (!graphics.mDest) return;
    platform::TextMask mask = mFont->Draw(text);
    if (mask.coverage.empty()) return;

    Ref<MemoryImage> picture = MakeRef<MemoryImage>();
    const int bold = mSimulateBold, shadow = mDrawShadow;
    picture->Create(mask.width + bold + shadow, mask.height + shadow);
    uint32_t* bits = picture->GetBits();
    for (int pass = 0; shadow && pass <= bold; ++pass) AddPass(bits, picture->GetWidth(), mask, 1 + pass, 1, 0);
    for (int pass = 0; pass <= bold; ++pass)
        AddPass(bits, picture->GetWidth(), mask, pass, 0, color.Limited().ToInt() & 0xFFFFFF);
    picture->BitsChanged();

    x -= mask.margin;
    const bool onSurface = graphics.mDest->AsDDImage();
    if (!onSurface) return graphics.DrawImage(picture.Get(), x, y - mAscent);
    // On a surface the text stands one pixel lower and keeps its own colours, whatever the context draws with.
    Graphics plain(graphics);
    plain.SetColorizeImages(false);
    plain.SetDrawMode(DrawNormal);
    plain.DrawImage(picture.Get(), x, y - mAscent + 1);
}

}
