#include "framework/raster/TriangleScan.h"

#include <algorithm>
#include <utility>

namespace {

int CeilToInt(int64_t value) { return int((value + 0xFFFF) >> 16); }

int64_t Reciprocal(int64_t value) { return (int64_t(1) << 48) / value; }

// A nearly level edge crosses the whole screen within one row: neither the product nor the slope fits into 32 bits.
int64_t Slope(int64_t rise, int64_t reciprocal) { return int64_t((__int128(rise) * reciprocal) >> 32); }

// On slivers the product may wrap; it then only picks a wrong colour or texel.
int64_t Travel(int64_t slope, int64_t distance) { return int64_t(uint64_t(slope) * uint64_t(distance)) >> 16; }

}

template <int First, int End>
TriangleScan<First, End>::Edge::Edge(const RasterVertex& top, const RasterVertex& bottom, int firstRow)
    : slope(Slope(int64_t(bottom.x) - top.x, Reciprocal(int64_t(bottom.y) - top.y))) {
    x = top.x + Travel(slope, int64_t(firstRow) * 65536 - top.y);
}

template <int First, int End> TriangleScan<First, End>::TriangleScan(const RasterVertex* vertices) {
    const RasterVertex *top = vertices, *middle = vertices + 1, *bottom = vertices + 2;
    if (top->y > middle->y) std::swap(top, middle);
    if (middle->y > bottom->y) std::swap(middle, bottom);
    if (top->y > middle->y) std::swap(top, middle);

    const int topRow = CeilToInt(top->y);
    middleRow = CeilToInt(middle->y);
    const int bottomRow = CeilToInt(bottom->y);
    if (topRow == bottomRow) return;

    longEdge = Edge(*top, *bottom, topRow);
    const int64_t middleX = top->x + Travel(longEdge.slope, int64_t(middle->y) - top->y);
    const int64_t width = middle->x - middleX;
    if (width == 0) return;
    longEdgeIsLeft = width > 0;
    nextRow = topRow;
    endRow = bottomRow;
    if (middleRow > topRow) shortEdge = Edge(*top, *middle, topRow);
    if (bottomRow > middleRow) lowerEdge = Edge(*middle, *bottom, middleRow);

    const auto [left, right] = std::minmax({top->x, middle->x, bottom->x});
    firstColumn = left >> 16;
    endColumn = CeilToInt(right);
    PrepareAttributes(*top, *middle, *bottom, width);
}

template <int First, int End>
void TriangleScan<First, End>::PrepareAttributes(const RasterVertex& top, const RasterVertex& middle,
                                                 const RasterVertex& bottom, int64_t width) {
    const int64_t perRow = Reciprocal(int64_t(bottom.y) - top.y), perColumn = Reciprocal(width);
    const int64_t toFirstRow = int64_t(nextRow) * 65536 - top.y, toMiddle = int64_t(middle.y) - top.y;
    for (int i = First; i < End; ++i) {
        const int64_t value = top.attributes[i];
        alongLongEdge[i] = Slope(bottom.attributes[i] - value, perRow);
        onLongEdge[i] = value + Travel(alongLongEdge[i], toFirstRow);
        acrossRow[i] = Slope(middle.attributes[i] - (value + Travel(alongLongEdge[i], toMiddle)), perColumn);
        step[i] = uint32_t(acrossRow[i]);
    }
}

template <int First, int End> bool TriangleScan<First, End>::NextSpan() {
    while (nextRow < endRow) {
        if (nextRow == middleRow) shortEdge = lowerEdge;
        const bool found = FindSpan();
        StepRow();
        if (found) return true;
    }
    return false;
}

template <int First, int End> bool TriangleScan<First, End>::FindSpan() {
    const auto [left, right] = longEdgeIsLeft ? std::pair(longEdge.x, shortEdge.x) : std::pair(shortEdge.x, longEdge.x);
    row = nextRow;
    column = std::max(CeilToInt(left), firstColumn);
    count = std::min(CeilToInt(right), endColumn) - column;
    if (count <= 0) return false;
    const int64_t fromLongEdge = int64_t(column) * 65536 - longEdge.x;
    for (int i = First; i < End; ++i) start[i] = uint32_t(onLongEdge[i] + Travel(acrossRow[i], fromLongEdge));
    return true;
}

template <int First, int End> void TriangleScan<First, End>::StepRow() {
    ++nextRow;
    longEdge.x += longEdge.slope;
    shortEdge.x += shortEdge.slope;
    for (int i = First; i < End; ++i) onLongEdge[i] += alongLongEdge[i];
}

template class TriangleScan<RasterAlpha, RasterU>;
template class TriangleScan<RasterU, RasterAttributeEnd>;
template class TriangleScan<RasterAlpha, RasterAttributeEnd>;
