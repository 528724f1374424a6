#include "platform/display/Presenter.h"

#include <SDL.h>
#include <png.h>

#include <algorithm>
#include <cstring>
#include <mutex>
#include <vector>

#include "platform/files/Files.h"
#include "platform/window/NativeWindow.h"

namespace platform {
namespace {

struct FrontPicture {
    Window* window = nullptr;
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;
    int left = 0, top = 0, right = 0, bottom = 0;  // what has not been shown yet

    bool HasChanged() const { return left < right && top < bottom; }
    void Change(int newLeft, int newTop, int newRight, int newBottom) {
        if (!HasChanged()) left = width, top = height, right = bottom = 0;
        left = std::min(left, newLeft);
        top = std::min(top, newTop);
        right = std::max(right, newRight);
        bottom = std::max(bottom, newBottom);
    }
    void ChangeAll() { Change(0, 0, width, height); }
};
std::mutex pictureLock;
FrontPicture picture;

// Whether the current renderer uses a graphics card, and not software that imitates one.
bool HasGraphicsCard() {
    constexpr unsigned nameOfCard = 0x1F01;
    const auto getText = reinterpret_cast<const char* (*)(unsigned)>(SDL_GL_GetProcAddress("glGetString"));
    const char* card = getText ? getText(nameOfCard) : nullptr;
    return !card || (!std::strstr(card, "llvmpipe") && !std::strstr(card, "softpipe") && !std::strstr(card, "swrast"));
}

// The window's side of the picture, main thread only.
struct Output {
    Window* window = nullptr;
    int width = 0, height = 0;
    SDL_Renderer* renderer = nullptr;
    SDL_Texture* texture = nullptr;

    void Close() {
        if (renderer) SDL_DestroyRenderer(renderer);  // with its texture
        *this = {};
    }
    bool Open(const FrontPicture& from) {
        if (window == from.window && width == from.width && height == from.height) return texture;
        Close();
        window = from.window;
        width = from.width;
        height = from.height;
        SetPictureSize(window, width, height);
        // Copying is quicker without the graphics card, scaling with it.
        if (window->style & FullScreen) renderer = SDL_CreateRenderer(window->native, -1, SDL_RENDERER_ACCELERATED);
        if (renderer && !HasGraphicsCard()) {
            SDL_DestroyRenderer(renderer);
            renderer = nullptr;
        }
        if (!renderer) renderer = SDL_CreateRenderer(window->native, -1, SDL_RENDERER_SOFTWARE);
        if (renderer)
            texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGB888, SDL_TEXTUREACCESS_STREAMING, width, height);
        if (!texture) std::fprintf(stderr, "No picture in the window: %s\n", SDL_GetError());
        return texture;
    }
} output;

// A hidden window's picture waits: SDL may replace the window to show its first picture, and would never unhide it.
bool IsHidden(const Window& window) { return window.native && SDL_GetWindowFlags(window.native) & SDL_WINDOW_HIDDEN; }

// Hands what changed to SDL; false when there is nothing to show.
bool TakeChanges() {
    std::lock_guard guard(pictureLock);
    if (!picture.HasChanged()) return false;
    // Another thread may have handed in a picture for a window that was just closing.
    const bool isAlive = IsAlive(picture.window);
    if (isAlive && IsHidden(*picture.window)) return false;
    const SDL_Rect part{picture.left, picture.top, picture.right - picture.left, picture.bottom - picture.top};
    picture.right = picture.left;
    if (!isAlive) return false;
    if (!picture.window->native) SetPictureSize(picture.window, picture.width, picture.height);
    if (!picture.window->native || !output.Open(picture)) return false;
    const uint32_t* pixels = &picture.pixels[size_t(part.y) * picture.width + part.x];
    SDL_UpdateTexture(output.texture, &part, pixels, picture.width * int(sizeof *pixels));
    return true;
}

}

void ChangeFrontPicture(Window* window, const uint32_t* pixels, int pitchInPixels, int width, int height,
                        const Box& changed) {
    const int left = std::max(changed.x, 0), right = std::min(changed.x + changed.width, width);
    const int top = std::max(changed.y, 0), bottom = std::min(changed.y + changed.height, height);
    if (!IsAlive(window) || left >= right || top >= bottom) return;
    std::lock_guard guard(pictureLock);
    if (picture.window != window || picture.width != width || picture.height != height) {
        picture = {window, width, height, std::vector<uint32_t>(size_t(width) * height)};
        picture.ChangeAll();
    }
    for (int y = top; y < bottom; ++y) {
        const uint32_t* row = pixels + ptrdiff_t(y) * pitchInPixels;
        std::copy(row + left, row + right, &picture.pixels[size_t(y) * width + left]);
    }
    picture.Change(left, top, right, bottom);
}

void ShowFrontPicture() {
    if (!TakeChanges()) return;
    const Box area = PictureArea(*output.window);
    const SDL_Rect place{area.x, area.y, area.width, area.height};
    SDL_RenderClear(output.renderer);
    SDL_RenderCopy(output.renderer, output.texture, nullptr, &place);
    SDL_RenderPresent(output.renderer);
}

void RepaintFrontPicture() {
    std::lock_guard guard(pictureLock);
    picture.ChangeAll();
}

void DropFrontPicture(const Window* window) {
    std::lock_guard guard(pictureLock);
    if (output.window == window) output.Close();
    if (picture.window == window) picture = {};
}

bool SaveFrontPicture(const char* pngPath) {
    std::lock_guard guard(pictureLock);
    if (picture.pixels.empty()) return false;
    std::vector<uint8_t> colors;
    colors.reserve(picture.pixels.size() * 3);
    for (uint32_t pixel : picture.pixels)
        colors.insert(colors.end(), {uint8_t(pixel >> 16), uint8_t(pixel >> 8), uint8_t(pixel)});
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = uint32_t(picture.width);
    image.height = uint32_t(picture.height);
    image.format = PNG_FORMAT_RGB;
    return png_image_write_to_file(&image, NativePath(pngPath).c_str(), 0, colors.data(), 0, nullptr);
}

}
