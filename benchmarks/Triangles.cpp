#include <cmath>
#include <random>

#include "benchmarks/Measure.h"
#include "benchmarks/Pictures.h"
#include "framework/raster/DrawTriangleStrip.h"

using namespace benchmark;

namespace {
constexpr float cAngle = 0.3f;

void MeasureTurnedPicture() {
    InitSpanRoutineTable();
    Pixels picture = SoftPicture(cWidth, cHeight), target(picture.size(), cGround), otherTarget = target;
    const auto image = ImageOf(picture, cWidth, cHeight);
    const float sine = std::sin(cAngle), cosine = std::cos(cAngle);
    std::vector<TriVertex> corners;
    for (float v : {0.f, 1.f})
        for (float u : {0.f, 1.f}) {
            const float x = (u - 0.5f) * cWidth, y = (v - 0.5f) * cHeight;
            corners.push_back({x * cosine - y * sine + cWidth / 2, x * sine + y * cosine + cHeight / 2, u, v, 0});
        }

    SoftwareRenderer renderer(otherTarget, picture, cWidth, cHeight);
    Pixels premultiplied = Premultiplied(picture);
    const auto source = PixmanImageOf(premultiplied, cWidth, cHeight, PIXMAN_a8r8g8b8);
    const auto destination = PixmanImageOf(otherTarget, cWidth, cHeight, PIXMAN_x8r8g8b8);
    SetTurn(source.get(), cAngle);
    Measure("turned-filtered-picture")
        .Ours([&] {
            DrawTriangleStrip({0, 0, cWidth, cHeight}, Color::White, corners.data(), 4, image.get(), target.data(),
                              cWidth * 4, XRGB888, true, false);
        })
        .Peer([&] { renderer.DrawTurned(cAngle); })
        .Peer([&] {
            pixman_image_composite32(PIXMAN_OP_OVER, source.get(), nullptr, destination.get(), 0, 0, 0, 0, 0, 0, cWidth,
                                     cHeight);
        })
        .Print();
}

void MeasureSmallTriangles() {
    InitSpanRoutineTable();
    constexpr int count = 10000, size = 64;
    Pixels picture = SoftPicture(size, size), target(size_t(cWidth) * cHeight, cGround), otherTarget = target;
    const auto image = ImageOf(picture, size, size);
    std::mt19937 random(1);
    const auto upTo = [&](int end) { return float(random() % uint32_t(end)); };
    std::vector<TriVertex> triangles;
    std::vector<SDL_Vertex> vertices;
    for (int i = 0; i < count; ++i) {
        const float left = upTo(cWidth - 20), top = upTo(cHeight - 20);
        for (int corner = 0; corner < 3; ++corner) {
            const TriVertex vertex{left + upTo(20), top + upTo(20), upTo(size) / size, upTo(size) / size, 0xFFFFFFFF};
            triangles.push_back(vertex);
            vertices.push_back({{vertex.x, vertex.y}, {255, 255, 255, 255}, {vertex.u, vertex.v}});
        }
    }

    SoftwareRenderer renderer(otherTarget, picture, size, size);
    Measure("10000-small-triangles")
        .Ours([&] {
            for (int i = 0; i < count; ++i)
                DrawTriangleStrip({0, 0, cWidth, cHeight}, Color::White, &triangles[size_t(i) * 3], 3, image.get(),
                                  target.data(), cWidth * 4, XRGB888, false, false);
        })
        .Peer([&] { renderer.DrawTriangles(vertices); })
        .Print();
}

const Benchmark cTurnedPicture("turned", MeasureTurnedPicture);
const Benchmark cSmallTriangles("triangles", MeasureSmallTriangles);
}
