// What a MemoryImage draws into its own pixels.
#include <cmath>

#include "framework/display/images/MemoryImage.h"
#include "framework/display/pixels/ArgbMixes.h"
#include "framework/display/pixels/TransformedBlits.h"
#include "framework/raster/SpanRoutine.h"

namespace Lumo {

namespace {
bool IsGrey(const Color& color) { return color.red == color.green && color.green == color.blue; }

bool IsWholePosition(float position) { return position == std::trunc(position) && std::abs(position) < 1e6f; }

}

Canvas<uint32_t> MemoryImage::GetCanvas() { return {GetBits(), mWidth}; }

Rect MemoryImage::Visible(const Rect& rect) const { return rect.Intersection(Rect(0, 0, mWidth, mHeight)); }

void MemoryImage::FillRect(const Rect& rect, const Color& wanted, int) {
    const Color color = wanted.Limited();
    if (color.alpha > 0) {
        const uint32_t word = color.ToInt(), alpha = color.alpha;
        const auto canvas = GetCanvas();
        const Rect area = Visible(rect);
        if (alpha == 255) RunWide([=] { ChangeRect(canvas, area, [=](uint32_t) { return word; }); });
        else RunWide([=] { ChangeRect(canvas, area, [=](uint32_t old) { return MixOver(old, word, alpha); }); });
    }
    BitsChanged();
}

void MemoryImage::ClearRect(const Rect& rect) {
    ChangeRect(GetCanvas(), Visible(rect), [](uint32_t) { return 0; });
    BitsChanged();
}

bool MemoryImage::DrawStraightLine(double startX, double startY, double endX, double endY, const Color& color,
                                   int mode) {
    if (startX != endX && startY != endY) return false;
    const double left = std::min(startX, endX), top = std::min(startY, endY);
    const int width = int(std::max(startX, endX)) - int(left) + 1, height = int(std::max(startY, endY)) - int(top) + 1;
    FillRect(Rect(left, top, width, height), color, mode);
    return true;
}

void MemoryImage::DrawLine(double startX, double startY, double endX, double endY, const Color& wanted, int mode) {
    if (DrawStraightLine(startX, startY, endX, endY, wanted, mode)) return;
    const Color color = wanted.Limited();
    const auto canvas = GetCanvas();
    const auto walk = [&](auto change) {
        WalkLine(startX, startY, endX, endY, [&](int x, int y) {
            if (x < 0 || y < 0 || x >= mWidth || y >= mHeight) return;
            uint32_t& pixel = *canvas.At(x, y);
            const Channels under(pixel);
            const Channels changed(change(under.red, color.red), change(under.green, color.green),
                                   change(under.blue, color.blue));
            pixel = changed.Word(255);
        });
    };
    const int alpha = color.alpha;
    if (mode != DrawNormal)
        walk([=](uint32_t old, int channel) { return std::min<uint32_t>(old + alpha * channel / 255, 255); });
    else if (alpha == 255) walk([](uint32_t, int channel) { return (channel * 255 + 127) >> 8; });
    else
        walk([=](uint32_t old, int channel) {
            const int weakened = ((channel * alpha + 128) >> 8) * 255 + 127;
            return ((old * (256 - alpha) + 127) >> 8) + (weakened >> 8);
        });
    BitsChanged();
}

void MemoryImage::DrawLineAA(double startX, double startY, double endX, double endY, const Color& wanted, int mode) {
    if (DrawStraightLine(startX, startY, endX, endY, wanted, mode)) return;
    if (mode == DrawNormal) {
        const Color color = wanted.Limited();
        const uint32_t word = color.ToInt(), alpha = color.alpha;
        const auto canvas = GetCanvas();
        WalkSoftLine(startX, startY, endX, endY, [&](int x, int y, uint32_t weight) {
            if (x < 0 || y < 0 || x >= mWidth || y >= mHeight) return;
            uint32_t& pixel = *canvas.At(x, y);
            pixel = MixOver(pixel, word, (alpha + 1) * weight >> 8);
        });
    }
    BitsChanged();
}

void MemoryImage::FillScanLinesWithCoverage(const Span* spans, int count, const Color& wanted, int,
                                            const uint8_t* coverage, int coverageX, int coverageY, int coverageWidth,
                                            int) {
    const Color color = wanted.Limited();
    MixCovered(GetCanvas(), spans, count, color.alpha, coverage, coverageX, coverageY, coverageWidth,
               [word = color.ToInt()](uint32_t old, uint32_t weight) { return MixOver(old, word, weight); });
    BitsChanged();
}

void MemoryImage::Blt(Image* image, int x, int y, const Rect& wantedSource, const Color& wanted, int mode) {
    MemoryImage* const source = image->AsMemoryImage();
    if (!source || (mode != DrawNormal && mode != DrawAdditive)) return;
    const Rect from = source->Visible(wantedSource);
    const Rect area = Visible(Rect(x + from.x - wantedSource.x, y + from.y - wantedSource.y, from.width, from.height));
    if (area.IsEmpty()) return;
    const int left = wantedSource.x + area.x - x, top = wantedSource.y + area.y - y, stride = source->mWidth;

    const Color color = wanted.Limited();
    const bool white = color == Color::White, ontoOpaque = white && !mHasAlpha && !mHasTrans;
    const auto canvas = GetCanvas();
    source->CommitBits();
    source->UseTexels(left, top, [&](auto texels) {
        const auto draw = [&](auto mix) { RunWide([=] { MixRect(canvas, area, texels, stride, mix); }); };
        const auto drawRuns = [&](auto mix) {
            const uint8_t* const runs = source->GetRLAlphaData() + ptrdiff_t(top) * stride + left;
            RunWide([=] { MixRuns(canvas, area, texels, runs, stride, mix); });
        };
        if (mode == DrawAdditive) {
            if (white) source->mHasAlpha ? drawRuns(AddByAlpha()) : draw(AddWhole());
            else source->mHasAlpha ? drawRuns(AddTintedByAlpha(color)) : draw(AddTinted(color));
        } else if (ontoOpaque) {
            source->mHasAlpha || source->mHasTrans ? drawRuns(DrawOntoOpaque()) : draw(Copy());
        } else if (white) {
            draw(DrawOver());
        } else {
            IsGrey(color) ? draw(DrawGrey(color)) : draw(DrawTinted(color));
        }
    });
    BitsChanged();
}

void MemoryImage::BltF(Image* image, float x, float y, const Rect& source, const Rect& clip, const Color& color,
                       int mode) {
    if (!IsWholePosition(x) || !IsWholePosition(y)) return BltRotated(image, x, y, source, clip, color, mode, 0, 0, 0);
    const int right = int(x) - source.x, down = int(y) - source.y;  // from the source's coordinates to ours
    const Rect seen = Visible(clip);
    const Rect from = source.Intersection(Rect(0, 0, image->mWidth, image->mHeight))
                          .Intersection(Rect(seen.x - right, seen.y - down, seen.width, seen.height));
    if (!from.IsEmpty()) Blt(image, from.x + right, from.y + down, from, color, mode);
}

}
