#include "framework/display/geometry/PolygonClipper.h"

#include <gtest/gtest.h>
#include <algorithm>
#include <array>

using namespace Lumo;
using platform::TLVertex;

namespace {

VertexList Square(float left, float top, float right, float bottom) {
    return {{left, top, 0, 1, ~0u, 0, 0, 0},
            {left, bottom, 0, 1, ~0u, 0, 0, 1},
            {right, bottom, 0, 1, ~0u, 0, 1, 1},
            {right, top, 0, 1, ~0u, 0, 1, 0}};
}

std::vector<std::array<float, 4>> Places(const VertexList& list) {
    std::vector<std::array<float, 4>> places;
    for (const TLVertex& corner : list) places.push_back({corner.x, corner.y, corner.tu, corner.tv});
    return places;
}

TEST(PolygonClipper, CutsAtTheRectangle) {
    const struct {
        VertexList polygon;
        std::vector<std::array<float, 4>> expected;
    } cases[] = {
        {Square(2, 2, 8, 8), Places(Square(2, 2, 8, 8))},
        {Square(-4, 0, 4, 8), {{0, 0, 0.5, 0}, {0, 8, 0.5, 1}, {4, 8, 1, 1}, {4, 0, 1, 0}}},
        {Square(5, 0, 15, 8), {{5, 0, 0, 0}, {5, 8, 0, 1}, {10, 8, 0.5, 1}, {10, 0, 0.5, 0}}},
        {Square(0, 0, 10, 10), Places(Square(0, 0, 10, 10))},  // on the bound: the same places again
        {Square(-9, 0, -1, 8), {}},
        {{{1, 1}}, {}},
    };
    for (const auto& one : cases) {
        auto found = Places(ClipToRect(one.polygon, Rect(0, 0, 10, 10)));
        auto expected = one.expected;  // any corner may come first
        std::sort(found.begin(), found.end());
        std::sort(expected.begin(), expected.end());
        EXPECT_EQ(found, expected);
    }
}

TEST(PolygonClipper, MixesTheColoursOfACut) {
    const VertexList triangle{{0, 0, 0, 1, 0xFFFF0000}, {0, 10, 0, 1, 0xFFFF0000}, {10, 0, 0, 1, 0xFF0000FF}};
    const VertexList cut = ClipListMax(triangle, &TLVertex::x, 5);
    EXPECT_EQ(std::count_if(cut.begin(), cut.end(), [](auto& corner) { return corner.x == 5; }), 2);
    for (const TLVertex& corner : cut)
        EXPECT_TRUE(corner.x == 0 || corner.diffuse == 0xFF80007F || corner.diffuse == 0xFF7F0080 ||
                    corner.diffuse == 0xFF7F007F)
            << std::hex << corner.diffuse;
}

TEST(PolygonClipper, CutsPlacesInTheTexture) {
    VertexList triangle{{0, 0, 0, 1, ~0u, 0, -1, 0}, {0, 10, 0, 1, ~0u, 0, -1, 2}, {20, 0, 0, 1, ~0u, 0, 3, 0}};
    triangle = ClipToUnitTexCoords(triangle);
    ASSERT_GE(triangle.size(), 4u);
    for (const TLVertex& corner : triangle) {
        EXPECT_FLOAT_EQ(corner.x, (corner.tu + 1) * 5);
        EXPECT_FLOAT_EQ(corner.y, corner.tv * 5);
        EXPECT_TRUE(corner.tu >= 0 && corner.tu <= 1 && corner.tv >= 0 && corner.tv <= 1);
    }
}

}
