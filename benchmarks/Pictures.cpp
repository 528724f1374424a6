#include "benchmarks/Pictures.h"

#include <algorithm>
#include <cmath>

namespace benchmark {

Pixels SoftPicture(int width, int height) {
    Pixels pixels(size_t(width) * height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const int alpha = std::clamp(384 * x / width - 64, 0, 255);
            pixels[size_t(y) * width + x] = uint32_t(alpha) << 24 | uint32_t(x * 7919 + y * 104729) % 0x1000000;
        }
    return pixels;
}

Pixels Premultiplied(Pixels pixels) {
    for (uint32_t& pixel : pixels) {
        const uint32_t alpha = pixel >> 24;
        const auto channel = [&](int shift) { return (pixel >> shift & 255) * alpha / 255 << shift; };
        pixel = alpha << 24 | channel(16) | channel(8) | channel(0);
    }
    return pixels;
}

std::unique_ptr<Lumo::MemoryImage> ImageOf(const Pixels& pixels, int width, int height) {
    auto image = std::make_unique<Lumo::MemoryImage>(nullptr);
    image->SetBits(pixels.data(), width, height);
    return image;
}

SdlSurface SdlSurfaceOf(Pixels& pixels, int width, int height, uint32_t format) {
    return {SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), width, height, 32, width * 4, format), SDL_FreeSurface};
}

PixmanImage PixmanImageOf(Pixels& pixels, int width, int height, pixman_format_code_t format) {
    return {pixman_image_create_bits(format, width, height, pixels.data(), width * 4), pixman_image_unref};
}

PixmanImage PixmanColor(uint8_t alpha, uint8_t red, uint8_t green, uint8_t blue) {
    const auto wide = [&](uint8_t channel) { return uint16_t(channel * alpha / 255 * 257); };
    const pixman_color_t color{wide(red), wide(green), wide(blue), uint16_t(alpha * 257)};
    return {pixman_image_create_solid_fill(&color), pixman_image_unref};
}

SoftwareRenderer::SoftwareRenderer(Pixels& target, Pixels& texels, int width, int height)
    : surface(SdlSurfaceOf(target, cWidth, cHeight, SDL_PIXELFORMAT_RGB888)),
      renderer(SDL_CreateSoftwareRenderer(surface.get())) {
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    texture =
        SDL_CreateTextureFromSurface(renderer, SdlSurfaceOf(texels, width, height, SDL_PIXELFORMAT_ARGB8888).get());
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
}

SoftwareRenderer::~SoftwareRenderer() { SDL_DestroyRenderer(renderer); }

void SoftwareRenderer::DrawTurned(double radians) {
    SDL_RenderCopyEx(renderer, texture, nullptr, nullptr, radians * 180 / M_PI, nullptr, SDL_FLIP_NONE);
    SDL_RenderFlush(renderer);
}

void SoftwareRenderer::DrawTriangles(const std::vector<SDL_Vertex>& vertices) {
    SDL_RenderGeometry(renderer, texture, vertices.data(), int(vertices.size()), nullptr, 0);
    SDL_RenderFlush(renderer);
}

// The matrix leads from the destination back to the picture.
void SetTurn(pixman_image_t* image, double radians) {
    pixman_transform_t matrix;
    pixman_transform_init_translate(&matrix, pixman_int_to_fixed(-cWidth / 2), pixman_int_to_fixed(-cHeight / 2));
    pixman_transform_rotate(&matrix, nullptr, pixman_double_to_fixed(std::cos(radians)),
                            pixman_double_to_fixed(-std::sin(radians)));
    pixman_transform_translate(&matrix, nullptr, pixman_int_to_fixed(cWidth / 2), pixman_int_to_fixed(cHeight / 2));
    pixman_image_set_transform(image, &matrix);
    pixman_image_set_filter(image, PIXMAN_FILTER_BILINEAR, nullptr, 0);
}

}
