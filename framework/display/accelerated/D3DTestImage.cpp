#include "framework/display/accelerated/D3DTestImage.h"

#include <algorithm>
#include <bit>

namespace Lumo {
namespace {

int ColorDistanceSq(uint32_t a, uint32_t b) {
    int sum = 0;
    for (int shift : {0, 8, 16}) {
        const int difference = int(a >> shift & 255) - int(b >> shift & 255);
        sum += difference * difference;
    }
    return sum;
}

bool IsFar(uint32_t a, uint32_t b) {
    constexpr int cTolerance = 16 * 16 * 3;  // 16 steps in each channel
    return ColorDistanceSq(a, b) > cTolerance;
}

template <class Pixel> void ReadRows(D3DTestImage& image, const platform::LockedPixels& screen) {
    const auto channel = [](uint32_t pixel, uint32_t mask, int top) {
        const int shift = top - (std::bit_width(mask) - 1);
        return shift < 0 ? (pixel & mask) >> -shift : (pixel & mask) << shift;
    };
    for (int y = 0; y < image.mHeight; ++y) {
        const auto* row = reinterpret_cast<const Pixel*>(screen.pixels + ptrdiff_t(y) * screen.pitch);
        std::transform(row, row + image.mWidth, &image.mBits[size_t(y) * size_t(image.mWidth)], [&](uint32_t pixel) {
            return 0xFF000000 | channel(pixel, screen.format.red, 23) | channel(pixel, screen.format.green, 15) |
                   channel(pixel, screen.format.blue, 7);
        });
    }
}

}

void D3DTestImage::Create(int width, int height) {
    mWidth = width;
    mHeight = height;
    mBits.assign(size_t(width) * size_t(height), 0);
}

void D3DTestImage::Fill(uint32_t color) { std::fill(mBits.begin(), mBits.end(), color); }

void D3DTestImage::FillStripes() {
    for (size_t i = 0; i < mBits.size(); ++i) mBits[i] = i % size_t(mWidth) % 2 ? 0xFFFFFFFF : 0xFF000000;
}

void D3DTestImage::Read(const platform::LockedPixels& screen) {
    screen.format.bits == 16 ? ReadRows<uint16_t>(*this, screen) : ReadRows<uint32_t>(*this, screen);
}

bool D3DTestImage::CheckUniformBlock(uint32_t color, int& wrong) const {
    constexpr int cSize = 10;
    bool uniform = true;
    wrong = 0;
    for (int i = 0; i < cSize * cSize; ++i) {
        const uint32_t pixel = mBits[size_t(i / cSize * mWidth + i % cSize)];
        wrong += IsFar(pixel, color);
        uniform &= pixel == mBits[0];
    }
    return uniform;
}

int D3DTestImage::CountCheckerErrors() const {
    constexpr int cSize = 62;  // the picture was drawn two pixels beyond the corner
    int errors = 0;
    for (int i = 0; i < cSize * cSize; ++i)
        errors += IsFar(mBits[size_t(i / cSize * mWidth + i % cSize)], i % cSize % 2 ? 0xFFFFFF : 0);
    return errors;
}

}
