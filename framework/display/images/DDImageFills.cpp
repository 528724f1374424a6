// Rectangles and lines that a DDImage draws onto its surface.
#include "framework/display/pixels/SurfaceDrawing.h"
#include "framework/display/pixels/SurfaceMixes.h"

namespace Lumo {
namespace {

// Skips pixels outside the image: a line may touch one beside its ends.
template <class Layout, class Pixel, class Change>
auto ChangeInside(const DDImage& image, const Layout&, Canvas<Pixel> canvas, Change change) {
    return [=, width = image.mWidth, height = image.mHeight](int x, int y, auto... weight) {
        if (x < 0 || y < 0 || x >= width || y >= height) return;
        Pixel& pixel = *canvas.At(x, y);
        pixel = Pixel(change(pixel, weight...));
    };
}

}

void DDImage::NormalFillRect(const Rect& rect, const Color& wanted) {
    if (mHardwareOnly) return;
    const Color color = wanted.Limited();
    DrawOnSurface(*this, [&](const auto& layout, auto canvas) {
        const auto fill = [&](auto change) {
            RunFor(layout, [=, area = Visible(rect)] { ChangeRect(canvas, area, change); });
        };
        if (color.alpha == 255) fill([solid = layout.Solid(Channels(color))](uint32_t) { return solid; });
        else fill(FillOver(layout, color));
    });
}

void DDImage::AdditiveFillRect(const Rect& rect, const Color& color) {
    if (mHardwareOnly) return;
    DrawOnSurface(*this, [&](const auto& layout, auto canvas) {
        const auto change = AddLight(layout, color.Limited());
        RunFor(layout, [=, area = Visible(rect)] { ChangeRect(canvas, area, change); });
    });
}

void DDImage::NormalDrawLine(double startX, double startY, double endX, double endY, const Color& color) {
    if (mHardwareOnly) return;
    DrawOnSurface(*this, [&](const auto& layout, auto canvas) {
        WalkLine(startX, startY, endX, endY, ChangeInside(*this, layout, canvas, LineOver(layout, color.Limited())));
    });
}

void DDImage::AdditiveDrawLine(double startX, double startY, double endX, double endY, const Color& color) {
    if (mHardwareOnly) return;
    DrawOnSurface(*this, [&](const auto& layout, auto canvas) {
        WalkLine(startX, startY, endX, endY, ChangeInside(*this, layout, canvas, AddLight(layout, color.Limited())));
    });
}

void DDImage::NormalDrawLineAA(double startX, double startY, double endX, double endY, const Color& wanted) {
    const Color color = wanted.Limited();
    DrawOnSurface(*this, [&](const auto& layout, auto canvas) {
        const uint32_t packed = layout.Pack(Channels(color)), alpha = uint32_t(color.alpha);
        const auto mix = [=](uint32_t old, uint32_t weight) {
            weight = weight * (alpha + 1) >> 8;
            return layout.QuickMixed(old, 256 - weight, packed, weight);
        };
        WalkSoftLine(startX, startY, endX, endY, ChangeInside(*this, layout, canvas, mix));
    });
}

}
