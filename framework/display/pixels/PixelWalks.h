#pragma once
#include <algorithm>
#include <cmath>
#include <cstddef>
#include <cstdint>

#include "framework/display/geometry/Rect.h"
#include "framework/display/geometry/Span.h"
#include "platform/display/WideLoop.h"

// The loops over pixels that pictures in memory and surfaces of the display share: rectangles, runs, stretched and
// turned pictures, lines. They never leave the area they are given. The caller decides what becomes of one pixel, with
// a small function object per pixel layout, colour and draw mode.
//   RunWide([=] { MixRect(canvas, area, texels, stride, mix); });
namespace Lumo {

using platform::RunWide;

// Pixels that are drawn into.
template <class Pixel> struct Canvas {
    Pixel* pixels;
    ptrdiff_t stride;  // in pixels

    Pixel* At(int x, int y) const { return pixels + y * stride + x; }
};

// The source of a drawing: 32-bit words, or indices into a palette of them.
struct WordTexels {
    const uint32_t* words;
    uint32_t operator[](ptrdiff_t i) const { return words[i]; }
    WordTexels operator+(ptrdiff_t i) const { return {words + i}; }
};
struct PaletteTexels {
    const uint8_t* indices;
    const uint32_t* palette;
    uint32_t operator[](ptrdiff_t i) const { return palette[indices[i]]; }
    PaletteTexels operator+(ptrdiff_t i) const { return {indices + i, palette}; }
};

// Replaces every pixel of the area by change(old).
template <class Pixel, class Change> void ChangeRect(Canvas<Pixel> canvas, const Rect area, Change change) {
    for (int y = 0; y < area.height; ++y) {
        Pixel* out = canvas.At(area.x, area.y + y);
        for (int x = 0; x < area.width; ++x) out[x] = Pixel(change(out[x]));
    }
}

// In the following, mix(old, texel) is the new pixel and `texels` begins with the one for the area's first pixel.
// With a Step of -1 the rows are written from `area.x` to the left.

template <int Step = 1, class Pixel, class Texels, class Mix>
void MixRow(Pixel* out, Texels texels, int from, int to, Mix mix) {
    NO_OVERLAP
    for (int x = from; x < to; ++x) out[x * Step] = Pixel(mix(out[x * Step], texels[x]));
}

template <int Step = 1, class Pixel, class Texels, class Mix>
void MixRect(Canvas<Pixel> canvas, Rect area, Texels texels, int stride, Mix mix) {
    // Pictures as wide as their target are one long row.
    if (Step == 1 && area.width == stride && stride == canvas.stride && int64_t(area.width) * area.height < 1 << 30)
        area = Rect(area.x, area.y, area.width * area.height, 1);
    for (int y = 0; y < area.height; ++y)
        MixRow<Step>(canvas.At(area.x, area.y + y), texels + ptrdiff_t(y) * stride, 0, area.width, mix);
}

// Small pictures look up all their colours first: only the mixing can be done for several pixels at once.
template <int Step = 1, class Pixel, class Mix>
void MixRect(Canvas<Pixel> canvas, Rect area, PaletteTexels texels, int stride, Mix mix) {
    constexpr int cMost = 1024;
    if (area.width * int64_t(area.height) > cMost)
        return MixRect<Step, Pixel, PaletteTexels, Mix>(canvas, area, texels, stride, mix);
    uint32_t words[cMost];
    for (int y = 0; y < area.height; ++y)
        for (int x = 0; x < area.width; ++x) words[y * area.width + x] = texels[ptrdiff_t(y) * stride + x];
    MixRect<Step>(canvas, area, WordTexels{words}, area.width, mix);
}

// What a whole run of texels does to the pixels under it.
enum class Run { Skips, Covers, Mixes };

// As MixRect, but long runs are skipped or copied without looking at their texels. `runs` holds for every texel how
// many of its kind follow in the row, itself included, at most 255; mix.RunOf(texel) names the kind. Short runs are
// mixed as well, so mix must give the right result for every texel.
template <int Step = 1, class Pixel, class Texels, class Mix>
void MixRuns(Canvas<Pixel> canvas, const Rect area, Texels texels, const uint8_t* runs, int stride, Mix mix) {
    constexpr int cWorthwhile = 16;
    if (area.width <= 2 * cWorthwhile) return MixRect<Step>(canvas, area, texels, stride, mix);
    for (int y = 0; y < area.height; ++y, texels = texels + stride, runs += stride) {
        Pixel* out = canvas.At(area.x, area.y + y);
        const auto draw = [&](Run run, int from, int to) {
            if (run == Run::Mixes) MixRow<Step>(out, texels, from, to, mix);
            if (run == Run::Covers) MixRow<Step>(out, texels, from, to, [](Pixel, uint32_t texel) { return texel; });
        };
        Run run = Run::Mixes;
        int start = 0;
        for (int x = 0, length; x < area.width; x += length) {
            __builtin_prefetch(runs + x + stride);  // the next row's runs are much the same
            length = std::min<int>(runs[x], area.width - x);
            const Run next = length < cWorthwhile ? Run::Mixes : mix.RunOf(texels[x]);
            if (next == run) continue;
            const int from = next == Run::Mixes ? x & -cWorthwhile : x;  // mixing is fastest from a cache line's start
            draw(run, start, from);
            start = from;
            run = next;
        }
        draw(run, start, area.width);
    }
}

// Column x of the area shows column columns[x] of the texels, and row y shows row rows[y].
template <class Pixel, class Texels, class Mix> void MixStretched(Canvas<Pixel> canvas, const Rect area, Texels texels,
                                                                  int stride, const int* columns, const int* rows,
                                                                  Mix mix) {
    for (int y = 0; y < area.height; ++y) {
        Pixel* out = canvas.At(area.x, area.y + y);
        const Texels row = texels + ptrdiff_t(rows[y]) * stride;
        NO_OVERLAP
        for (int x = 0; x < area.width; ++x) out[x] = Pixel(mix(out[x], row[columns[x]]));
    }
}

// A picture turned about a point. Positions are those of the unturned picture's corner; the centre is measured from it.
struct Turn {
    double angle;  // radians, counter-clockwise
    float x, y;
    float centerX, centerY;
};

// Four neighbouring texels, mixed by nearness and alpha.
struct Sample {
    uint32_t weight;            // 0 to 254
    uint32_t red, green, blue;  // channel times weight, summed
};

// Limits a walk over 16.16 positions to the steps whose two neighbouring texels are both among the `size` there are.
// False when there is no such step.
inline bool LimitSteps(int64_t position, int step, int64_t size, int lowest, int64_t& first, int64_t& last) {
    const int64_t end = size << 16;
    if (step == 0) return position >= 0 && position < end - 0x10000;
    if (step < 0) {
        if (position < 0) return false;
        first = std::max(first, (end - position - 0x27FFF) / step);
        last = std::min(last, (lowest - position) / step);
    } else {
        if (position >> 16 >= size - 1) return false;
        first = std::max(first, (0x10000 - position) / step);
        last = std::min(last, (end - position - 0x17FFF) / step);
    }
    return first <= last;
}

// mix(old, sample) is the new pixel; mix.Weight(w) may weaken one texel's weight. `width` and `height` are the
// picture's, each below 32768; `area` is where it can be seen.
template <class Pixel, class Texels, class Mix> void MixTurned(Canvas<Pixel> canvas, const DRect area, Texels texels,
                                                               int stride, int width, int height, const Turn turn,
                                                               Mix mix) {
    const double cosine = std::cos(turn.angle), sine = std::sin(turn.angle);
    const int stepU = int(cosine * 65536), stepV = int(sine * 65536);
    const int left = int(area.x), top = int(area.y);
    const float fromX = float(left) - turn.centerX - turn.x;
    for (int y = 0; y < area.height; ++y) {
        const float fromY = float(top + y) - turn.centerY - turn.y;
        const auto rowU = int64_t((fromX * cosine - fromY * sine + turn.centerX) * 65536);
        const auto rowV = int64_t((fromX * sine + fromY * cosine + turn.centerY) * 65536);
        int64_t first = 0, last = int64_t(area.width - 1);
        if (!LimitSteps(rowU, stepU, width, 0x7FFF, first, last)) continue;
        if (!LimitSteps(rowV, stepV, height, 0, first, last) || first > last) continue;

        Pixel* out = canvas.At(left + int(first), top + y);
        const int startU = int(rowU + first * stepU), startV = int(rowV + first * stepV);
        const int count = int(last - first) + 1;
        NO_OVERLAP
        for (int x = 0; x < count; ++x) {
            const int u = startU + x * stepU, v = startV + x * stepV;
            const int at = (v >> 16) * stride + (u >> 16);
            const uint32_t texel[4] = {texels[at], texels[at + 1], texels[at + stride], texels[at + stride + 1]};
            const uint32_t right = (u & 0xFFFE) + 1, lower = (v & 0xFFFE) + 1;
            const uint32_t share[4] = {(0x10000 - right) * (0x10000 - lower), right * (0x10000 - lower),
                                       (0x10000 - right) * lower, right * lower};
            Sample sample{};
            for (int i = 0; i < 4; ++i) {
                const uint32_t weight = mix.Weight((share[i] >> 16) * (texel[i] >> 24) >> 16);
                sample.weight += weight;
                sample.red += (texel[i] >> 16 & 255) * weight;
                sample.green += (texel[i] >> 8 & 255) * weight;
                sample.blue += (texel[i] & 255) * weight;
            }
            out[x] = Pixel(mix(out[x], sample));
        }
    }
}

// Covered spans: mix(old, weight) with a weight of 0 to 255. The coverage begins at (left, top).
template <class Pixel, class Mix> void MixCovered(Canvas<Pixel> canvas, const Span* spans, int count, uint32_t alpha,
                                                  const uint8_t* coverage, int left, int top, int rowLength, Mix mix) {
    for (const Span* span = spans; span != spans + count; ++span) {
        Pixel* out = canvas.At(span->x, span->y);
        const uint8_t* covered = coverage + ptrdiff_t(span->y - top) * rowLength + (span->x - left);
        NO_OVERLAP
        for (int x = 0; x < span->width; ++x) out[x] = Pixel(mix(out[x], alpha * (covered[x] + 1) >> 8));
    }
}

// Calls draw(x, y) along a line, both ends included, in ascending order on its longer axis.
template <class Draw> void WalkLine(double startX, double startY, double endX, double endY, Draw draw) {
    const bool flat = std::abs(endX - startX) > std::abs(endY - startY);
    if (flat ? endX < startX : endY < startY) {
        std::swap(startX, endX);
        std::swap(startY, endY);
    }
    const double start = flat ? startX : startY, end = flat ? endX : endY, major = end - start;
    const double side = flat ? startY : startX, endSide = flat ? endY : endX, minor = std::abs(endSide - side);

    const int straight = int(2 * minor), slanted = int(2 * (minor - major)), direction = endSide < side ? -1 : 1;
    int position = int(side);
    int error = int((side - position) * straight + int(2 * minor - major));
    for (int step = int(start);;) {
        flat ? draw(step, position) : draw(position, step);
        if (++step > end) return;
        if (error <= 0) {
            error += straight;
            continue;
        }
        position += direction;
        error += slanted;
        if (position < std::min(side, endSide) || position > std::max(side, endSide)) return;
    }
}

// Calls draw(x, y, weight) along a line with soft edges, from its upper end, with a weight of 0 to 255. The line can
// touch pixels beside its ends.
template <class Draw> void WalkSoftLine(double startX, double startY, double endX, double endY, Draw draw) {
    if (int(endY) < int(startY)) {
        std::swap(startX, endX);
        std::swap(startY, endY);
    }
    const int direction = int(endX) < int(startX) ? -1 : 1;
    const int width = std::abs(int(endX) - int(startX)), height = int(endY) - int(startY);
    const double distanceX = (endX - startX) * direction, distanceY = endY - startY;
    const bool flat = width >= height;
    const int steps = flat ? width : height;
    const auto slope =
        steps < 2 ? 0 : uint32_t(std::max(0.0, 65536 * (flat ? distanceY / distanceX : distanceX / distanceY)));

    int x = int(startX), y = int(startY);
    auto offset = uint32_t(65536 * std::abs(startX - x) * std::abs(startY - y));
    const auto weight = [&] { return offset >> 8 & 255; };
    draw(x, y, 255 - weight());
    for (int i = 1; i < steps; ++i) {
        offset += slope;
        const bool moves = offset > 0xFFFF;
        offset &= 0xFFFF;
        if (flat || moves) x += direction;
        if (!flat || moves) ++y;
        draw(x, y, 255 - weight());
        draw(flat ? x : x + direction, flat ? y + 1 : y, weight());
    }
    draw(int(endX), int(endY), 255 - weight());
}

}
