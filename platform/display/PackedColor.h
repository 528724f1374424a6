#pragma once
#include <cstdint>

// Arithmetic on the red, green and blue of a pixel 0xAARRGGBB at once. The alpha of the results is 0.
namespace platform {

constexpr uint32_t cRedBlue = 0x00FF00FF, cGreen = 0x0000FF00;

// Each channel times weight / 256; the weight is 256 at most.
constexpr uint32_t Weakened(uint32_t pixel, uint32_t weight) {
    return ((pixel & cRedBlue) * weight >> 8 & cRedBlue) | ((pixel & cGreen) * weight >> 8 & cGreen);
}

// Adds channel by channel, up to 255 each.
constexpr uint32_t AddColors(uint32_t a, uint32_t b) {
    const auto add = [=](uint32_t mask) {
        const uint32_t sum = (a & mask) + (b & mask), over = sum & ~mask & (mask << 1);
        return (sum | (over - (over >> 8))) & mask;
    };
    return add(cRedBlue) | add(cGreen);
}

}
