// Turned, stretched and free-form pictures that a DDImage draws onto its surface.
#include <algorithm>
#include <vector>

#include "framework/display/accelerated/D3DInterface.h"
#include "framework/display/pixels/SurfaceBox.h"
#include "framework/display/pixels/SurfaceDrawing.h"
#include "framework/display/pixels/SurfaceMixes.h"
#include "framework/display/pixels/TransformedBlits.h"
#include "framework/raster/SpanRoutine.h"

namespace Lumo {
namespace {

// The nearest texel for each place, in 16.16 steps. Places outside the picture are cut off.
std::vector<int> NearestTexels(double from, double length, int size, int& place, int& count) {
    const int64_t start = int64_t(from * 65536), step = int64_t(length * 65536 / count);
    std::vector<int> texels;
    int first = 0;
    for (int i = 0; i < count; ++i) {
        const int64_t texel = (start + step * i) >> 16;
        if (texel < 0) first = i + 1;
        else if (texel < size) texels.push_back(int(texel));
    }
    place += first;
    count = int(texels.size());
    return texels;
}

}

void DDImage::BltRotated(Image* image, float x, float y, const Rect& wantedSource, const Rect& clip,
                         const Color& wanted, int mode, double angle, float centerX, float centerY) {
    constexpr int cLargest = 0x7FFF;  // size that 16.16 positions can cover
    MemoryImage* picture = image->AsMemoryImage();
    if (mHardwareOnly) return;
    CommitBits();
    if (Is3DDrawSurface()) {
        if (!picture) return;
        return mDisplay->mD3DInterface->BltRotated(picture, x, y, clip, wanted, mode, centerX, centerY, wantedSource,
                                                   angle);
    }
    if (!DrawsOnSurface()) {
        return MemoryImage::BltRotated(image, x, y, wantedSource, clip, wanted, mode, angle, centerX, centerY);
    }
    if (!picture) return;
    const Rect source = CutToPicture(wantedSource, picture->mWidth, picture->mHeight, x, y, centerX, centerY);
    DRect area;
    if (source.width > cLargest || source.height > cLargest) return;
    if (!RotatedBlitBounds(Visible(clip), source, x, y, centerX, centerY, angle, area)) return;

    picture->CommitBits();
    const Color color = wanted.Limited();
    const Turn turn{angle, x, y, centerX, centerY};
    const auto draw = [&](const auto& layout, auto canvas) {
        picture->UseTexels(source.x, source.y, [&](auto texels) {
            const auto drawMixed = [&](auto mix) {
                RunFor(layout, [=, stride = picture->mWidth] {
                    MixTurned(canvas, area, texels, stride, source.width, source.height, turn, mix);
                });
            };
            if (mode != DrawNormal) drawMixed(AddTurnedOn(layout, color));
            else if (color == Color::White) drawMixed(DrawTurnedOn(layout));
            else drawMixed(DrawTurnedTintedOn(layout, color));
        });
    };
    const bool drawn = DrawOnSurface(*this, draw, true);
    if (drawn) SurfaceDrawn();
}

void DDImage::StretchBlt(Image* image, const Rect& destination, const Rect& source, const Rect& clip,
                         const Color& color, int mode, bool fastStretch) {
    MemoryImage* picture = image->AsMemoryImage();
    CommitBits();
    if (Is3DDrawSurface()) {
        if (picture)
            mDisplay->mD3DInterface->StretchBlt(picture, destination, source, clip, color, mode, fastStretch, false);
        return;
    }
    Rect area;
    DRect part;
    if (!picture || !StretchClip(destination, Visible(clip), source, area, part)) return;
    if (fastStretch && !GetSurface()) {
        MemoryImage::StretchBlt(image, destination, source, clip, color, mode, true);
    } else if (fastStretch) {
        auto* other = picture->AsDDImage();
        const int left = int(part.x), top = int(part.y);
        const Rect texels(left, top, int(part.x + part.width) - left, int(part.y + part.height) - top);
        if (other && color == Color::White && mode == DrawNormal && !texels.IsEmpty() && !other->mHasAlpha &&
            other->GetSurface() && CopySurface(*other, area, texels)) {
            SurfaceDrawn();
        } else {
            StretchOnSurface(*picture, area, part, color, mode, false);
        }
    } else if (DrawsOnSurface()) {
        auto stretched = MakeRef<MemoryImage>(mApp);
        stretched->Create(area.width, area.height);
        const Rect whole(0, 0, area.width, area.height);
        FilteredStretchBlt(*stretched, *picture, whole, part, true);
        stretched->BitsChanged();
        Blt(stretched.Get(), area.x, area.y, whole, color, mode);
    } else {
        MemoryImage::StretchBlt(image, destination, source, clip, color, mode, false);
    }
}

void DDImage::StretchBltMirror(Image* image, const Rect& destination, const Rect& source, const Rect& clip,
                               const Color& color, int mode, bool fastStretch) {
    MemoryImage* picture = image->AsMemoryImage();
    CommitBits();
    if (Is3DDrawSurface()) {
        if (picture)
            mDisplay->mD3DInterface->StretchBlt(picture, destination, source, clip, color, mode, fastStretch, true);
        return;
    }
    Rect area;
    DRect part;
    if (!picture || !StretchMirrorClip(destination, Visible(clip), source, area, part)) return;
    StretchOnSurface(*picture, area, part, color, mode, true);
}

void DDImage::StretchOnSurface(MemoryImage& picture, Rect area, const DRect& part, const Color& wanted, int mode,
                               bool mirror) {
    // Mirrored, the first column of the source is the area's last one.
    int left = mirror ? 0 : area.x;
    const int right = area.x + area.width;
    std::vector<int> columns = NearestTexels(part.x, part.width, picture.mWidth, left, area.width);
    const std::vector<int> rows = NearestTexels(part.y, part.height, picture.mHeight, area.y, area.height);
    area.x = mirror ? right - left - area.width : left;
    if (mirror) std::reverse(columns.begin(), columns.end());

    picture.CommitBits();
    const uint32_t* words = picture.GetNativeAlphaData(mDisplay);
    const Color color = wanted.Limited();
    const bool white = color == Color::White;
    const bool drawn = DrawOnSurface(*this, [&](const auto& layout, auto canvas) {
        WithTexels(picture, words, 0, [&](auto texels) {
            const auto draw = [&](auto mix) {
                RunFor(layout, [=, stride = picture.mWidth, column = columns.data(), row = rows.data()] {
                    MixStretched(canvas, area, texels, stride, column, row, mix);
                });
            };
            if (mode == DrawNormal) white ? draw(DrawStretched(layout)) : draw(DrawStretchedTinted(layout, color));
            else white ? draw(AddNative(layout)) : draw(AddNativeTinted(layout, color));
        });
    });
    if (drawn) SurfaceDrawn();
}

// What the rasterizer calls the surface's layout; 0 when it has no name for it.
static int RasterFormat(const platform::PixelFormat& format) {
    if (format.bits == 32) return XRGB888;
    if (format.bits != 16) return 0;
    if (format.red == 0xF800 && format.green == 0x7E0 && format.blue == 0x1F) return RGB565;
    if (format.red == 0x7C00 && format.green == 0x3E0 && format.blue == 0x1F) return RGB555;
    return 0;
}

template <class Draw> void DDImage::RasterizeOnSurface(Draw draw) {
    if (!LockSurface()) return;
    if (int format = RasterFormat(mLockInfo.format)) draw(mLockInfo.pixels, mLockInfo.pitch, format);
    UnlockSurface();
    SurfaceDrawn();
}

void DDImage::BltMatrix(Image* image, float x, float y, const Matrix3& matrix, const Rect& clip, const Color& color,
                        int mode, const Rect& source, bool linearBlend) {
    MemoryImage* picture = image->AsMemoryImage();
    if (!picture) return;
    if (Is3DDrawSurface()) {
        return mDisplay->mD3DInterface->BltTransformed(picture, &clip, color, mode, source, matrix, linearBlend, x, y,
                                                       true);
    }
    RasterizeOnSurface([&](uint8_t* pixels, int pitch, int format) {
        MatrixBlitToRaster(source, *picture, x, y, matrix, Visible(clip), color.Limited(), pixels, pitch, format,
                           linearBlend);
    });
}

void DDImage::BltTrianglesTex(Image* texture, const TriVertex triangles[][3], int count, const Rect& clip,
                              const Color& color, int mode, float offsetX, float offsetY, bool linearBlend) {
    MemoryImage* picture = texture->AsMemoryImage();
    if (!picture) return;
    if (Is3DDrawSurface()) {
        return mDisplay->mD3DInterface->DrawTrianglesTex(triangles, count, clip, color, mode, picture, offsetX, offsetY,
                                                         linearBlend);
    }
    RasterizeOnSurface([&](uint8_t* pixels, int pitch, int format) {
        TrianglesBlitToRaster(triangles, count, *picture, Visible(clip), color.Limited(), pixels, pitch, format,
                              offsetX, offsetY, linearBlend);
    });
}

void DDImage::FillScanLinesWithCoverage(const Span* spans, int count, const Color& wanted, int mode,
                                        const uint8_t* coverage, int coverageX, int coverageY, int coverageWidth,
                                        int coverageHeight) {
    if (count == 0) return;
    const Color color = wanted.Limited();
    if (Is3DDrawSurface()) {
        Rect bounds(spans[0].x, spans[0].y, spans[0].width, 1);
        for (int i = 1; i < count; ++i) bounds = bounds.Union(Rect(spans[i].x, spans[i].y, spans[i].width, 1));
        std::vector<Span> moved(spans, spans + count);
        for (Span& span : moved) {
            span.x -= bounds.x;
            span.y -= bounds.y;
        }
        auto picture = MakeRef<MemoryImage>(mApp);
        picture->Create(bounds.width, bounds.height);
        picture->FillScanLinesWithCoverage(moved.data(), count, color, mode, coverage, coverageX - bounds.x,
                                           coverageY - bounds.y, coverageWidth, coverageHeight);
        Blt(picture.Get(), bounds.x, bounds.y, Rect(0, 0, bounds.width, bounds.height), Color::White, mode);
        return;
    }
    const bool drawn = DrawOnSurface(*this, [&](const auto& layout, auto canvas) {
        MixCovered(canvas, spans, count, color.alpha, coverage, coverageX, coverageY, coverageWidth,
                   [=, packed = layout.Pack(Channels(color))](uint32_t old, uint32_t weight) {
                       return layout.Mixed(old, 256 - weight, packed, weight);
                   });
    });
    if (drawn) SurfaceDrawn();
}

}
