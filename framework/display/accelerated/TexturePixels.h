#pragma once
#include <cstdint>

#include "framework/display/images/MemoryImage.h"
#include "platform/display/Surface.h"

namespace Lumo {

// The pixel formats of textures; together they are a set of bits.
enum TextureFormat { A8R8G8B8 = 1, A4R4G4B4 = 2, R5G6B5 = 4, Palette8 = 8 };
enum TextureFlag : uint32_t { WantsFewTiles = 1, Wants4BitAlpha = 4, RefusesR5G6B5 = 8 };  // a picture's wishes

const platform::PixelFormat& MakePixelFormat(int format);
int GetPixelFormatCode(const platform::PixelFormat& pixels);  // 0 for any other format

// The part of a picture that begins at (x, y), as far as the texture reaches. Edge pixels are repeated once beyond the
// picture, so that filtering finds them there.
bool CopyImageToTexture(platform::Surface& texture, int format, MemoryImage& image, int x, int y);
bool CopyTextureToPixels(platform::Surface& texture, int format, const uint32_t* palette, uint32_t* pixels, int width,
                         int height, int stride);

}
