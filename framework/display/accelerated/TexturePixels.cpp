#include "framework/display/accelerated/TexturePixels.h"

#include <algorithm>
#include <array>

#include "framework/display/accelerated/D3DInterface.h"
#include "platform/display/DisplayDevice.h"
#include "platform/display/TriangleDevice.h"

namespace Lumo {
namespace {

constexpr std::array cFormats{std::pair(A8R8G8B8, platform::cFormat8888), std::pair(A4R4G4B4, platform::cFormat4444),
                              std::pair(R5G6B5, platform::cFormat565), std::pair(Palette8, platform::cFormatPalette)};

// How each format stores 0xAARRGGBB; bits that it drops are read back as zeros.
struct Texel8888 {
    using Word = uint32_t;
    static Word From(uint32_t p) { return p; }
    static uint32_t ToArgb(Word t) { return t; }
};
struct Texel4444 {
    using Word = uint16_t;
    static Word From(uint32_t p) {
        return Word((p >> 16 & 0xF000) | (p >> 12 & 0xF00) | (p >> 8 & 0xF0) | (p >> 4 & 0xF));
    }
    static uint32_t ToArgb(Word t) {
        return (t >> 12) * 0x11000000u | (t & 0xF00) << 12 | (t & 0xF0) << 8 | (t & 0xF) << 4;
    }
};
struct Texel565 {
    using Word = uint16_t;
    static Word From(uint32_t p) { return Word((p >> 8 & 0xF800) | (p >> 5 & 0x7E0) | (p >> 3 & 0x1F)); }
    static uint32_t ToArgb(Word t) { return 0xFF000000 | (t & 0xF800) << 8 | (t & 0x7E0) << 5 | (t & 0x1F) << 3; }
};

template <class Word> Word* RowOf(const platform::LockedPixels& locked, int y) {
    return reinterpret_cast<Word*>(locked.pixels + ptrdiff_t(y) * locked.pitch);
}

struct Area {
    int width, height;
};

template <class Word, class Read>
void WriteTexels(const platform::LockedPixels& locked, const Area& texture, const Area& part, Read read) {
    for (int y = 0; y < part.height; ++y) {
        Word* row = RowOf<Word>(locked, y);
        for (int x = 0; x < part.width; ++x) row[x] = read(x, y);
        if (part.width < texture.width) row[part.width] = row[part.width - 1];
    }
    if (part.height < texture.height)
        std::copy_n(RowOf<Word>(locked, part.height - 1), texture.width, RowOf<Word>(locked, part.height));
}

}

const platform::PixelFormat& MakePixelFormat(int format) {
    return std::find_if(cFormats.begin(), cFormats.end(), [=](auto& entry) { return entry.first == format; })->second;
}

int GetPixelFormatCode(const platform::PixelFormat& pixels) {
    const auto found =
        std::find_if(cFormats.begin(), cFormats.end(), [&](auto& entry) { return entry.second == pixels; });
    return found == cFormats.end() ? 0 : found->first;
}

bool CopyImageToTexture(platform::Surface& texture, int format, MemoryImage& image, int x, int y) {
    platform::LockedPixels locked;
    if (D3DInterface::CheckError(texture.Lock(locked), "Lock Texture")) return false;
    const Area whole{texture.Width(), texture.Height()};
    const Area part{std::min(whole.width, image.mWidth - x), std::min(whole.height, image.mHeight - y)};
    const int stride = image.mWidth;
    const auto write = [&]<class Texel>(Texel) {
        image.UseTexels(x, y, [&](auto texels) {
            WriteTexels<typename Texel::Word>(
                locked, whole, part, [=](int x, int y) { return Texel::From(texels[ptrdiff_t(y) * stride + x]); });
        });
    };
    if (format == A8R8G8B8) write(Texel8888());
    if (format == A4R4G4B4) write(Texel4444());
    if (format == R5G6B5) write(Texel565());
    if (format == Palette8) {
        const uint8_t* indices = &image.mPaletteIndices[size_t(y) * size_t(stride) + size_t(x)];
        WriteTexels<uint8_t>(locked, whole, part, [=](int x, int y) { return indices[ptrdiff_t(y) * stride + x]; });
    }
    return !D3DInterface::CheckError(texture.Unlock(), "Texture Unlock");
}

bool CopyTextureToPixels(platform::Surface& texture, int format, const uint32_t* palette, uint32_t* pixels, int width,
                         int height, int stride) {
    platform::LockedPixels locked;
    if (D3DInterface::CheckError(texture.Lock(locked), "Lock Texture")) return false;
    const auto read = [&]<class Word>(Word, auto toArgb) {
        for (int y = 0; y < height; ++y)
            std::transform(RowOf<Word>(locked, y), RowOf<Word>(locked, y) + width, pixels + ptrdiff_t(y) * stride,
                           toArgb);
    };
    if (format == A8R8G8B8) read(uint32_t(), Texel8888::ToArgb);
    if (format == A4R4G4B4) read(uint16_t(), Texel4444::ToArgb);
    if (format == R5G6B5) read(uint16_t(), Texel565::ToArgb);
    if (format == Palette8) read(uint8_t(), [=](uint8_t index) { return palette[index]; });
    texture.Unlock();
    return true;
}

}
