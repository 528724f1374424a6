#pragma once
#include <memory>
#include <string>

#include "platform/display/Surface.h"

// The display as the framework needs it: a mode, the screen's surface, and further surfaces. The monitor's own mode is
// never changed; what is shown is scaled onto the desktop.
namespace platform {

enum SurfaceUse : unsigned {
    PrimarySurface = 1,
    WithBackBuffer = 2,
    OffScreen = 4,
    SystemMemory = 8,
    VideoMemory = 16,
    For3D = 32,
    Texture = 64
};

struct AdapterIdentity {
    uint8_t guid[16] = {};
    std::string driver;
    std::string description;
};

class DisplayDevice {
public:
    virtual ~DisplayDevice() = default;

    virtual Result SetCooperativeLevel(Window* window, bool exclusive) = 0;
    virtual Result SetDisplayMode(int width, int height, int bits) = 0;
    virtual void RestoreDisplayMode() = 0;
    virtual void FlipToSystemSurface() = 0;  // makes native boxes visible in full screen

    virtual Result CreateSurface(unsigned use, int width, int height, const PixelFormat* format,
                                 SurfacePointer& surface) = 0;
    virtual Result GetBackBuffer(Surface& primary, SurfacePointer& backBuffer) = 0;
    virtual Result ClipToWindow(Surface& primary, Window* window) = 0;
    virtual Result Flip(Surface& primary) = 0;                    // afterwards the primary holds what is shown
    virtual void Show(Surface& primary, const Box& changed) = 0;  // hands changed pixels to the window, from any thread

    virtual Result GetMonitorFrequency(int& hertz) = 0;
    virtual Result GetAvailableVideoMemory(uint64_t& total, uint64_t& free) = 0;
    virtual Result GetIdentity(AdapterIdentity& identity) = 0;
};

// What the built-in "ddraw.dll" offers under "DirectDrawCreate" and "DirectDrawCreateEx".
using CreateDisplayDevice = Result (*)(std::unique_ptr<DisplayDevice>& device);

// Puts the functions into the module table, once. Code that looks them up there calls this first, at program start.
bool OfferDisplayDevice();

// For tests: from now on `operation` fails with `code`; 0 makes it work again. Operations are named as above;
// the screen's own surface is made by "CreatePrimary", textures by "CreateTexture", the device itself by "Create".
void FailDisplayCall(const std::string& operation, Result code);
Result ChosenFailure(const char* operation);  // for the operations themselves: 0 when they may proceed
// For tests: the format of the screen's pixels, at first 32 bits.
inline constexpr PixelFormat cFormat565{16, 0xF800, 0x7E0, 0x1F}, cFormat555{16, 0x7C00, 0x3E0, 0x1F};
void SetScreenFormat(const PixelFormat& format);

}
