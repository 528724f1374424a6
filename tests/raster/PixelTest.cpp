// The colour of single pixels, in every format and with every combination of features.
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <vector>

#include "framework/raster/SpanRoutine.h"

namespace {

constexpr std::array cFormats{ARGB8888, XRGB888, RGB565, RGB555};

constexpr uint32_t cTexel = 65536;
constexpr uint32_t cTexelCentre = 3 * cTexel + cTexel / 2;

struct Drawing {
    unsigned features = 0;
    uint32_t texel = 0xFFFFFFFF;  // fills an 8 x 8 texture
    uint32_t vertexColor = 0xFFFFFFFF;
    uint32_t drawColor = 0xFFFFFFFF;
    uint32_t uv = cTexelCentre;
};

// The vertex channels are taken as they are, fractions included.
uint32_t DrawPixel(const Drawing& drawing, const std::array<int32_t, 4>& channels, RasterFormat format,
                   uint32_t below) {
    InitSpanRoutineTable();
    const std::vector<uint32_t> texels(64, drawing.texel);
    const RasterTexture texture{texels.data(), 8, 64};
    const uint32_t tint = drawing.drawColor;
    const RasterColor color{tint >> 24, tint >> 16 & 255, tint >> 8 & 255, tint & 255};
    const int32_t uv = int32_t(drawing.uv);
    const std::array<int32_t, RasterAttributeEnd> values{channels[0], channels[1], channels[2], channels[3], uv, uv};
    const RasterVertex triangle[] = {{0, 0, values}, {65536, 0, values}, {0, 65536, values}};
    uint32_t pixel = below;
    DispatchSpanRoutine(drawing.features, format, triangle, &pixel, sizeof pixel, &texture, &color);
    return pixel;
}

uint32_t DrawPixel(const Drawing& drawing, RasterFormat format, uint32_t below) {
    const auto channel = [&](int shift) { return int32_t((drawing.vertexColor >> shift & 255) << 16); };
    return DrawPixel(drawing, {channel(24), channel(16), channel(8), channel(0)}, format, below);
}

TEST(RasterPixel, EveryRowInEveryFormat) {
    constexpr std::array<uint32_t, 4> below{0x80402010, 0x80402010, 0x4A69, 0xA529};
    const struct {
        unsigned row;
        std::array<uint32_t, 4> pixel;
    } cases[] = {
        {4, {0xEDF078B2, 0xFFE372A7, 0xE3B5, 0x71D5}},  {6, {0xE2E44835, 0xFFD14431, 0xCA66, 0x6506}},
        {16, {0xFFC8641E, 0xFFC8641E, 0xCB23, 0x6583}}, {17, {0xFF9B4D17, 0xFF9B4D17, 0x9A62, 0x4D22}},
        {18, {0xF2BF3B09, 0xFFB83A09, 0xB1C1, 0x58C1}}, {19, {0xF2942F07, 0xFF902E07, 0x8960, 0x44A0}},
        {20, {0xEDBB2F14, 0xFFB32E14, 0xB183, 0x58C3}}, {21, {0xED922410, 0xFF8D2410, 0x8942, 0x44A2}},
        {22, {0xD7AB1504, 0xFF9A1605, 0x9102, 0x4862}}, {23, {0xD7881102, 0xFF7C1304, 0x78E2, 0x3C62}},
        {24, {0xE3B75B1B, 0xFFA9541A, 0xA2C3, 0x5143}}, {25, {0xE3B65A1B, 0xFFA9541A, 0xA2E3, 0x5143}},
        {26, {0xD9AE3809, 0xFF9E340A, 0x99E2, 0x4CE2}}, {27, {0xD8AE3809, 0xFF9D340A, 0x99E2, 0x4CE2}},
        {28, {0xD5AA2D13, 0xFF992B13, 0x91A3, 0x48C3}}, {29, {0xD5AA2C13, 0xFF992A13, 0x91A3, 0x48C3}},
        {30, {0xC49C1606, 0xFF871808, 0x8143, 0x4083}}, {31, {0xC49B1604, 0xFF861807, 0x8143, 0x4083}},
    };
    for (const auto& [row, pixel] : cases)
        for (size_t i = 0; i < cFormats.size(); ++i)
            EXPECT_EQ(DrawPixel({row, 0xC8C8641E, 0xDCFF80C0, 0xE6FFA050}, cFormats[i], below[i]), pixel[i])
                << "row " << row << " format " << std::hex << cFormats[i];
}

TEST(RasterPixel, ThresholdsAndEdges) {
    constexpr uint32_t white = 0xFFFFFFFF;
    const struct {
        Drawing drawing;
        RasterFormat format;
        uint32_t below, pixel;
    } cases[] = {
        // Alpha of the texel.
        {{24, 0x08FF0000}, ARGB8888, 0xFF0000FF, 0xFF0000FF},
        {{24, 0x09FF0000}, ARGB8888, 0xFF0000FF, 0xFF0800F5},
        {{24, 0xEFFF0000}, ARGB8888, 0xFF0000FF, 0xFFEE0010},
        {{24, 0xF0FF0000}, ARGB8888, 0xFF0000FF, 0xFFFF0000},
        {{24, 0x08FF0000}, XRGB888, 0x120000FF, 0x120000FF},
        {{24, 0x09FF0000}, XRGB888, 0xFF0000FF, 0xFF0800F5},
        {{24, 0xEFFF0000}, XRGB888, 0xFF0000FF, 0xFFEE000F},
        {{24, 0xF0FF0000}, XRGB888, 0xFF0000FF, 0xFFFF0000},
        {{24, 0x09FFFFFF}, RGB565, 0xFFFF, 30 << 11 | 61 << 5 | 30},
        {{24, 0xEFFFFFFF}, RGB565, 0xFFFF, 30 << 11 | 62 << 5 | 30},
        {{24, 0xF0FFFFFF}, RGB565, 0x0000, 0xFFFF},
        {{24, 0x08FFFFFF}, RGB555, 0x1234, 0x1234},
        {{24, 0x09FFFFFF}, RGB555, 0x1234, 0x1213},
        {{24, 0xEFFFFFFF}, RGB555, 0x1234, 0x77DE},
        {{24, 0xF0FFFFFF}, RGB555, 0x1234, 0x7FFF},
        // Alpha of the vertices.
        {{4, white, 0x08FF0000}, XRGB888, 0xFF000000, 0xFF000000},
        {{4, white, 0x09FF0000}, XRGB888, 0xFF000000, 0xFF080000},
        {{4, white, 0xF0FF0000}, XRGB888, 0xFF000000, 0xFFEF0000},
        {{4, white, 0xF1FF0000}, XRGB888, 0xFF000000, 0xFFFF0000},
        {{4, white, 0x80FFFFFF}, ARGB8888, 0x00000000, 0x7FFEFEFE},
        {{4, white, 0x80FFFFFF}, RGB565, 0xFFFF, 29 << 11 | 60 << 5 | 29},
        {{4, white, 0x80FFFFFF}, RGB555, 0xFFFF, 29 << 10 | 29 << 5 | 29},
        {{6, white, white, 0xFFC86432}, ARGB8888, 0, 0xFFC76331},
        // Alpha of the draw colour, over all kinds of pixels.
        {{18, white, 0, 0xF1FFFFFF}, ARGB8888, 0x12345678, 0xFFFEFEFE},
        {{18, white, 0, 0xF0FFFFFF}, ARGB8888, 0x00000000, 0xEEFDFDFD},
        {{18, white, 0, 0xF0FFFFFF}, XRGB888, 0x00000000, 0xFFEDEDED},
        {{18, white, 0, 0x80FFFFFF}, ARGB8888, 0x80FFFFFF, 0xBFFDFDFD},
        {{18, white, 0, 0x80FFFFFF}, ARGB8888, 0xFFFFFFFF, 0xFFFDFDFD},
        {{18, white, 0, 0x02FFFFFF}, ARGB8888, 0x00000000, 0x00000000},
        {{18, white, 0, 0x00FFFFFF}, ARGB8888, 0xFFFFFFFF, 0xFEFEFEFE},
        {{18, white, 0, 0x00FFFFFF}, ARGB8888, 0x80404040, 0x7F404040},
        {{18, white, 0, 0x00FFFFFF}, ARGB8888, 0x01FFFFFF, 0x00000000},
        {{18, white, 0, 0x00FFFFFF}, ARGB8888, 0x00000000, 0x00000000},
        {{18, white, 0, 0x00FFFFFF}, XRGB888, 0xFFFFFFFF, 0xFFFEFEFE},
        {{18, white, 0, 0x01FFFFFF}, RGB565, 0xFFFF, 0xF7BE},
        {{18, white, 0, 0xF0FFFFFF}, RGB555, 0x7FFF, 0x7BDE},
        {{26, white, 0, 0x00FFFFFF}, ARGB8888, 0xFF808080, 0xFE7F7F7F},
        // A filtered channel may reach the whole weight: it stays within its byte.
        {{19, white, 0, 0x3CFFFFFF}, ARGB8888, 0x00000000, 0x3AFFFFFF},
        {{27, white, 0, 0x3CFFFFFF}, ARGB8888, 0x00000000, 0x3AFFFFFF},
        // Filtering: at a texel's centre, between four texels, and where the texture ends.
        {{17}, XRGB888, 0, 0xFFFDFDFD},
        {{17, white, 0, 0, 3 * cTexel}, XRGB888, 0, 0xFFFBFBFB},
        {{25}, RGB565, 0, 0xFFFF},
        {{25, white, 0, 0, 3 * cTexel}, RGB565, 0, 0xFFDF},
        {{25, white, 0, 0, 7 * cTexel + 3 * cTexel / 4}, RGB565, 0, 17 << 11 | 35 << 5 | 17},
        {{25, 0x80FFFFFF}, RGB565, 0xFFFF, 30 << 11 | 62 << 5 | 30},
        // Outside the texture.
        {{16, white, 0, 0, 8 * cTexel}, ARGB8888, 0x12345678, 0xFF000000},
        {{16, white, 0, 0, uint32_t(-1)}, RGB565, 0x1234, 0x0000},
        {{24, white, 0, 0, 8 * cTexel}, ARGB8888, 0x12345678, 0x12345678},
        {{25, white, 0, 0, 20 * cTexel}, XRGB888, 0x12345678, 0x12345678},
        // Packing truncates.
        {{16, 0x00C8641E}, RGB565, 0, 0xCB23},
        {{16, 0x00080408}, RGB565, 0xFFFF, 0x0821},
        {{16, 0x00070307}, RGB565, 0xFFFF, 0x0000},
        {{16, 0x007F7F7F}, RGB555, 0xFFFF, 0x3DEF},
        // The draw colour counts twice beside vertex colours.
        {{22, white, white, 0xFF808080}, XRGB888, 0, 0xFF3E3E3E},
        {{30, white, white, 0xFF80FFFF}, RGB565, 0, 7 << 11 | 63 << 5 | 31},
    };
    for (const auto& [drawing, format, below, pixel] : cases)
        EXPECT_EQ(DrawPixel(drawing, format, below), pixel)
            << "row " << drawing.features << " format " << std::hex << format << " texel " << drawing.texel
            << " vertices " << drawing.vertexColor << " colour " << drawing.drawColor << " over " << below;
}

TEST(RasterPixel, VertexColoursKeepFractionsAndStayInRange) {
    const Drawing plain{RasterVertexColors}, textured{RasterTextured | RasterVertexColors};
    EXPECT_EQ(DrawPixel(plain, {0xF00000, 0x64FC00, 0x64FC00, 0x64FC00}, ARGB8888, 0xFF000000), 0xFF5E5E5Du);
    EXPECT_EQ(DrawPixel(plain, {0xF00001, 0x64FC00, 0x64FC00, 0x64FC00}, ARGB8888, 0xFF000000), 0xFF646464u);
    // A value that rounding carried below zero counts as zero, not as a huge one.
    EXPECT_EQ(DrawPixel(plain, {-1, 0xFF0000, 0xFF0000, 0xFF0000}, XRGB888, 0xFF102030), 0xFF102030u);
    EXPECT_EQ(DrawPixel(textured, {0xFF0000, -1, 0xFF0000, 0xFF0000}, XRGB888, 0), 0xFF00FEFEu);
    EXPECT_EQ(DrawPixel(textured, {-1, 0xFF0000, 0xFF0000, 0xFF0000}, XRGB888, 0xFFFFFFFF), 0xFFFEFEFEu);
}

TEST(RasterPixel, UnusedFeaturesAndUnknownFormatsChangeNothing) {
    for (unsigned row : {5, 12, 13})
        EXPECT_EQ(DrawPixel({row, 0, 0x80FF8040}, RGB565, 0x1234), DrawPixel({4, 0, 0x80FF8040}, RGB565, 0x1234));
    for (unsigned row : {0, 2, 9, 11}) EXPECT_EQ(DrawPixel({row, 0, 0xFFFFFFFF, 0xFF808080}, XRGB888, 7), 7u);
    EXPECT_EQ(DrawPixel({24, 0x80FFFFFF}, RasterFormat(0x1234), 0), DrawPixel({24, 0x80FFFFFF}, ARGB8888, 0));
}

TEST(RasterPixel, NothingIsDrawnBeforeTheTableIsFilled) {
    SpanRoutineTable.fill(nullptr);
    uint32_t pixel = 7;
    const RasterVertex triangle[] = {{0, 0, {}}, {65536, 0, {}}, {0, 65536, {}}};
    const RasterColor color;
    DispatchSpanRoutine(RasterTextured, XRGB888, triangle, &pixel, 4, nullptr, &color);
    EXPECT_EQ(pixel, 7u);
}

}
