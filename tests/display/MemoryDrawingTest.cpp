#include <gtest/gtest.h>

#include <cmath>
#include <functional>
#include <vector>

#include "framework/display/images/MemoryImage.h"
#include "framework/display/pixels/TransformedBlits.h"
#include "framework/raster/SpanRoutine.h"

using namespace Lumo;

namespace {
const Color White = Color::White;

struct Picture : MemoryImage {
    Picture(int width, int height, uint32_t color) { Set(std::vector<uint32_t>(width * height, color), width); }
    Picture(const std::vector<uint32_t>& pixels, int width) { Set(pixels, width); }
    void Set(const std::vector<uint32_t>& pixels, int width) {
        SetBits(pixels.data(), width, int(pixels.size()) / width);
    }
    uint32_t At(int x, int y) { return GetBits()[y * mWidth + x]; }
    Rect Whole() const { return {0, 0, mWidth, mHeight}; }

    // Where something other than the background lies.
    std::vector<std::string> Touched(uint32_t background) {
        std::vector<std::string> rows(mHeight);
        for (int i = 0; i < mWidth * mHeight; ++i) rows[i / mWidth] += GetBits()[i] == background ? '.' : '#';
        return rows;
    }
};

using Rows = std::vector<std::string>;

// Draws the same texel over the same pixel in rows of several lengths, plain and from a palette: wide loops have ends.
uint32_t DrawEverywhere(uint32_t under, uint32_t texel, const std::function<void(Picture&, Picture&)>& draw) {
    uint32_t result = 0;
    for (const int width : {1, 7, 67})
        for (const bool palette : {false, true}) {
            Picture target(width, 3, under), source(width, 3, texel);
            if (palette) source.Palletize();
            draw(target, source);
            result = target.At(0, 0);
            for (int i = 0; i < width * 3; ++i) EXPECT_EQ(target.GetBits()[i], result);
        }
    return result;
}
}

TEST(MemoryDrawing, FillsRectangles) {
    struct {
        uint32_t under;
        Color color;
        uint32_t result;
    } cases[] = {
        {0x12345678, Color(1, 2, 3), 0xFF010203},
        {0x00000000, Color(200, 100, 50, 128), 0x80C76331},  // a share of 255 of 256
        {0xFF000000, Color(255, 255, 255, 128), 0xFF7F7F7F},
        {0x00123456, Color(9, 9, 9, 0), 0x00123456},
        {0xFF000000, Color(400, -5, 255), 0xFFFF00FF},
    };
    for (const auto& test : cases)
        for (const int mode : {DrawNormal, DrawAdditive}) {
            Picture picture(40, 3, test.under);
            picture.FillRect(Rect(1, 1, 38, 1), test.color, mode);
            for (int x = 0; x < 40; ++x) EXPECT_EQ(picture.At(x, 1), x % 39 ? test.result : test.under);
            EXPECT_EQ(picture.At(5, 0), test.under);
            EXPECT_EQ(picture.At(5, 2), test.under);
        }
    Picture picture(4, 4, 0xFFFFFFFF);
    picture.ClearRect(Rect(2, 2, 100, 100));
    EXPECT_EQ(picture.Touched(0xFFFFFFFF), (Rows{"....", "....", "..##", "..##"}));
}

TEST(MemoryDrawing, BlendsEveryWay) {
    struct {
        const char* what;
        uint32_t under, texel;
        Color color;
        int mode;
        uint32_t result;
    } cases[] = {
        // Onto an opaque picture opaque texels are copied as they are.
        {"opaque onto opaque", 0xFF000000, 0xFFFFFFFF, White, 0, 0xFFFFFFFF},
        {"clear onto opaque", 0xFF112233, 0x00FFFFFF, White, 0, 0xFF112233},
        {"soft onto opaque", 0xFF000000, 0x80FFFFFF, White, 0, 0xFF7F7F7F},
        // Elsewhere blue is rounded twice.
        {"opaque onto soft", 0x80000000, 0xFFFFFFFF, White, 0, 0xFFFEFEFE},
        {"opaque onto soft white", 0x80FFFFFF, 0xFFFFFFFF, White, 0, 0xFFFFFFFE},
        {"soft onto clear", 0x00000000, 0x80FF8000, White, 0, 0x80FE7F00},
        {"soft onto soft", 0x80204060, 0x80FF8040, White, 0, 0xBFB46A4A},
        {"clear onto clear", 0x00123456, 0x00FFFFFF, White, 0, 0x00123456},
        {"grey", 0xFF000000, 0xFFFFFFFF, Color(128, 128, 128), 0, 0xFF7E7F7E},
        {"half there", 0xFF000000, 0xFFFFFFFF, Color(255, 255, 255, 128), 0, 0xFF7F7F7F},
        {"tinted", 0xFF000000, 0xFFFFFFFF, Color(255, 128, 0), 0, 0xFFFD7F00},
        {"tinted away", 0xFF445566, 0x01FFFFFF, Color(255, 128, 0, 100), 0, 0xFF445566},
        {"light", 0x40102030, 0xFFF01010, White, 1, 0x40FF3040},
        {"soft light", 0x40102030, 0x80201010, White, 1, 0x40202838},
        {"clear light", 0x40102030, 0x00201010, White, 1, 0x40303040},
        {"tinted light", 0xFF000000, 0xFF808080, Color(255, 128, 0, 128), 1, 0xFF402000},
        {"soft tinted light", 0xFF000000, 0x80FFFFFF, Color(255, 128, 64), 1, 0xFF7F3F1F},
        {"no such mode", 0xFF000000, 0xFFFFFFFF, White, 2, 0xFF000000},
    };
    for (const auto& test : cases) {
        const uint32_t result = DrawEverywhere(test.under, test.texel, [&](Picture& target, Picture& source) {
            target.Blt(&source, 0, 0, source.Whole(), test.color, test.mode);
        });
        EXPECT_EQ(result, test.result) << test.what << std::hex << " " << result;
    }
}

TEST(MemoryDrawing, CopiesTheRightTexels) {
    std::vector<uint32_t> texels(100 * 4);
    for (size_t i = 0; i < texels.size(); ++i)
        texels[i] = i % 100 < 40 ? 0 : i % 100 < 43 ? 0x01000000 : 0xFF000000 | uint32_t(i);
    Picture source(texels, 100), target(100, 4, 0xFFABCDEF);
    target.Blt(&source, 1, 2, Rect(30, 1, 60, 2), White, DrawNormal);
    for (int x = 0; x < 100; ++x) {
        EXPECT_EQ(target.At(x, 1), 0xFFABCDEF);
        if (x >= 11 && x < 14) continue;  // the soft texels
        EXPECT_EQ(target.At(x, 3), x >= 14 && x <= 60 ? source.At(x + 29, 2) : 0xFFABCDEF) << x;
    }
    // Texels outside the picture, and pixels outside the target, do not exist.
    Picture small(2, 2, 0xFF000001);
    target.Blt(&small, 98, -1, Rect(-1, -1, 9, 9), White, DrawNormal);
    EXPECT_EQ(target.Touched(0xFFABCDEF)[0].substr(97), "..#");
}

// Long runs of clear or of opaque texels have faster loops of their own.
TEST(MemoryDrawing, DrawsRowsLikeSinglePixels) {
    std::vector<uint32_t> texels;
    for (const int run : {20, 1, 3, 17, 40, 5, 33, 300, 16, 2, 63})
        for (int i = 0; i < run; ++i)
            texels.push_back(uint32_t(run % 3 * 255 / 2) << 24 | uint32_t(texels.size() * 7919));
    for (const Color& color : {White, Color(90, 90, 90), Color(255, 120, 30, 200)})
        for (const int mode : {DrawNormal, DrawAdditive}) {
            Picture source(texels, int(texels.size())), whole(int(texels.size()), 1, 0xFF305070), single(whole);
            whole.Blt(&source, 0, 0, source.Whole(), color, mode);
            for (int x = 0; x < source.mWidth; ++x) {
                single.Blt(&source, x, 0, Rect(x, 0, 1, 1), color, mode);
                ASSERT_EQ(whole.At(x, 0), single.At(x, 0)) << x << " in mode " << mode;
            }
        }
}

TEST(MemoryDrawing, DrawsLines) {
    struct {
        double x1, y1, x2, y2;
        Rows rows;
    } cases[] = {
        {0, 0, 3, 3, {"#...", ".#..", "..#.", "...#"}}, {3, 0, 0, 3, {"...#", "..#.", ".#..", "#..."}},
        {3, 1, 0, 1, {"....", "####", "....", "...."}}, {2, 3, 2, 1, {"....", "..#.", "..#.", "..#."}},
        {0, 0, 3, 1, {"##..", "..##", "....", "...."}}, {1, 3, 0, 0, {"#...", "#...", ".#..", ".#.."}},
    };
    for (const auto& test : cases) {
        Picture picture(4, 4, 0);
        picture.DrawLine(test.x1, test.y1, test.x2, test.y2, White, DrawNormal);
        EXPECT_EQ(picture.Touched(0), test.rows);
    }
    struct {
        Color color;
        int mode;
        uint32_t result;
    } colors[] = {
        {White, DrawNormal, 0xFFFEFEFE},
        {Color(255, 0, 0, 128), DrawNormal, 0xFF871008},
        {Color(255, 100, 0, 128), DrawAdditive, 0xFF905210},
    };
    for (const auto& test : colors) {
        Picture picture(4, 4, 0x10102010);
        picture.DrawLine(0, 0, 3, 3, test.color, test.mode);
        EXPECT_EQ(picture.At(1, 1), test.result) << std::hex << picture.At(1, 1);
    }
}

TEST(MemoryDrawing, DrawsSoftLinesInsideThePicture) {
    Picture picture(9, 4, 0xFF000000);
    picture.DrawLineAA(0, 0, 8, 3, White, DrawAdditive);
    EXPECT_EQ(picture.Touched(0xFF000000), Rows(4, "........."));
    picture.DrawLineAA(0, 0, 8, 3, White, DrawNormal);
    for (int x = 0; x < 8; ++x) {
        int light = 0;  // a column shares one pixel's light
        for (int y = 0; y < 4; ++y) light += picture.At(x, y) & 255;
        EXPECT_NEAR(light, 254, 3) << x;
    }
    // Odd ends neither crash nor draw outside the picture, and a clear colour draws nothing.
    for (double x = -1; x < 10; x += 0.3)
        for (double y = -1; y < 5; y += 0.7) {
            Picture clear(9, 4, 0);
            clear.DrawLineAA(x, y, 8.9 - x, 3.9, Color(255, 255, 255, 0), DrawNormal);
            EXPECT_EQ(clear.Touched(0), Rows(4, "........."));
            picture.DrawLineAA(x, y, 8.9 - x, 3.9, White, DrawNormal);
            picture.DrawLine(x, y, 8.9 - x, 3.9, White, DrawNormal);
        }
}

TEST(MemoryDrawing, FillsCoveredSpans) {
    Picture picture(4, 2, 0);
    const uint8_t coverage[] = {0, 127, 255, 9};
    const Span span{1, 1, 3};
    picture.FillScanLinesWithCoverage(&span, 1, Color(255, 255, 255, 200), DrawNormal, coverage, 1, 1, 4, 1);
    EXPECT_EQ(picture.At(1, 1), 0u);
    EXPECT_EQ(picture.At(2, 1) >> 24, 100u);
    EXPECT_EQ(picture.At(3, 1) >> 24, 200u);
    EXPECT_EQ(picture.At(0, 1), 0u);
}

TEST(MemoryDrawing, StretchesToTheNearestTexel) {
    std::vector<uint32_t> two{0xFF000001, 0xFF000002};
    Picture source(two, 2), target(5, 1, 0);
    target.StretchBlt(&source, target.Whole(), source.Whole(), target.Whole(), White, DrawNormal, true);
    // A share of 255 in 256 takes one level away.
    using Pixels = std::vector<uint32_t>;
    const auto columns = [&] { return Pixels(target.GetBits(), target.GetBits() + 5); };
    EXPECT_EQ(columns(), (Pixels{0xFF000000, 0xFF000000, 0xFF000000, 0xFF000001, 0xFF000001}));
    target.StretchBltMirror(&source, target.Whole(), source.Whole(), target.Whole(), White, DrawNormal, true);
    EXPECT_EQ(columns(), (Pixels{0xFF000001, 0xFF000001, 0xFF000000, 0xFF000000, 0xFF000000}));
    target.BltMirror(&source, 1, 0, source.Whole(), White, DrawNormal);
    EXPECT_EQ(columns(), (Pixels{0xFF000001, 0xFF000001, 0xFF000000, 0xFF000000, 0xFF000000}));

    struct {
        Color color;
        int mode;
        uint32_t texel, result;
    } cases[] = {
        {White, DrawNormal, 0xFFFFFFFF, 0xFFFEFEFE},
        {White, DrawAdditive, 0x80FFFFFF, 0xFF8F9F8F},
        {Color(255, 128, 0), DrawNormal, 0xFFFFFFFF, 0xFFFC7E00},
        {Color(255, 128, 0, 128), DrawAdditive, 0xFFFFFFFF, 0xFF8E5F10},
        {Color(255, 128, 0, 0), DrawNormal, 0xFFFFFFFF, 0xFF102010},
    };
    for (const auto& test : cases) {
        const uint32_t result = DrawEverywhere(0xFF102010, test.texel, [&](Picture& on, Picture& from) {
            on.StretchBlt(&from, on.Whole(), from.Whole(), on.Whole(), test.color, test.mode, true);
        });
        EXPECT_EQ(result, test.result) << std::hex << result;
    }
}

TEST(MemoryDrawing, StretchesSmoothly) {
    std::vector<uint32_t> ramp(64);
    for (int i = 0; i < 64; ++i) ramp[i] = 0xFF000000 | uint32_t(i % 8 * 36) << 16 | uint32_t(i / 8 * 36);
    Picture source(ramp, 8);
    struct {
        int width, height;
    } sizes[] = {{8, 8}, {4, 4}, {15, 15}, {36, 3}, {1, 1}};
    for (const auto& size : sizes) {
        Picture target(size.width, size.height, 0xFF000000);
        target.StretchBlt(&source, target.Whole(), source.Whole(), target.Whole(), Color(1, 2, 3, 4), DrawAdditive,
                          false);
        const uint32_t first = target.At(0, 0), last = target.At(size.width - 1, size.height - 1);
        for (int x = 1; x < size.width; ++x) EXPECT_GE(target.At(x, 0) >> 16, target.At(x - 1, 0) >> 16);
        if (size.width >= 8) {
            EXPECT_EQ(first & 0xFF0000, 0u);
            EXPECT_NEAR(last >> 16 & 255, 252, 2);
        }
        if (size.width == 1) {
            EXPECT_NEAR(last & 255, 126, 3);
        }
    }
}

TEST(MemoryDrawing, StretchesOddRectangles) {
    Picture source(5, 5, 0xFFFFFFFF);
    for (const bool fast : {true, false}) {
        Picture target(9, 9, 0xFF000000);
        target.StretchBlt(&source, Rect(2, 2, 0, 5), source.Whole(), target.Whole(), White, DrawNormal, fast);
        target.StretchBlt(&source, Rect(2, 2, 5, 5), source.Whole(), Rect(20, 0, 5, 5), White, DrawNormal, fast);
        EXPECT_EQ(target.Touched(0xFF000000), Rows(9, "........."));
        // Only the middle third of this source exists.
        target.StretchBlt(&source, target.Whole(), Rect(-5, -5, 15, 15), Rect(-9, -9, 99, 99), White, DrawNormal, fast);
        EXPECT_GT(target.At(4, 4) & 255, 250u) << fast;
        EXPECT_EQ(target.At(0, 0), 0xFF000000) << fast;
        EXPECT_EQ(target.At(8, 8), 0xFF000000) << fast;
        for (int width = 1; width < 40; ++width)
            target.StretchBlt(&source, Rect(-3, -7, width, 40 - width), Rect(1, 1, 1 + width % 4, 3), Rect(1, 1, 7, 7),
                              White, 0, fast);
    }
}

TEST(MemoryDrawing, AClearedPictureIsDrawnIntoLikeAFreshOne) {
    Picture source(1, 1, 0x80FFFFFF), target(1, 1, 0xFF000000);
    target.CommitBits();
    target.Clear();
    target.Blt(&source, 0, 0, source.Whole(), White, DrawNormal);
    EXPECT_EQ(target.At(0, 0), 0x80FEFEFE);
}

TEST(MemoryDrawing, TurnsPictures) {
    Picture source(4, 4, 0xFFFFFFFF), target(8, 8, 0xFF000000);
    target.BltRotated(&source, 2, 1, source.Whole(), target.Whole(), White, DrawNormal, 0, 0, 0);
    // Each pixel needs four texels, so the first and last columns and the last row stay away.
    EXPECT_EQ(target.Touched(0xFF000000),
              (Rows{"........", "...##...", "...##...", "...##...", "........", "........", "........", "........"}));
    EXPECT_EQ(target.At(3, 1), 0xFFFDFDFD) << std::hex << target.At(3, 1);

    std::vector<uint32_t> texels(20 * 20, 0xFF0000FF);
    texels[5 * 20 + 15] = 0xFFFF0000;  // a quarter turn counter-clockwise takes it from upper right to upper left
    Picture marked(texels, 20), turned(20, 20, 0);
    turned.BltRotated(&marked, 0, 0, marked.Whole(), turned.Whole(), White, DrawNormal, std::acos(0.0), 10, 10);
    EXPECT_GT(turned.At(5, 5) >> 16 & 255, 200u);

    // Every angle stays within the pictures, also where the source rectangle does not.
    for (double angle = -7; angle < 7; angle += 0.01)
        for (const int mode : {DrawNormal, DrawAdditive}) {
            turned.BltRotated(&marked, 3.3f, -2.7f, Rect(-2, 3, 40, 15), Rect(-5, 0, 50, 50), Color(200, 100, 50, 200),
                              mode, angle, 7, 9);
            turned.BltRotated(&source, 1, 1, Rect(1, 1, 1, 3), turned.Whole(), White, mode, angle, 0, 0);
        }
}

TEST(MemoryDrawing, MixesTurnedPictures) {
    struct {
        uint32_t under, texel;
        Color color;
        int mode;
        uint32_t result;
    } cases[] = {
        {0x00000000, 0x80FF8040, White, DrawNormal, 0x7EFD7E3E},
        {0xFF102010, 0x00FFFFFF, White, DrawNormal, 0xFF102010},
        {0xFF102010, 0xFFFFFFFF, Color(255, 255, 255, 128), DrawNormal, 0xFF858D85},
        {0xFF102010, 0xFFFF8040, White, DrawAdditive, 0xFFFF9F4F},
        {0xFF102010, 0xFFFFFFFF, Color(255, 128, 0, 128), DrawAdditive, 0xFF8E5F10},
    };
    for (const auto& test : cases) {
        Picture target(40, 5, test.under), source(40, 5, test.texel);
        target.BltRotated(&source, 0, 0, source.Whole(), target.Whole(), test.color, test.mode, 0, 0, 0);
        for (int x = 2; x < 38; ++x) EXPECT_EQ(target.At(x, 1), test.result) << std::hex << target.At(x, 1);
    }
}

TEST(MemoryDrawing, HandsFreeFormsToTheRasterizer) {
    InitSpanRoutineTable();
    Picture source(8, 8, 0xFFFFFFFF), target(16, 16, 0);
    Matrix3 matrix;
    matrix.Scale(0.5f, 1);
    target.BltMatrix(&source, 8, 8, matrix, target.Whole(), White, DrawNormal, source.Whole(), false);
    int count = 0;
    for (int i = 0; i < 256; ++i) count += target.GetBits()[i] != 0;
    EXPECT_NEAR(count, 32, 8);
    EXPECT_NE(target.At(7, 7), 0u);

    target.Clear();
    const TriVertex triangle[1][3] = {{{0, 0, 0, 0, 0}, {10, 0, 1, 0, 0}, {0, 10, 0, 1, 0}}};
    target.BltTrianglesTex(&source, triangle, 1, target.Whole(), White, DrawNormal, 4, 4, false);
    EXPECT_NE(target.At(6, 6), 0u);
    EXPECT_EQ(target.At(2, 2), 0u);
    EXPECT_EQ(target.At(13, 13), 0u);

    Image plain;
    target.Clear();
    target.BltTrianglesTex(&plain, triangle, 1, target.Whole(), White, DrawNormal, 4, 4, false);
    EXPECT_EQ(target.At(6, 6), 0u);
}
