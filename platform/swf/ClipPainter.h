#pragma once
#include "platform/swf/Clip.h"

namespace swf {

// Hands what a clip shows to a render handler, and keeps the meshes of the morphs that it has met.
class ClipPainter {
public:
    ClipPainter(RenderHandler& handler, const Bounds& stage) : handler(handler), stage(stage) {}

    void Paint(const Clip& clip);

private:
    void Paint(const Clip& clip, const Matrix& matrix, const ColorTransform& colors);
    void Paint(const Mesh& mesh, const Matrix& matrix);
    void Paint(const Text& text, const Matrix& matrix);
    const Mesh& MeshOf(const Morph& morph, int ratio);
    bool PayFor(std::span<const Point> triangles, const Matrix& matrix);  // false when they miss the stage

    RenderHandler& handler;
    Bounds stage;
    Allowance allowance{0, ""};
    std::map<std::pair<const Morph*, int>, Mesh> morphs;
    int64_t morphPoints = 0;
};

}
