#include <cstring>

#include "framework/app/files/Pak.h"
#include "framework/display/formats/ImageLib.h"

namespace ImageLib {

// Only what the game's tools write: true colour with alpha, uncompressed, the top row first.
std::unique_ptr<Image> ReadTgaImage(const std::string& path) {
    constexpr size_t cHeaderSize = 18;
    constexpr int cTrueColor = 2, cDepth = 32, cTopLeftWithAlpha = 0x28;
    std::string content;
    if (!PakReadAll(path, content) || content.size() < cHeaderSize) return nullptr;
    const auto byte = [&](size_t at) { return int(uint8_t(content[at])); };
    const auto word = [&](size_t at) { return byte(at) | byte(at + 1) << 8; };
    if (byte(2) != cTrueColor || byte(16) != cDepth || byte(17) != cTopLeftWithAlpha) return nullptr;

    const size_t palette = byte(1) ? size_t(word(5)) * ((size_t(byte(7)) + 7) / 8) : 0;
    const size_t start = cHeaderSize + size_t(byte(0)) + palette;
    const int width = word(12), height = word(14);
    if (content.size() < start + size_t(width) * size_t(height) * 4) return nullptr;
    auto image = Image::Create(width, height);
    if (image) std::memcpy(image->mBits.data(), content.data() + start, image->mBits.size() * 4);
    return image;
}

}
