#include "framework/display/pixels/TransformedBlits.h"

#include <algorithm>
#include <cmath>

#include "framework/display/images/MemoryImage.h"
#include "framework/display/pixels/ArgbMixes.h"
#include "framework/display/pixels/StretchFilter.h"
#include "framework/raster/DrawTriangleStrip.h"

namespace Lumo {

Rect CutToPicture(const Rect& source, int width, int height, float& x, float& y, float& centerX, float& centerY) {
    const Rect cut = source.Intersection(Rect(0, 0, width, height));
    const int left = cut.x - source.x, top = cut.y - source.y;
    x += left;
    y += top;
    centerX -= left;
    centerY -= top;
    return cut;
}

bool RotatedBlitBounds(const Rect& clip, const Rect& source, float x, float y, float centerX, float centerY,
                       double angle, DRect& bounds) {
    const float cosine = float(std::cos(angle)), sine = float(std::sin(angle));
    float left = 1e7f, top = 1e7f, right = -1e7f, bottom = -1e7f;
    for (const int cornerX : {0, source.width})
        for (const int cornerY : {0, source.height}) {
            const float fromX = cornerX - centerX, fromY = cornerY - centerY;
            const float atX = x + centerX + fromX * cosine + fromY * sine;
            const float atY = y + centerY - fromX * sine + fromY * cosine;
            left = std::min(left, atX);
            right = std::max(right, atX);
            top = std::min(top, atY);
            bottom = std::max(bottom, atY);
        }
    bounds = DRect(left, top, right - left, bottom - top).Intersection(DRect(clip.x, clip.y, clip.width, clip.height));
    return !bounds.IsEmpty();
}

static bool ClipStretch(const Rect& destination, const Rect& clip, const Rect& source, Rect& clippedDestination,
                        DRect& clippedSource, bool mirrored) {
    const Rect cut = destination.Intersection(clip);
    if (cut.IsEmpty()) return false;
    const double ratioX = double(source.width) / destination.width, ratioY = double(source.height) / destination.height;
    const int skipped = mirrored ? destination.x + destination.width - cut.x - cut.width : cut.x - destination.x;
    clippedDestination = cut;
    clippedSource = DRect(source.x + skipped * ratioX, source.y + (cut.y - destination.y) * ratioY,
                          source.width + (cut.width - destination.width) * ratioX,
                          source.height + (cut.height - destination.height) * ratioY);
    return clippedSource.width > 0 && clippedSource.height > 0;
}

bool StretchClip(const Rect& destination, const Rect& clip, const Rect& source, Rect& clippedDestination,
                 DRect& clippedSource) {
    return ClipStretch(destination, clip, source, clippedDestination, clippedSource, false);
}

bool StretchMirrorClip(const Rect& destination, const Rect& clip, const Rect& source, Rect& clippedDestination,
                       DRect& clippedSource) {
    return ClipStretch(destination, clip, source, clippedDestination, clippedSource, true);
}

namespace {
// The last few rows of the source that were used, stretched to their new width. Each is kept as four rows: blue, green,
// red and alpha.
class StretchedRows {
public:
    StretchedRows(const StretchFilter& filter, int kept)
        : filter(filter), cells(size_t(kept) * 4 * filter.Places()), numbers(kept, -1) {}

    template <class Texels> const uint16_t* Row(Texels texels, int stride, int lastColumn, int number) {
        const size_t slot = number % numbers.size();
        uint16_t* const row = &cells[slot * 4 * filter.Places()];
        if (numbers[slot] != number)
            for (int tap = 0; tap < filter.Taps(); tap += 2)
                AddTaps(row, texels + ptrdiff_t(number) * stride, lastColumn, tap);
        numbers[slot] = number;
        return row;
    }

private:
    template <class Texels> void AddTaps(uint16_t* row, Texels texels, int lastColumn, int tap) {
        const int places = filter.Places();
        const uint32_t kept = tap ? ~0u : 0;  // mask: the first taps replace the row's old content
        RunWide([=, first = filter.First(), weights = filter.Weights(tap), nextWeights = filter.Weights(tap + 1)] {
            NO_OVERLAP
            for (int x = 0; x < places; ++x) {
                const uint32_t texel = texels[std::min(first[x] + tap, lastColumn)];
                const uint32_t next = texels[std::min(first[x] + tap + 1, lastColumn)];
                const auto add = [&](int plane) {
                    const uint32_t sum =
                        (texel >> 8 * plane & 255) * weights[x] + (next >> 8 * plane & 255) * nextWeights[x];
                    row[x + plane * places] = uint16_t((row[x + plane * places] & kept) + sum);
                };
                add(0), add(1), add(2), add(3);
            }
        });
    }

    const StretchFilter& filter;
    std::vector<uint16_t> cells;
    std::vector<int> numbers;
};

// Two neighbouring rows and their weights.
struct RowPair {
    const uint16_t *row, *next;
    uint32_t weight, nextWeight;
    uint32_t operator[](int i) const { return row[i] * weight + next[i] * nextWeight; }
};

struct NoSums {
    uint32_t operator[](int) const { return 0; }
};

// The sum over all rows holds a channel in its upper half. `sums` covers the rows before the last pair.
template <class Sums> void DrawSums(uint32_t* out, Sums sums, RowPair last, int width, bool copies) {
    RunWide([=] {
        NO_OVERLAP
        for (int x = 0; x < width; ++x) {
            const auto channel = [&](int plane) { return (sums[x + plane * width] + last[x + plane * width]) >> 16; };
            const uint32_t old = out[x], alpha = channel(3);
            const auto mix = [&](int plane) {
                return (channel(plane) * alpha >> 8) + ((old >> 8 * plane & 255) * (256 - alpha) >> 8);
            };
            const uint32_t newAlpha = (old >> 24) + (255 - (old >> 24)) * alpha / 255;
            const uint32_t mixed = Choose(alpha, Channels(mix(2), mix(1), mix(0)).Word(newAlpha), old);
            out[x] = Choose(copies, Channels(channel(2), channel(1), channel(0)).Word(alpha), mixed);
        }
    });
}

template <class Texels> void DrawFiltered(Canvas<uint32_t> canvas, const Rect& area, Texels texels, int stride,
                                          const Rect& from, const StretchFilter& columns, const StretchFilter& rows,
                                          bool copies) {
    const int cells = 4 * area.width, lastPair = rows.Taps() - 2;
    StretchedRows stretched(columns, rows.Taps());
    std::vector<uint32_t> sums(cells);
    for (int y = 0; y < area.height; ++y) {
        const auto row = [&](int tap) {
            return stretched.Row(texels, stride, from.width - 1, std::min(rows.First()[y] + tap, from.height - 1));
        };
        const auto pair = [&](int tap) {
            return RowPair{row(tap), row(tap + 1), rows.Weights(tap)[y], rows.Weights(tap + 1)[y]};
        };
        for (int tap = 0; tap < lastPair; tap += 2)
            RunWide([=, pair = pair(tap), sum = sums.data()] {
                NO_OVERLAP
                for (int i = 0; i < cells; ++i) sum[i] = (tap ? sum[i] : 0) + pair[i];
            });
        uint32_t* const out = canvas.At(area.x, area.y + y);
        if (lastPair > 0) DrawSums(out, sums.data(), pair(lastPair), area.width, copies);
        else DrawSums(out, NoSums(), pair(lastPair), area.width, copies);
    }
}
}

void FilteredStretchBlt(MemoryImage& destination, MemoryImage& source, const Rect& area, const DRect& part,
                        bool copies) {
    const int left = std::max(0, int(std::floor(part.x))), top = std::max(0, int(std::floor(part.y)));
    const int width = std::min(int(std::ceil(part.x - left + part.width)), source.mWidth - left);
    const int height = std::min(int(std::ceil(part.y - top + part.height)), source.mHeight - top);
    if (width <= 0 || height <= 0) return;

    const StretchFilter columns(part.x, part.width, left, width, area.width, 257);
    const StretchFilter rows(part.y - top, part.height, 0, height, area.height, 256);
    const Canvas<uint32_t> canvas{destination.GetBits(), destination.mWidth};
    source.UseTexels(left, top, [&](auto texels) {
        DrawFiltered(canvas, area, texels, source.mWidth, Rect(left, top, width, height), columns, rows, copies);
    });
}

// The rasterizer leaves out the last column and row of its clip.
static Rect RasterClip(const Rect& clip) { return {clip.x, clip.y, clip.width + 1, clip.height + 1}; }

void MatrixBlitToRaster(const Rect& source, MemoryImage& image, float x, float y, const Matrix3& matrix,
                        const Rect& clip, const Color& color, void* pixels, int pitch, int format, bool linearBlend) {
    const Rect cut = source.Intersection(Rect(0, 0, image.mWidth, image.mHeight));
    if (cut.IsEmpty()) return;
    // The middle of the whole rectangle lies at the matrix's origin.
    const float left = cut.x - source.x - source.width * 0.5f, top = cut.y - source.y - source.height * 0.5f;
    TriVertex corners[4];
    for (int i = 0; i < 4; ++i) {
        const int right = i % 2 * cut.width, down = i / 2 * cut.height;
        const FloatPoint at = matrix.TransformPoint(left + right, top + down);
        corners[i] = {at.x + x - 0.5f, at.y + y - 0.5f, float(cut.x + right) / image.mWidth,
                      float(cut.y + down) / image.mHeight, 0xFFFFFFFF};
    }
    DrawTriangleStrip(RasterClip(clip), color, corners, 4, &image, pixels, pitch, format, linearBlend, false);
}

void TrianglesBlitToRaster(const TriVertex triangles[][3], int count, MemoryImage& image, const Rect& clip,
                           const Color& color, void* pixels, int pitch, int format, float offsetX, float offsetY,
                           bool linearBlend) {
    for (int i = 0; i < count; ++i) {
        TriVertex corners[3];
        bool colored = false;
        for (int corner = 0; corner < 3; ++corner) {
            corners[corner] = triangles[i][corner];
            corners[corner].x += offsetX;
            corners[corner].y += offsetY;
            colored |= corners[corner].color != 0;
        }
        DrawTriangleStrip(RasterClip(clip), color, corners, 3, &image, pixels, pitch, format, linearBlend, colored);
    }
}

// What a MemoryImage draws turned, stretched or free in form.

// The texels' numbers for a nearest-texel stretch; `place` and `count` lose what lies outside the picture.
static std::vector<int> NearestTexels(double from, double length, int size, int& place, int& count) {
    std::vector<int> texels;
    texels.reserve(count);
    const double step = length / count;
    const int start = place;
    for (int i = 0; i < count; ++i) {
        const double at = from + i * step;
        if (at >= 0 && at < size) texels.push_back(int(at));
        else if (at < 0) place = start + i + 1;
    }
    count = int(texels.size());
    return texels;
}

void MemoryImage::BltRotated(Image* image, float x, float y, const Rect& wantedSource, const Rect& clip,
                             const Color& wanted, int mode, double angle, float centerX, float centerY) {
    constexpr int cLargest = 0x7FFF;  // size that 16.16 positions can cover
    MemoryImage* const source = image->AsMemoryImage();
    if (!source) return;
    const Rect from = CutToPicture(wantedSource, source->mWidth, source->mHeight, x, y, centerX, centerY);
    DRect area;
    if (from.width > cLargest || from.height > cLargest) return;
    if (!RotatedBlitBounds(Visible(clip), from, x, y, centerX, centerY, angle, area)) return;

    const Color color = wanted.Limited();
    const auto canvas = GetCanvas();
    source->UseTexels(from.x, from.y, [&](auto texels) {
        const auto draw = [&](auto mix) {
            RunWide([=, stride = source->mWidth] {
                MixTurned(canvas, area, texels, stride, from.width, from.height, Turn{angle, x, y, centerX, centerY},
                          mix);
            });
        };
        mode == DrawNormal ? draw(DrawTurned(color)) : draw(AddTurned(color));
    });
    BitsChanged();
}

void MemoryImage::StretchBlt(Image* image, const Rect& destination, const Rect& from, const Rect& clip,
                             const Color& wanted, int mode, bool fastStretch) {
    MemoryImage* const source = image->AsMemoryImage();
    Rect area;
    DRect part;
    if (!source || !StretchClip(destination, Visible(clip), from, area, part)) return;
    if (fastStretch) FastStretchBlt(*source, area, part, wanted.Limited(), mode);
    else FilteredStretchBlt(*this, *source, area, part);
    BitsChanged();
}

void MemoryImage::BltMirror(Image* image, int x, int y, const Rect& source, const Color& color, int mode) {
    const Rect place(x, y, source.width, source.height);
    StretchBltMirror(image, place, source, place, color, mode, true);
}

void MemoryImage::StretchBltMirror(Image* image, const Rect& destination, const Rect& from, const Rect& clip,
                                   const Color& wanted, int mode, bool) {
    MemoryImage* const source = image->AsMemoryImage();
    Rect area;
    DRect part;
    if (!source || !StretchMirrorClip(destination, Visible(clip), from, area, part)) return;
    FastStretchBlt(*source, area, part, wanted.Limited(), mode, true);
    BitsChanged();
}

void MemoryImage::FastStretchBlt(MemoryImage& source, Rect area, const DRect& part, const Color& color, int mode,
                                 bool mirror) {
    std::vector<int> columns = NearestTexels(part.x, part.width, source.mWidth, area.x, area.width);
    if (mirror) std::ranges::reverse(columns);
    const std::vector<int> rows = NearestTexels(part.y, part.height, source.mHeight, area.y, area.height);
    const auto canvas = GetCanvas();
    source.UseTexels(0, 0, [&](auto texels) {
        const auto draw = [&](auto mix) {
            RunWide([=, stride = source.mWidth, column = columns.data(), row = rows.data()] {
                MixStretched(canvas, area, texels, stride, column, row, mix);
            });
        };
        const bool white = color == Color::White;
        if (mode == DrawNormal) white ? draw(DrawOver()) : draw(DrawStretchTinted(color));
        else white ? draw(AddByAlpha()) : draw(AddStretchTinted(color));
    });
}

// Pictures declared to be opaque stay so.
int MemoryImage::RasterFormatOfBits() const { return mForced && !mHasTrans && !mHasAlpha ? XRGB888 : ARGB8888; }

void MemoryImage::BltMatrix(Image* image, float x, float y, const Matrix3& matrix, const Rect& clip, const Color& color,
                            int, const Rect& from, bool linearBlend) {
    MemoryImage* const source = image->AsMemoryImage();
    if (!source) return;
    MatrixBlitToRaster(from, *source, x, y, matrix, Visible(clip), color.Limited(), GetBits(), mWidth * 4,
                       RasterFormatOfBits(), linearBlend);
    BitsChanged();
}

void MemoryImage::BltTrianglesTex(Image* texture, const TriVertex triangles[][3], int count, const Rect& clip,
                                  const Color& color, int, float offsetX, float offsetY, bool linearBlend) {
    MemoryImage* const source = texture->AsMemoryImage();
    if (!source) return;
    TrianglesBlitToRaster(triangles, count, *source, Visible(clip), color.Limited(), GetBits(), mWidth * 4,
                          RasterFormatOfBits(), offsetX, offsetY, linearBlend);
    BitsChanged();
}

}
