#pragma once
#include <array>
#include <cstdint>

// The layouts that triangles can be drawn into. Any other code counts as ARGB8888.
enum RasterFormat : int { ARGB8888 = 0x8888, XRGB888 = 0x888, RGB565 = 0x565, RGB555 = 0x555 };

// What a triangle is drawn with. Together, the bits are the index within a format's part of SpanRoutineTable.
enum RasterFeature : unsigned {
    RasterLinearBlend = 1,
    RasterDrawColor = 2,
    RasterVertexColors = 4,
    RasterAlphaBlend = 8,
    RasterTextured = 16,
    RasterFeatureEnd = 32,
};

// The values that change across a triangle.
enum RasterAttribute { RasterAlpha, RasterRed, RasterGreen, RasterBlue, RasterU, RasterV, RasterAttributeEnd };

// A corner of a triangle. All numbers have 16 fraction bits; u and v count texels.
struct RasterVertex {
    int32_t x = 0;
    int32_t y = 0;
    std::array<int32_t, RasterAttributeEnd> attributes{};
};

struct RasterTexture {
    const uint32_t* texels = nullptr;  // 0xAARRGGBB, row by row
    uint32_t width = 0;
    uint32_t count = 0;  // width * height
};

// The draw colour, each channel 0 to 255.
struct RasterColor {
    uint32_t alpha = 255;
    uint32_t red = 255;
    uint32_t green = 255;
    uint32_t blue = 255;
};

// Fills one triangle of three vertices. `destination` is the pixel at column 0 of row 0; nothing is clipped.
using SpanRoutine = void(const RasterVertex* vertices, void* destination, int pitch, const RasterTexture* texture,
                         const RasterColor* color);

// One routine for each format and combination of features; empty until InitSpanRoutineTable has run, and until then
// nothing is drawn.
extern std::array<SpanRoutine*, 4 * RasterFeatureEnd> SpanRoutineTable;
void InitSpanRoutineTable();

void DispatchSpanRoutine(unsigned features, int format, const RasterVertex* vertices, void* destination, int pitch,
                         const RasterTexture* texture, const RasterColor* color);
