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
    void FillStripes();                               // opaque black and white columns in turn
    void Read(const platform::LockedPixels& screen);  // 16 or 32 bits

    bool CheckUniformBlock(uint32_t color,
                           int& wrong) const;  // whether the corner's pixels are alike; counts those off the colour
    int CountCheckerErrors() const;            // pixels that are no longer those of the stripes

    std::vector<uint32_t> mBits;
    int mWidth = 0;
    int mHeight = 0;
};

}
