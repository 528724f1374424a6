#pragma once
#include <array>

#include "platform/display/TriangleDevice.h"

namespace platform {

// A number for each pixel of a row, with 16 fraction bits.
struct Steps {
    int start = 0;
    int step = 0;
    int At(int i) const { return start + i * step; }
};

// A number for each pixel of a rectangle, with 32 fraction bits.
struct Slope {
    int64_t start = 0, across = 0, down = 0;
    Steps RowFrom(int x, int y) const {
        return {int((start + x * across + y * down) >> 16), int((across + 0x8000) >> 16)};
    }
};

// A triangle on the screen, or two that make a parallelogram: which pixels it covers, and which texture place and
// colour its corners give to each of them.
class TriangleShape {
public:
    enum Value { U, V, Alpha, Red, Green, Blue, ValueCount };

    // Corners in their order around the shape. The texture's size turns texture places into texels.
    TriangleShape(const std::array<const TLVertex*, 4>& corners, int count, int textureWidth, int textureHeight);

    int Top() const { return top; }
    int Bottom() const { return bottom; }
    bool IsUpright() const;  // all rows cover the same columns
    void FindRow(int y, int& left, int& right) const;

    bool HasOneColor() const { return oneColor; }
    uint32_t Color() const { return color; }  // the first corner's
    Slope Over(Value value, const Box& pixels) const;

private:
    struct Edge {
        double x = 0, y = 0, slope = 0;
        int top = 0, bottom = 0;
    };
    struct Gradient {  // runs evenly, within the range of the corners
        double atFirst = 0, alongX = 0, alongY = 0, least = 0, most = 0;
    };
    static Edge MakeEdge(const TLVertex& start, const TLVertex& end);

    std::array<Edge, 4> edges;
    int edgeCount = 0;
    int top = 0, bottom = 0;
    double firstX = 0, firstY = 0;
    std::array<Gradient, ValueCount> gradients;
    uint32_t color = 0;
    bool oneColor = true;
};

}
