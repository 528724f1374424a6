#include "framework/display/images/Image.h"

namespace Lumo {

Image::Image(const Image& other) : RefCounted(other), mWidth(other.mWidth), mHeight(other.mHeight) {
    CopyAttributes(other);
}

void Image::CopyAttributes(const Image& source) {
    mCelRows = source.mCelRows;
    mCelCols = source.mCelCols;
    mAnimInfo = source.mAnimInfo;
}

// The right and bottom edges lie one pixel outside the rectangle.
void Image::DrawRect(const Rect& rect, const Color& color, int mode) {
    FillRect(Rect(rect.x, rect.y, rect.width + 1, 1), color, mode);
    FillRect(Rect(rect.x, rect.y + rect.height, rect.width + 1, 1), color, mode);
    FillRect(Rect(rect.x, rect.y + 1, 1, rect.height - 1), color, mode);
    FillRect(Rect(rect.x + rect.width, rect.y + 1, 1, rect.height - 1), color, mode);
}

void Image::FillScanLines(const Span* spans, int count, const Color& color, int mode) {
    for (const Span* span = spans; span != spans + count; ++span)
        FillRect(Rect(span->x, span->y, span->width, 1), color, mode);
}

bool Image::PolyFill3D(const Point*, int, const Rect*, const Color&, int, int, int, bool) { return false; }
void Image::FillRect(const Rect&, const Color&, int) {}
void Image::ClearRect(const Rect&) {}
void Image::DrawLine(double, double, double, double, const Color&, int) {}
void Image::DrawLineAA(double, double, double, double, const Color&, int) {}
void Image::FillScanLinesWithCoverage(const Span*, int, const Color&, int, const uint8_t*, int, int, int, int) {}
void Image::Blt(Image*, int, int, const Rect&, const Color&, int) {}
void Image::BltF(Image*, float, float, const Rect&, const Rect&, const Color&, int) {}
void Image::BltRotated(Image*, float, float, const Rect&, const Rect&, const Color&, int, double, float, float) {}
void Image::StretchBlt(Image*, const Rect&, const Rect&, const Rect&, const Color&, int, bool) {}
void Image::BltMatrix(Image*, float, float, const Matrix3&, const Rect&, const Color&, int, const Rect&, bool) {}
void Image::BltTrianglesTex(Image*, const TriVertex (*)[3], int, const Rect&, const Color&, int, float, float, bool) {}
void Image::BltMirror(Image*, int, int, const Rect&, const Color&, int) {}
void Image::StretchBltMirror(Image*, const Rect&, const Rect&, const Rect&, const Color&, int, bool) {}

}
