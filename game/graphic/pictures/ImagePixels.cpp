#include "game/graphic/pictures/ImagePixels.h"

#include <algorithm>

#include "game/graphic/pictures/RenderTarget.h"

Color GetImagePixel(Lumo::Image* image, int column, int row) {
    auto* memory = dynamic_cast<Lumo::MemoryImage*>(image);
    const bool isInside = memory && Rect(0, 0, image->GetWidth(), image->GetHeight()).Contains(column, row);
    const uint32_t* pixels = isInside ? memory->GetBits() : nullptr;
    const uint32_t pixel = pixels ? pixels[size_t(row) * size_t(image->GetWidth()) + size_t(column)] : 0;
    return {pixel, int(pixel >> 24)};
}

bool IsMaskEdgePixel(int x, int y, int width, const uint32_t* pixels, int height) {
    const auto isCovered = [&](int column, int row) { return pixels[ptrdiff_t(row) * width + column] >> 24 != 0; };
    const bool covered = isCovered(x, y);
    if (x == 0 || y == 0 || x == width - 1 || y == height - 1) return covered;
    return isCovered(x - 1, y) != covered || isCovered(x + 1, y) != covered || isCovered(x, y - 1) != covered ||
           isCovered(x, y + 1) != covered;
}

Lumo::Ref<Lumo::MemoryImage> BuildOutlineImage(Lumo::Image& picture, int halfWidth) {
    const int width = picture.GetWidth(), height = picture.GetHeight(), band = 2 * halfWidth;
    const Lumo::Ref<Lumo::MemoryImage> outline = RenderTarget::Create(width + band, height + band).image;
    auto* memory = dynamic_cast<Lumo::MemoryImage*>(&picture);
    const uint32_t* pixels = memory ? memory->GetBits() : nullptr;
    uint32_t* drawn = outline->GetBits();
    if (!pixels || !drawn) return outline;
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            if (!IsMaskEdgePixel(x, y, width, pixels, height)) continue;
            for (int row = y; row < y + band; ++row)
                std::fill_n(drawn + ptrdiff_t(row) * (width + band) + x, band, 0xFF000000);
        }
    }
    outline->BitsChanged();
    return outline;
}
