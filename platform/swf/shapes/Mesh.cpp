#include "platform/swf/shapes/Mesh.h"

#include <cmath>

#include "platform/swf/shapes/Patterns.h"

namespace swf {
namespace {

void Flatten(const Edge& edge, float tolerance, std::vector<Segment>& segments) {
    constexpr float cMostLines = 32;
    const Point middle = Between(edge.from, edge.to, 0.5f);
    const float bulge = std::hypot(edge.control.x - middle.x, edge.control.y - middle.y) / 2;
    const int count = int(std::clamp(std::ceil(std::sqrt(bulge / tolerance)), 1.f, cMostLines));
    Point from = edge.from;
    for (int i = 1; i <= count; ++i) {
        const float part = float(i) / float(count);
        const Point to =
            i == count ? edge.to
                       : Between(Between(edge.from, edge.control, part), Between(edge.control, edge.to, part), part);
        if (from.y != to.y) segments.push_back(from.y < to.y ? Segment{from, to} : Segment{to, from});
        from = to;
    }
}

}

Mesh Tessellate(const Outline& outline, RenderHandler& handler, Allowance& allowance, float tolerance) {
    allowance.Spend(int64_t(outline.fills.size() + outline.edges.size()));
    std::vector<std::vector<Segment>> borders(outline.fills.size());
    for (const Edge& edge : outline.edges) {
        for (size_t fill : {edge.left, edge.right}) {
            if (fill == 0 || fill > borders.size() || edge.left == edge.right) continue;
            const size_t before = borders[fill - 1].size();
            Flatten(edge, tolerance, borders[fill - 1]);
            allowance.Spend(int64_t(borders[fill - 1].size() - before));
        }
    }

    Mesh mesh;
    for (size_t i = 0; i < borders.size(); ++i) {
        const Fill& fill = outline.fills[i];
        std::vector<Strip> strips = CutIntoTrapezoids(std::move(borders[i]), allowance);
        if (strips.empty()) continue;
        if (fill.kind == Fill::Plain) mesh.push_back({std::move(strips), fill.color});
        else if (fill.kind == Fill::Pattern) LayPattern(fill, strips, mesh, allowance);
        else LayPattern(PaintGradient(fill, handler, allowance), strips, mesh, allowance);
    }
    return mesh;
}

}
