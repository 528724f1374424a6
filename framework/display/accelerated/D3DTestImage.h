#pragma once
#include <cstdint>
#include <vector>

#include "platform/display/Surface.h"

namespace Lumo {

// A picture that the hardware test draws or reads back, 0xAARRGGBB.
class D3DTestImage {
public:
    void Create(int width, int height);
    void Fill(uint32_t color);
    void FillStripes();                               // alternating columns of opaque black and white
    void Read(const platform::LockedPixels& screen);  // 16 or 32 bits

    // Whether the pixels in the corner are all alike; `wrong` counts those that are far from `color`.
    bool CheckUniformBlock(uint32_t color, int& wrong) const;
    int CountCheckerErrors() const;  // pixels that no longer match the stripes

    std::vector<uint32_t> mBits;
    int mWidth = 0;
    int mHeight = 0;
};

}
