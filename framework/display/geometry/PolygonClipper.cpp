#include "framework/display/geometry/PolygonClipper.h"

namespace Lumo {
namespace {

using platform::TLVertex;

template <class IsInside>
VertexList ClipList(const VertexList& list, VertexComponent component, float bound, IsInside isInside) {
    VertexList result;
    if (list.size() < 2) return result;
    result.reserve(list.size() + 2);
    const TLVertex* a = &list.back();
    for (const TLVertex& b : list) {
        const float from = a->*component, to = b.*component;
        // Always interpolated from the inside out, so that neighbouring polygons get the same corner.
        if (isInside(from) && !isInside(to)) result.push_back(InterpolateVertex(*a, b, (bound - from) / (to - from)));
        if (!isInside(from) && isInside(to)) result.push_back(InterpolateVertex(b, *a, (bound - to) / (from - to)));
        if (isInside(to)) result.push_back(b);
        a = &b;
    }
    return result;
}

VertexList ClipToBox(const VertexList& list, VertexComponent x, VertexComponent y, float left, float top, float right,
                     float bottom) {
    return ClipListMax(ClipListMax(ClipListMin(ClipListMin(list, x, left), y, top), x, right), y, bottom);
}

}

TLVertex InterpolateVertex(const TLVertex& a, const TLVertex& b, float fraction) {
    TLVertex result = a;
    for (VertexComponent component : {&TLVertex::x, &TLVertex::y, &TLVertex::tu, &TLVertex::tv})
        result.*component += fraction * (b.*component - a.*component);
    if (a.diffuse == b.diffuse) return result;
    result.diffuse = 0;
    for (int shift : {0, 8, 16, 24}) {
        const int from = a.diffuse >> shift & 255, to = b.diffuse >> shift & 255;
        result.diffuse |= uint32_t(from + int(fraction * float(to - from))) << shift;
    }
    return result;
}

VertexList ClipListMin(const VertexList& list, VertexComponent component, float bound) {
    return ClipList(list, component, bound, [=](float value) { return value >= bound; });
}

VertexList ClipListMax(const VertexList& list, VertexComponent component, float bound) {
    return ClipList(list, component, bound, [=](float value) { return value < bound; });
}

VertexList ClipToRect(const VertexList& list, const Rect& rect) {
    return ClipToBox(list, &TLVertex::x, &TLVertex::y, float(rect.x), float(rect.y), float(rect.x + rect.width),
                     float(rect.y + rect.height));
}

VertexList ClipToUnitTexCoords(const VertexList& list) {
    return ClipToBox(list, &TLVertex::tu, &TLVertex::tv, 0, 0, 1, 1);
}

}
