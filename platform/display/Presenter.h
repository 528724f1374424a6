#pragma once
#include <cstdint>

#include "platform/window/Window.h"

// How a finished picture reaches the window: any thread hands pixels in, the main thread shows them.
namespace platform {

// Copies the changed part of a picture (32 bits, 0x00RRGGBB) that belongs at (0, 0) of the window's client area.
void ChangeFrontPicture(Window* window, const uint32_t* pixels, int pitchInPixels, int width, int height,
                        const Box& changed);

// Main thread: shows what changed since the last call. The message pump and Sleep call it.
void ShowFrontPicture();

// The picture as it is shown, for screenshots in tests.
bool SaveFrontPicture(const char* pngPath);

}
