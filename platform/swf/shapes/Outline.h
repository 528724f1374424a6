#pragma once
#include "platform/swf/RenderHandler.h"

namespace swf {

struct Bitmap {
    std::shared_ptr<BitmapInfo> info;
    int width = 0, height = 0;
};

struct Fill {
    enum Kind { Plain, LinearGradient, RadialGradient, Pattern };
    struct Stop {
        float place;  // 0 to 255
        Rgba color;
    };

    Kind kind = Plain;
    Rgba color{};
    std::vector<Stop> stops{};
    Bitmap bitmap{};
    Matrix matrix{};  // from the gradient's square or the bitmap's pixels to the shape
    bool repeats = false, smooth = true;
};

struct Edge {
    Point from, control, to;  // a straight one has its control point in the middle
    size_t left, right;       // the fills at its sides, counted from 1; 0 is none
};

// A shape as a film describes it. Later fills lie above earlier ones.
struct Outline {
    std::vector<Fill> fills;
    std::vector<Edge> edges;
};

// A shape that turns into another one with the same number of fills and edges.
struct Morph {
    Outline start, end;

    Outline At(float part) const;
};

}
