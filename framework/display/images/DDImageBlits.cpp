// Pictures that a DDImage copies onto its surface as they are.
#include "framework/display/pixels/SurfaceDrawing.h"
#include "framework/display/pixels/SurfaceMixes.h"

namespace Lumo {
namespace {

bool IsGrey(const Channels& light) { return light.red == light.green && light.green == light.blue; }

// Where the texels of a copy come from.
struct Texels {
    const uint32_t* words;          // the picture's or its palette's
    const uint8_t* runs = nullptr;  // by alpha or by colour, as the drawing needs
    bool isArgb = false;            // not yet in the surface's layout
};

// Draws the rectangle of the source at (x, y), mirrored from right to left when Step is -1. What lies outside the
// source or the target is left out.
template <int Step, class MakeMix> void Blit(DDImage& target, const MemoryImage& image, const Texels& from, int x,
                                             int y, const Rect& wanted, MakeMix makeMix) {
    const int last = x + wanted.width - 1;
    const int first = Step > 0 ? wanted.x - x : wanted.x + last - target.mWidth + 1;
    const Rect reached(first, wanted.y - y, target.mWidth, target.mHeight);  // the part that the target can show
    const Rect source = wanted.Intersection(Rect(0, 0, image.mWidth, image.mHeight)).Intersection(reached);
    if (source.IsEmpty()) return;
    const int cutLeft = source.x - wanted.x;
    const Rect area(Step > 0 ? x + cutLeft : last - cutLeft, y + source.y - wanted.y, source.width, source.height);
    const int stride = image.mWidth;
    const ptrdiff_t start = ptrdiff_t(source.y) * stride + source.x;
    DrawOnSurface(
        target,
        [&](const auto& layout, auto canvas) {
            WithTexels(image, from.words, start, [&](auto texels) {
                const auto mix = makeMix(layout);
                const uint8_t* const runs = from.runs + (from.runs ? start : 0);
                if (runs) RunFor(layout, [=] { MixRuns<Step>(canvas, area, texels, runs, stride, mix); });
                else RunFor(layout, [=] { MixRect<Step>(canvas, area, texels, stride, mix); });
            });
        },
        from.isArgb);
}

template <int Step>
void CopyByAlpha(DDImage& target, MemoryImage& image, int x, int y, const Rect& source, const Color& color) {
    const uint32_t* words = image.GetNativeAlphaData(target.mDisplay);
    const Texels from{words, image.GetRLAlphaData()};
    const auto draw = [&](auto makeMix) { Blit<Step>(target, image, from, x, y, source, makeMix); };
    if (color == Color::White) draw([](const auto& layout) { return DrawNative(layout); });
    else if (IsGrey(Light(color))) draw([&](const auto& layout) { return DrawNativeGrey(layout, color); });
    else draw([&](const auto& layout) { return DrawNativeTinted(layout, color); });
}

template <int Step>
void CopyAdding(DDImage& target, Image* image, int x, int y, const Rect& source, const Color& color) {
    MemoryImage* picture = image->AsMemoryImage();
    if (!picture || target.mHardwareOnly) return;
    picture->CommitBits();
    const uint32_t* words = picture->GetNativeAlphaData(target.mDisplay);
    const Texels from{words, picture->GetRLAdditiveData(target.mDisplay)};
    const auto draw = [&](auto makeMix) { Blit<Step>(target, *picture, from, x, y, source, makeMix); };
    if (color == Color::White) draw([](const auto& layout) { return AddNative(layout); });
    else draw([&](const auto& layout) { return AddNativeTinted(layout, color); });
}

}

void DDImage::NormalBlt(Image* image, int x, int y, const Rect& source, const Color& wanted) {
    MemoryImage* picture = image->AsMemoryImage();
    if (!picture) return;
    picture->CommitBits();
    const Color color = wanted.Limited();
    const bool white = color == Color::White;
    auto* other = picture->AsDDImage();
    if (other && !other->mSurface) other = nullptr;

    const bool isOpaque = white && !picture->mHasAlpha;
    const bool isVolatile = white && picture->mVolatile && !other;
    if (!isVolatile && isOpaque && other && (mInVideoMemory || !other->mInVideoMemory)) {
        if (CopySurface(*other, Rect(x, y, source.width, source.height), source)) return;
    }
    if (mHardwareOnly) return;
    if (isVolatile) {
        const Texels from{picture->mPalette ? picture->mPalette.get() : picture->GetBits(), nullptr, true};
        Blit<1>(*this, *picture, from, x, y, source, [](const auto& layout) { return DrawArgb(layout); });
    } else if (!isOpaque) {
        CopyByAlpha<1>(*this, *picture, x, y, source, color);
    } else {
        const Texels from{picture->GetNativeAlphaData(mDisplay)};
        const auto draw = [&](auto makeMix) { Blit<1>(*this, *picture, from, x, y, source, makeMix); };
        if (picture->mHasTrans) draw([](const auto& layout) { return CopyVisible(layout); });
        else draw([](const auto& layout) { return CopySolid(layout); });
    }
}

void DDImage::AdditiveBlt(Image* image, int x, int y, const Rect& source, const Color& color) {
    CopyAdding<1>(*this, image, x, y, source, color.Limited());
}

void DDImage::NormalBltMirror(Image* image, int x, int y, const Rect& source, const Color& color) {
    MemoryImage* picture = image->AsMemoryImage();
    if (!picture || mHardwareOnly) return;
    picture->CommitBits();
    CopyByAlpha<-1>(*this, *picture, x, y, source, color.Limited());
}

void DDImage::AdditiveBltMirror(Image* image, int x, int y, const Rect& source, const Color& color) {
    CopyAdding<-1>(*this, image, x, y, source, color.Limited());
}

}
