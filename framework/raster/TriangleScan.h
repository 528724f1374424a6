#pragma once
#include <array>
#include <cstdint>

#include "framework/raster/SpanRoutine.h"

// Walks down a triangle and finds the pixels of each row, and the attributes from `First` up to `End` at the row's
// first pixel. A pixel belongs to the triangle when its top left corner does; on a shared edge, it belongs to only one
// of the two triangles.
template <int First, int End> class TriangleScan {
public:
    using Values = std::array<uint32_t, RasterAttributeEnd>;  // only First to End are used

    explicit TriangleScan(const RasterVertex* vertices);
    bool NextSpan();  // goes to the next row with pixels; false when there is none

    int row = 0;
    int column = 0;
    int count = 0;
    Values start{};  // at the span's first pixel
    Values step{};   // from one pixel to the next

private:
    struct Edge {
        Edge() = default;
        Edge(const RasterVertex& top, const RasterVertex& bottom, int firstRow);
        int64_t x = 0;      // on the current row
        int64_t slope = 0;  // from row to row
    };

    void PrepareAttributes(const RasterVertex& top, const RasterVertex& middle, const RasterVertex& bottom,
                           int64_t width);
    bool FindSpan();
    void StepRow();

    Edge longEdge;
    Edge shortEdge;
    Edge lowerEdge;
    bool longEdgeIsLeft = false;
    int nextRow = 0;
    int middleRow = 0;
    int endRow = 0;
    int firstColumn = 0;  // rounding must not carry a span beyond the triangle's own columns
    int endColumn = 0;
    std::array<int64_t, RasterAttributeEnd> onLongEdge{};
    std::array<int64_t, RasterAttributeEnd> alongLongEdge{};
    std::array<int64_t, RasterAttributeEnd> acrossRow{};
};

extern template class TriangleScan<RasterAlpha, RasterU>;
extern template class TriangleScan<RasterU, RasterAttributeEnd>;
extern template class TriangleScan<RasterAlpha, RasterAttributeEnd>;
