// Which pixels a triangle covers, and that it never draws outside its clip rectangle.
#include <gtest/gtest.h>

#include <algorithm>
#include <limits>
#include <random>
#include <set>
#include <vector>

#include "framework/display/images/MemoryImage.h"
#include "framework/raster/DrawTriangleStrip.h"

namespace {

constexpr uint32_t cUntouched = 0xFF123456;

// A destination that shows which of its pixels were drawn.
struct Canvas {
    Canvas(int width, int height) : width(width), height(height), pixels(size_t(width) * height, cUntouched) {
        InitSpanRoutineTable();
    }

    void Strip(const Rect& clip, const std::vector<TriVertex>& vertices, const Color& color = Color::White,
               Lumo::MemoryImage* texture = nullptr, bool linearBlend = false) {
        DrawTriangleStrip(clip, color, vertices.data(), int(vertices.size()), texture, pixels.data(), width * 4,
                          XRGB888, linearBlend, true);
    }

    uint32_t At(int x, int y) const { return pixels[size_t(y) * width + x]; }

    // The smallest rectangle around all changed pixels.
    Rect Touched() const {
        Rect all;
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x)
                if (At(x, y) != cUntouched) all = all.IsEmpty() ? Rect(x, y, 1, 1) : all.Union({x, y, 1, 1});
        return all;
    }

    int width, height;
    std::vector<uint32_t> pixels;
};

RasterVertex At(double x, double y) {
    return {int32_t(x * 65536), int32_t(y * 65536), {0xFF0000, 0xFF0000, 0, 0, int32_t(x * 65536), int32_t(y * 65536)}};
}

std::vector<TriVertex> Corners(std::initializer_list<std::pair<float, float>> points, uint32_t color) {
    std::vector<TriVertex> vertices;
    for (const auto& [x, y] : points) vertices.push_back({x, y, x / 8, y / 8, color});
    return vertices;
}

TEST(RasterTriangle, TakesEachTexelToItsPlace) {
    Canvas canvas(6, 6);
    std::vector<uint32_t> texels(64);
    for (uint32_t i = 0; i < 64; ++i) texels[i] = i;
    const RasterTexture texture{texels.data(), 8, 64};
    const RasterColor color;
    const RasterVertex triangle[] = {At(0, 0), At(4, 0), At(0, 4)};
    DispatchSpanRoutine(RasterTextured, XRGB888, triangle, canvas.pixels.data(), 6 * 4, &texture, &color);
    for (int y = 0; y < 6; ++y)
        for (int x = 0; x < 6; ++x)
            EXPECT_EQ(canvas.At(x, y), x + y < 4 ? 0xFF000000u + y * 8 + x : cUntouched) << x << ' ' << y;
}

TEST(RasterTriangle, WithoutPixelsDrawsNothing) {
    const RasterVertex cases[][3] = {
        {At(0, 2.25), At(3, 2.5), At(1, 3)},     // between two rows
        {At(0, 0), At(2, 2), At(4, 4)},          // on one line
        {At(0, 0), At(4, 0), At(2, 0)},          // level
        {At(2.25, 0), At(2.5, 2), At(2.75, 4)},  // between two columns
    };
    for (const auto& triangle : cases) {
        Canvas canvas(6, 6);
        const RasterColor color;
        DispatchSpanRoutine(RasterVertexColors, XRGB888, triangle, canvas.pixels.data(), 6 * 4, nullptr, &color);
        EXPECT_TRUE(canvas.Touched().IsEmpty()) << (&triangle - cases);
    }
}

TEST(RasterTriangle, NearlyLevelEdgeStaysWithinItsColumns) {
    Canvas canvas(700, 300);
    const RasterVertex triangle[] = {{28522266, 15361708, {0xFF0000, 0xFF0000, 0, 0, 0, 0}},
                                     {28522260, 15532102, {0xFF0000, 0xFF0000, 0, 0, 0, 0}},
                                     {2963220, 15531385, {0xFF0000, 0xFF0000, 0, 0, 0, 0}}};
    const RasterColor color;
    DispatchSpanRoutine(RasterVertexColors, XRGB888, triangle, canvas.pixels.data(), 700 * 4, nullptr, &color);
    const Rect touched = canvas.Touched();
    EXPECT_GE(touched.x, 45);
    EXPECT_LE(touched.x + touched.width, 436);
    EXPECT_GT(touched.width, 100);
}

TEST(RasterStrip, DrawsSharedEdgesOnce) {
    Canvas canvas(4, 4);
    canvas.Strip({0, 0, 4, 4}, Corners({{0, 0}, {2, 0}, {0, 2}, {2, 2}}, 0x80FF0000));
    for (int y = 0; y < 2; ++y)
        for (int x = 0; x < 2; ++x) EXPECT_EQ(canvas.At(x, y), canvas.At(0, 0));
    EXPECT_EQ(canvas.Touched(), Rect(0, 0, 2, 2));
}

TEST(RasterStrip, IsCutToTheClipRectangle) {
    Canvas canvas(20, 20);
    canvas.Strip({5, 6, 8, 7}, Corners({{-100, -100}, {200, -100}, {-100, 200}}, 0xFFFFFFFF), Color(128, 128, 128));
    EXPECT_EQ(canvas.Touched(), Rect(5, 6, 7, 6));  // not the last column and row
    for (int y = 6; y < 12; ++y)
        for (int x = 5; x < 12; ++x)
            EXPECT_EQ(canvas.At(x, y), 0xFF7F7F7F) << x << ' ' << y;  // tinted once in every part
}

TEST(RasterStrip, NeverLeavesTheClipRectangle) {
    std::mt19937 random(1);
    const Rect clip(10, 10, 40, 30);
    const auto between = [&](double low, double high) {
        return float(std::uniform_real_distribution(low, high)(random));
    };
    for (int i = 0; i < 20000; ++i) {
        Canvas canvas(60, 50);
        const float range = i % 2 ? 60 : 900000;
        std::vector<TriVertex> strip;
        for (int k = 0; k < 4; ++k) strip.push_back({between(-range, range), between(-range, range), 0, 0, 0xFFFFFFFF});
        if (i % 3 == 0) strip[1].y = strip[0].y + between(-1e-4, 1e-4);  // nearly level
        canvas.Strip(clip, strip);
        const Rect touched = canvas.Touched();
        ASSERT_TRUE(touched.IsEmpty() || clip.Union(touched) == clip) << i;
    }
}

TEST(RasterStrip, SkipsCornersThatAreNowhere) {
    for (float value : {std::numeric_limits<float>::quiet_NaN(), std::numeric_limits<float>::infinity(), -1e7f}) {
        Canvas canvas(10, 10);
        canvas.Strip({0, 0, 10, 10}, Corners({{0, 0}, {value, 0}, {0, 8}}, 0xFFFFFFFF));
        EXPECT_TRUE(canvas.Touched().IsEmpty()) << value;
    }
}

// A texture of one colour, whose pixels may be missing.
struct Texture : Lumo::MemoryImage {
    explicit Texture(uint32_t color) : MemoryImage(nullptr) {
        Create(8, 8);
        std::fill_n(MemoryImage::GetBits(), 64, color);
        BitsChanged();
    }
    uint32_t* GetBits() override { return missing ? nullptr : MemoryImage::GetBits(); }
    bool missing = false;
};

TEST(RasterStrip, LetsTheTextureDecideOnBlending) {
    const auto draw = [](uint32_t texel, bool linearBlend) {
        Canvas canvas(10, 10);
        Texture texture(texel);
        DrawTriangleStrip({0, 0, 10, 10}, Color::White, Corners({{0, 0}, {8, 0}, {0, 8}}, 0).data(), 3, &texture,
                          canvas.pixels.data(), 40, XRGB888, linearBlend, false);
        return canvas.At(2, 2);
    };
    EXPECT_EQ(draw(0xFF0000FF, false), 0xFF0000FFu);
    EXPECT_EQ(draw(0x000000FF, false), cUntouched);
    EXPECT_EQ(draw(0x800000FF, false), 0xFF0819A9u);
    EXPECT_EQ(draw(0xFF0000FF, true), 0xFF0000FBu);
}

TEST(RasterStrip, TextureWithoutPixelsDrawsNothing) {
    Canvas canvas(10, 10);
    Texture texture(0xFFFFFFFF);
    texture.missing = true;
    canvas.Strip({0, 0, 10, 10}, Corners({{0, 0}, {8, 0}, {0, 8}}, 0xFFFFFFFF), Color::White, &texture);
    EXPECT_TRUE(canvas.Touched().IsEmpty());
}

TEST(RasterStrip, TwoVerticesOnlyCommitTheTexture) {
    Canvas canvas(10, 10);
    Texture texture(0x80FFFFFF);
    canvas.Strip({0, 0, 10, 10}, Corners({{0, 0}, {8, 0}}, 0xFFFFFFFF), Color::White, &texture);
    EXPECT_TRUE(canvas.Touched().IsEmpty());
    EXPECT_TRUE(texture.mHasAlpha);
}

// The 16-bit formats only pack what the 32-bit format draws.
TEST(RasterFormats, OpaquePixelsArePackedOnes) {
    InitSpanRoutineTable();
    std::mt19937 random(2);
    const auto upTo = [&](int end) { return int32_t(random() % uint32_t(end)); };
    std::vector<uint32_t> texels(64);
    for (uint32_t& texel : texels) texel = random() | 0xFF000000;
    const RasterTexture texture{texels.data(), 8, 64};
    for (int i = 0; i < 2000; ++i) {
        RasterVertex triangle[3];
        for (RasterVertex& vertex : triangle)
            vertex = {upTo(16 << 16),
                      upTo(16 << 16),
                      {0xFF0000, upTo(256 << 16), upTo(256 << 16), upTo(256 << 16), upTo(8 << 16), upTo(8 << 16)}};
        const RasterColor color{255, uint32_t(upTo(256)), uint32_t(upTo(256)), uint32_t(upTo(256))};
        const unsigned row = RasterTextured + uint32_t(upTo(8));
        std::vector<uint32_t> wide(256);
        std::vector<uint16_t> green6(256), green5(256);
        DispatchSpanRoutine(row, XRGB888, triangle, wide.data(), 64, &texture, &color);
        DispatchSpanRoutine(row, RGB565, triangle, green6.data(), 32, &texture, &color);
        DispatchSpanRoutine(row, RGB555, triangle, green5.data(), 32, &texture, &color);
        for (int k = 0; k < 256; ++k) {
            const uint32_t red = wide[k] >> 19 & 31, green = wide[k] >> 10 & 63, blue = wide[k] >> 3 & 31;
            ASSERT_EQ(green6[k], red << 11 | green << 5 | blue) << "row " << row;
            ASSERT_EQ(green5[k], red << 10 | green >> 1 << 5 | blue) << "row " << row;
        }
    }
}

}
