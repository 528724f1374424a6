#pragma once
#include <cstdint>

// A corner of a textured triangle.
struct TriVertex {
    float x = 0;
    float y = 0;
    float u = 0;  // 0 to 1 spans the picture
    float v = 0;
    uint32_t color = 0;  // 0xAARRGGBB; 0 means none
};
