#include "framework/raster/DrawTriangleStrip.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "framework/display/images/MemoryImage.h"

namespace {

constexpr float cFarthest = 1000000;  // beyond it clipping grows too coarse to stay inside the picture

// Cutting a triangle at four edges gives seven corners; rounding could add a few.
struct Polygon {
    TriVertex vertices[16];
    int count = 0;

    void Add(const TriVertex& vertex) { vertices[count++] = vertex; }
};

using Axis = float TriVertex::*;

template <Axis axis> TriVertex LerpVertexAt(const TriVertex& outside, const TriVertex& inside, float bound) {
    const float part = float((double(bound) - outside.*axis) / (double(inside.*axis) - outside.*axis));
    const auto lerp = [part](float from, float to) { return from + part * (to - from); };
    TriVertex vertex{lerp(outside.x, inside.x), lerp(outside.y, inside.y), lerp(outside.u, inside.u),
                     lerp(outside.v, inside.v), 0};
    vertex.*axis = bound;  // a hair inside it would miss the first row or column
    for (int shift = 0; shift < 32; shift += 8)
        vertex.color |= uint32_t(lerp(float(outside.color >> shift & 255), float(inside.color >> shift & 255)))
                        << shift;
    return vertex;
}

enum Side { KeepAbove, KeepBelow };

template <Axis axis, Side side> void ClipPolygon(Polygon& polygon, float bound) {
    const auto isOutside = [bound](const TriVertex& vertex) {
        return side == KeepAbove ? vertex.*axis < bound : vertex.*axis > bound;
    };
    if (std::none_of(polygon.vertices, polygon.vertices + polygon.count, isOutside)) return;

    const Polygon before = std::exchange(polygon, {});
    for (int i = 0; i < before.count; ++i) {
        const TriVertex &vertex = before.vertices[i], &next = before.vertices[(i + 1) % before.count];
        if (!isOutside(vertex)) polygon.Add(vertex);
        // Always from the outside in, so that neighbours get the same corner.
        if (isOutside(vertex) && !isOutside(next)) polygon.Add(LerpVertexAt<axis>(vertex, next, bound));
        if (!isOutside(vertex) && isOutside(next)) polygon.Add(LerpVertexAt<axis>(next, vertex, bound));
    }
}

void ClipTriangleToRect(Polygon& polygon, const Rect& clip) {
    ClipPolygon<&TriVertex::x, KeepAbove>(polygon, float(clip.x));
    ClipPolygon<&TriVertex::x, KeepBelow>(polygon, float(clip.x + clip.width - 1));
    ClipPolygon<&TriVertex::y, KeepAbove>(polygon, float(clip.y));
    ClipPolygon<&TriVertex::y, KeepBelow>(polygon, float(clip.y + clip.height - 1));
}

// False for NaN, too.
bool IsNear(const TriVertex& vertex) {
    const float values[] = {vertex.x, vertex.y, vertex.u, vertex.v};
    return std::all_of(std::begin(values), std::end(values), [](float value) { return std::abs(value) <= cFarthest; });
}

RasterVertex ToRaster(const TriVertex& vertex, int textureWidth, int textureHeight) {
    const auto fixed = [](float value) { return int32_t(int64_t(value * 65536)); };
    const auto channel = [&](int shift) { return int32_t((vertex.color >> shift & 255) << 16); };
    return {fixed(vertex.x),
            fixed(vertex.y),
            {channel(24), channel(16), channel(8), channel(0), fixed(vertex.u * float(textureWidth)),
             fixed(vertex.v * float(textureHeight))}};
}

}

void DrawTriangleStrip(const Rect& clip, const Color& color, const TriVertex* vertices, int count,
                       Lumo::MemoryImage* texture, void* destination, int pitch, int format, bool linearBlend,
                       bool vertexColors) {
    const Color tint = color.Limited();
    const RasterColor drawColor{uint32_t(tint.alpha), uint32_t(tint.red), uint32_t(tint.green), uint32_t(tint.blue)};
    unsigned features =
        linearBlend * RasterLinearBlend | (tint != Color::White) * RasterDrawColor | vertexColors * RasterVertexColors;
    RasterTexture texels;
    int width = 0, height = 0;
    if (texture) {
        texture->CommitBits();
        features |= RasterTextured;
        if (texture->mHasTrans || texture->mHasAlpha || linearBlend) features |= RasterAlphaBlend;
        width = texture->GetWidth();
        height = texture->GetHeight();
        texels = {nullptr, uint32_t(width), uint32_t(width) * uint32_t(height)};
    }

    for (int i = 0; i + 2 < count; ++i) {
        Polygon polygon;
        for (int corner : {i, i + 1 + i % 2, i + 2 - i % 2}) polygon.Add(vertices[corner]);
        if (!texture)
            for (TriVertex& vertex : polygon.vertices) vertex.u = vertex.v = 0;
        if (!std::all_of(polygon.vertices, polygon.vertices + polygon.count, IsNear)) continue;
        ClipTriangleToRect(polygon, clip);
        if (polygon.count < 3) continue;
        if (texture && !(texels.texels = texture->GetBits())) return;

        RasterVertex corners[std::size(polygon.vertices)];
        for (int k = 0; k < polygon.count; ++k) corners[k] = ToRaster(polygon.vertices[k], width, height);
        for (int k = 2; k < polygon.count; ++k) {
            const RasterVertex triangle[] = {corners[0], corners[k - 1], corners[k]};
            DispatchSpanRoutine(features, format, triangle, destination, pitch, &texels, &drawColor);
        }
    }
}
