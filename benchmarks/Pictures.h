#pragma once

#include <SDL.h>
#include <pixman.h>

#include <cstdint>
#include <memory>
#include <vector>

#include "framework/display/images/MemoryImage.h"

// One picture in the form of each library that is measured, so that all draw the same pixels.
namespace benchmark {

constexpr int cWidth = 1024;
constexpr int cHeight = 768;
constexpr uint32_t cGround = 0xFF405060;

using Pixels = std::vector<uint32_t>;

// Mostly soft, with clear and opaque parts, as sprites are.
Pixels SoftPicture(int width, int height);
// The form that pixman takes.
Pixels Premultiplied(Pixels pixels);

std::unique_ptr<Lumo::MemoryImage> ImageOf(const Pixels& pixels, int width, int height);

using SdlSurface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
SdlSurface SdlSurfaceOf(Pixels& pixels, int width, int height, uint32_t format);

using PixmanImage = std::unique_ptr<pixman_image_t, int (*)(pixman_image_t*)>;
PixmanImage PixmanImageOf(Pixels& pixels, int width, int height, pixman_format_code_t format);
PixmanImage PixmanColor(uint8_t alpha, uint8_t red, uint8_t green, uint8_t blue);

// SDL's software renderer with a target as large as the screen and one texture.
class SoftwareRenderer {
public:
    SoftwareRenderer(Pixels& target, Pixels& texels, int width, int height);
    ~SoftwareRenderer();
    SoftwareRenderer(const SoftwareRenderer&) = delete;

    void DrawTurned(double radians);
    void DrawTriangles(const std::vector<SDL_Vertex>& vertices);

private:
    SdlSurface surface;
    SDL_Renderer* renderer;
    SDL_Texture* texture;
};

// Turns a picture of the screen's size about its middle.
void SetTurn(pixman_image_t* image, double radians);

}
