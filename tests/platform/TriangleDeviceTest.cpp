#include "platform/display/TriangleDevice.h"

#include <gtest/gtest.h>
#include <cmath>
#include <limits>

#include "platform/display/DisplayDevice.h"
#include "platform/display/MemorySurface.h"
#include "platform/system/ResultCodes.h"

using namespace platform;

namespace {

constexpr int cSize = 40;
using Corners = std::vector<TLVertex>;

class TriangleDeviceTest : public testing::Test {
protected:
    TriangleDeviceTest() { Open(PixelFormat()); }

    void Open(const PixelFormat& format) {
        target = std::make_shared<MemorySurface>(cSize, cSize, format);
        ASSERT_EQ(CreateTriangleDevice(target, device), 0);
    }
    void Blend(BlendFactor source, BlendFactor destination) {
        device->SetSourceBlend(source);
        device->SetDestinationBlend(destination);
    }
    template <class Texel>
    void BindTexture(int width, int height, const std::vector<Texel>& texels, const PixelFormat& format = cFormat8888) {
        auto texture = std::make_shared<MemorySurface>(width, height, format);
        LockedPixels locked;
        texture->Lock(locked);
        std::copy(texels.begin(), texels.end(), reinterpret_cast<Texel*>(locked.pixels));
        device->SetTexture(texture);
    }
    void Draw(Primitive primitive, const Corners& corners) {
        EXPECT_EQ(device->DrawPrimitive(primitive, corners.data(), int(corners.size())), 0);
    }
    // The whole texture, its left upper corner at (x, y).
    void DrawTexture(float x, float y, float width, float height, uint32_t color = 0xFFFFFFFF) {
        const float left = x - 0.5f, top = y - 0.5f;
        Draw(Primitive::TriangleFan, {{left, top, 0, 1, color, 0, 0, 0},
                                      {left, top + height, 0, 1, color, 0, 0, 1},
                                      {left + width, top + height, 0, 1, color, 0, 1, 1},
                                      {left + width, top, 0, 1, color, 0, 1, 0}});
    }
    uint32_t At(int x, int y) {
        LockedPixels locked;
        target->Lock(locked);
        const uint8_t* row = locked.pixels + y * locked.pitch;
        return locked.format.bits == 16 ? reinterpret_cast<const uint16_t*>(row)[x]
                                        : reinterpret_cast<const uint32_t*>(row)[x] & 0xFFFFFF;
    }
    std::vector<uint32_t> Row(int x, int y, int count) {
        std::vector<uint32_t> pixels;
        for (int i = 0; i < count; ++i) pixels.push_back(At(x + i, y));
        return pixels;
    }

    std::shared_ptr<MemorySurface> target;
    std::unique_ptr<TriangleDevice> device;
};

TLVertex Corner(double x, double y, uint32_t color) { return {float(x), float(y), 0, 1, color, 0, 0, 0}; }

// Every pixel inside a turned net of triangles belongs to exactly one of them.
TEST_F(TriangleDeviceTest, NeighboursShareNoPixelAndLeaveNoGap) {
    for (double angle : {0.0, 0.3, 0.7854, 1.5708, 2.9}) {
        device->Clear(0);
        Blend(BlendFactor::One, BlendFactor::One);
        const auto node = [=](int column, int row) {
            const double x = column * 8 - 40 + 0.5 * (row % 2), y = row * 8 - 40;
            return Corner(20 + x * std::cos(angle) - y * std::sin(angle),
                          20 + x * std::sin(angle) + y * std::cos(angle), 0xFF010101);
        };
        for (int row = 0; row < 10; ++row)
            for (int column = 0; column < 10; ++column) {
                Draw(Primitive::TriangleStrip, {node(column, row), node(column + 1, row), node(column, row + 1)});
                Draw(Primitive::TriangleList,
                     {node(column + 1, row + 1), node(column + 1, row), node(column, row + 1)});
            }
        for (int i = 0; i < cSize * cSize; ++i)
            ASSERT_EQ(At(i % cSize, i / cSize), 0x010101u) << i % cSize << ", " << i / cSize << ", " << angle;
    }
}

TEST_F(TriangleDeviceTest, TakesLeftAndTopEdges) {
    const auto square = [](double x, double y, double size) {
        return Corners{Corner(x, y, ~0u), Corner(x, y + size, ~0u), Corner(x + size, y + size, ~0u),
                       Corner(x + size, y, ~0u)};
    };
    Draw(Primitive::TriangleFan, square(3, 3, 2));
    EXPECT_EQ(Row(2, 3, 4), (std::vector<uint32_t>{0, 0xFFFFFF, 0xFFFFFF, 0}));
    EXPECT_EQ(At(3, 2), 0u);
    EXPECT_EQ(At(4, 4), 0xFFFFFFu);
    EXPECT_EQ(At(4, 5), 0u);
    Draw(Primitive::TriangleFan, square(10.1, 10.1, 0.8));
    EXPECT_EQ(At(10, 10), 0u);
    EXPECT_EQ(At(11, 11), 0u);
}

TEST_F(TriangleDeviceTest, BlendsByItsFactors) {
    const struct {
        BlendFactor source, destination;
        uint32_t ground, color, expected;
    } cases[] = {
        {BlendFactor::SourceAlpha, BlendFactor::InverseSourceAlpha, 0x0000FF, 0xFF102030, 0x102030},
        {BlendFactor::SourceAlpha, BlendFactor::InverseSourceAlpha, 0x123456, 0x00FFFFFF, 0x123456},
        {BlendFactor::SourceAlpha, BlendFactor::InverseSourceAlpha, 0x0000FF, 0x80FF0000, 0x80007F},
        {BlendFactor::SourceAlpha, BlendFactor::One, 0x404040, 0x80808080, 0x808080},
        {BlendFactor::One, BlendFactor::One, 0x40F040, 0x00404040, 0x80FF80},
        {BlendFactor::One, BlendFactor::InverseSourceAlpha, 0x808080, 0x80F00010, 0xFF4050},
    };
    for (const auto& one : cases) {
        device->Clear(one.ground);
        Blend(one.source, one.destination);
        Draw(Primitive::TriangleList, {Corner(0, 0, one.color), Corner(30, 0, one.color), Corner(0, 30, one.color)});
        EXPECT_EQ(At(5, 5), one.expected) << std::hex << one.color << " on " << one.ground;
    }
}

TEST_F(TriangleDeviceTest, SamplesTexels) {
    constexpr uint32_t a = 0xFF000000, b = 0xFF6496C8, c = 0xFFC8C8C8, d = 0xFFFF0000;
    BindTexture<uint32_t>(2, 2, {a, b, c, d});
    DrawTexture(0, 0, 2, 2);
    EXPECT_EQ(Row(0, 0, 3), (std::vector<uint32_t>{0, 0x6496C8, 0}));
    EXPECT_EQ(Row(0, 1, 3), (std::vector<uint32_t>{0xC8C8C8, 0xFF0000, 0}));
    DrawTexture(4, 0, 4, 4);
    EXPECT_EQ(Row(4, 1, 4), (std::vector<uint32_t>{0, 0, 0x6496C8, 0x6496C8}));
    DrawTexture(2, 10, -2, 2);  // mirrored
    EXPECT_EQ(Row(0, 10, 2), (std::vector<uint32_t>{0x6496C8, 0}));

    device->SetFilter(Filter::Linear);
    DrawTexture(10, 0, 2, 2);
    EXPECT_EQ(Row(10, 1, 2), (std::vector<uint32_t>{0xC8C8C8, 0xFF0000})) << "at whole places nothing is mixed";
    DrawTexture(14, 0, 4, 2);
    EXPECT_EQ(Row(14, 0, 4), (std::vector<uint32_t>{0, 0x192632, 0x4B7196, 0x6496C8})) << "edge texels go on outside";
    DrawTexture(20.5, 0, 2, 2);
    EXPECT_EQ(Row(20, 0, 3), (std::vector<uint32_t>{0, 0x324B64, 0})) << "half of each neighbour";
    // Places outside the texture show its edge.
    Draw(Primitive::TriangleList,
         {{-0.5, 19.5, 0, 1, ~0u, 0, 1, 0}, {39.5, 19.5, 0, 1, ~0u, 0, 21, 0}, {-0.5, 39.5, 0, 1, ~0u, 0, 1, 0}});
    EXPECT_EQ(Row(0, 20, 3), std::vector<uint32_t>(3, 0x6496C8));
}

TEST_F(TriangleDeviceTest, MixesColoursAlongTheTriangle) {
    BindTexture<uint32_t>(1, 1, {0xFFFFFF80});
    DrawTexture(0, 0, 1, 1, 0xFF80FF80);
    EXPECT_EQ(At(0, 0), 0x80FF40u);
    device->SetTexture(nullptr);
    Draw(Primitive::TriangleList, {Corner(0, 0, 0xFF000000), Corner(32, 0, 0xFFFF00FF), Corner(0, 32, 0xFF000000)});
    EXPECT_EQ(At(0, 0), 0u);
    EXPECT_NEAR(int(At(16, 0) >> 16), 0x7F, 1);
    EXPECT_NEAR(int(At(16, 0) & 255), 0x7F, 1);
    EXPECT_EQ(At(3, 9) >> 8 & 255, 0u);
}

TEST_F(TriangleDeviceTest, ReadsEveryTextureFormatAndDrawsOntoEveryScreen) {
    const uint32_t palette[256] = {0, 0x80FF0000};
    for (const PixelFormat& screen : {PixelFormat(), cFormat565, cFormat555, PixelFormat{32, 0xFF, 0xFF00, 0xFF0000}}) {
        Open(screen);
        device->Clear(0xFFFFFFFF);
        BindTexture<uint16_t>(1, 1, {0xF00F}, cFormat4444);
        DrawTexture(0, 0, 1, 1);
        EXPECT_EQ(At(0, 0), screen.blue);
        BindTexture<uint16_t>(1, 1, {0x07E0}, cFormat565);
        DrawTexture(1, 0, 1, 1);
        EXPECT_EQ(At(1, 0), screen.green);
        EXPECT_EQ(At(2, 0), screen.red | screen.green | screen.blue);
    }
    Open({});
    auto texture = std::make_shared<MemorySurface>(1, 1, cFormatPalette);
    LockedPixels locked;
    texture->Lock(locked);
    *locked.pixels = 1;
    device->SetTexture(texture);
    const TLVertex corners[3] = {};
    EXPECT_EQ(device->DrawPrimitive(Primitive::TriangleList, corners, 3), DDERR_NOPALETTEATTACHED);
    texture->SetPalette(palette);
    DrawTexture(0, 0, 1, 1);
    EXPECT_EQ(At(0, 0), 0x800000u);
}

TEST_F(TriangleDeviceTest, DrawsLinesWithoutTheirLastPixel) {
    Draw(Primitive::LineStrip, {Corner(1, 1, ~0u), Corner(4, 1, ~0u), Corner(4, 3, ~0u), Corner(4.5, 3.5, ~0u)});
    EXPECT_EQ(Row(0, 1, 6), (std::vector<uint32_t>{0, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0}));
    EXPECT_EQ(At(4, 2), 0xFFFFFFu);
    EXPECT_EQ(At(4, 3), 0xFFFFFFu);
    Draw(Primitive::LineStrip, {Corner(9, 9, ~0u), Corner(6, 9, ~0u)});
    EXPECT_EQ(Row(5, 9, 6), (std::vector<uint32_t>{0, 0, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0}));

    device->SetFill(Fill::Wireframe);
    Draw(Primitive::TriangleList, {Corner(10, 20, ~0u), Corner(30, 20, ~0u), Corner(10, 39, ~0u)});
    EXPECT_EQ(At(15, 20), 0xFFFFFFu);
    EXPECT_EQ(At(10, 30), 0xFFFFFFu);
    EXPECT_EQ(At(13, 25), 0u);
}

TEST_F(TriangleDeviceTest, SurvivesAbsurdPlaces) {
    constexpr float infinite = std::numeric_limits<float>::infinity(),
                    nothing = std::numeric_limits<float>::quiet_NaN();
    BindTexture<uint32_t>(4, 1, {~0u, ~0u, ~0u, ~0u});
    for (Filter filter : {Filter::Point, Filter::Linear}) {
        device->SetFilter(filter);
        for (float bad : {infinite, -infinite, nothing, 1e30f, -1e30f, 1e9f, -5e6f, 70000.f})
            for (int place = 0; place < 12; ++place) {
                Corners corners{
                    {-5, -5, 0, 1, ~0u, 0, 0, 0}, {50, 3, 0, 1, 0x80FFFFFF, 0, 1, 0}, {3, 50, 0, 1, ~0u, 0, 0, 1}};
                TLVertex& corner = corners[size_t(place / 4)];
                (place % 4 == 0 ? corner.x : place % 4 == 1 ? corner.y : place % 4 == 2 ? corner.tu : corner.tv) = bad;
                Draw(Primitive::TriangleList, corners);
                Draw(Primitive::LineStrip, corners);
            }
    }
    // A corner far away doesn't move the others.
    device->Clear(0);
    device->SetTexture(nullptr);
    Draw(Primitive::TriangleList, {Corner(0, 0, ~0u), Corner(4e6, 0, ~0u), Corner(0, 4e6, ~0u)});
    EXPECT_EQ(At(39, 39), 0xFFFFFFu);
}

TEST_F(TriangleDeviceTest, StaysInsideItsViewport) {
    EXPECT_TRUE(Failed(device->SetViewport({0, 0, cSize + 1, 2})));
    EXPECT_EQ(device->SetViewport({2, 3, 4, 5}), 0);
    device->Clear(0xFF0000FF);
    EXPECT_EQ(Row(1, 3, 6), (std::vector<uint32_t>{0, 255, 255, 255, 255, 0}));
    Draw(Primitive::TriangleList, {Corner(-9, -9, ~0u), Corner(90, -9, ~0u), Corner(-9, 90, ~0u)});
    Draw(Primitive::LineStrip, {Corner(0, 0, ~0u), Corner(30, 30, ~0u)});
    EXPECT_EQ(Row(1, 7, 6), (std::vector<uint32_t>{0, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0}));
    EXPECT_EQ(At(3, 2), 0u);
    EXPECT_EQ(At(3, 8), 0u);
}

}
