#include "platform/display/DisplayDevice.h"

#include <algorithm>
#include <atomic>
#include <map>
#include <mutex>
#include <vector>

#include "platform/display/MemorySurface.h"
#include "platform/display/Presenter.h"
#include "platform/system/Modules.h"
#include "platform/system/ResultCodes.h"

namespace platform {
namespace {

std::mutex failureLock;
std::atomic<int> failureCount{0};
std::map<std::string, Result>& Failures() {
    static std::map<std::string, Result> failures;
    return failures;
}

PixelFormat screenFormat;

uint32_t ToFrontPicture(uint32_t pixel, const PixelFormat& format) {
    auto channel = [pixel](uint32_t mask) { return mask ? (pixel & mask) * uint64_t(255) / mask : 0; };
    return uint32_t(channel(format.red) << 16 | channel(format.green) << 8 | channel(format.blue));
}

class MemoryDisplay final : public DisplayDevice {
public:
    Result SetCooperativeLevel(Window* newWindow, bool newExclusive) override {
        if (Result failure = ChosenFailure("SetCooperativeLevel")) return failure;
        window = newWindow;
        exclusive = newExclusive;
        return 0;
    }

    Result SetDisplayMode(int width, int height, int bits) override {
        if (Result failure = ChosenFailure("SetDisplayMode")) return failure;
        if (!exclusive || width <= 0 || height <= 0 || (bits != 16 && bits != 32)) return DDERR_UNSUPPORTED;
        modeBits = bits;
        return 0;
    }
    void RestoreDisplayMode() override { modeBits = 0; }
    void FlipToSystemSurface() override {}  // boxes are windows of their own and lie above ours anyway

    Result CreateSurface(unsigned use, int width, int height, const PixelFormat* format,
                         SurfacePointer& surface) override {
        surface = nullptr;
        const char* call = use & PrimarySurface ? "CreatePrimary" : use & Texture ? "CreateTexture" : "CreateSurface";
        if (Result failure = ChosenFailure(call)) return failure;
        if (width <= 0 || height <= 0) return DDERR_INVALIDPARAMS;
        auto made = Make(width, height, format ? *format : ScreenFormat());
        if (!made) return E_OUTOFMEMORY;
        if (use & WithBackBuffer) {
            backBuffer = Make(width, height, ScreenFormat());
            if (!backBuffer) return E_OUTOFMEMORY;
        }
        surface = std::move(made);
        return 0;
    }

    Result GetBackBuffer(Surface&, SurfacePointer& buffer) override {
        if (Result failure = ChosenFailure("GetBackBuffer")) return failure;
        buffer = backBuffer;
        return buffer ? 0 : DDERR_UNSUPPORTED;
    }

    Result ClipToWindow(Surface& primary, Window*) override {
        if (Result failure = ChosenFailure("ClipToWindow")) return failure;
        static_cast<MemorySurface&>(primary).CutOffOutside();
        return 0;
    }

    Result Flip(Surface& primary) override {
        if (Result failure = ChosenFailure("Flip")) return failure;
        if (!backBuffer) return DDERR_UNSUPPORTED;
        static_cast<MemorySurface&>(primary).SwapPixels(*backBuffer);
        Show(primary, {0, 0, primary.Width(), primary.Height()});
        return 0;
    }

    void Show(Surface& primary, const Box& changed) override {
        int width = primary.Width(), height = primary.Height();
        int left = std::clamp(changed.x, 0, width), right = std::clamp(changed.x + changed.width, 0, width);
        int top = std::clamp(changed.y, 0, height), bottom = std::clamp(changed.y + changed.height, 0, height);
        LockedPixels locked;
        if (left >= right || top >= bottom || Failed(primary.Lock(locked))) return;
        Box part{left, top, right - left, bottom - top};
        const uint32_t* pixels = reinterpret_cast<const uint32_t*>(locked.pixels);
        if (locked.format.bits == 16) pixels = Converted(locked, width, height, part);
        if (locked.format.bits == 16 || locked.format.bits == 32) {
            ChangeFrontPicture(window, pixels, width, width, height, part);
        }
        primary.Unlock();
    }

    // There is no vertical blank to wait for.
    Result GetMonitorFrequency(int&) override { return DDERR_UNSUPPORTED; }

    Result GetAvailableVideoMemory(uint64_t& total, uint64_t& free) override {
        if (Result failure = ChosenFailure("GetAvailableVideoMemory")) return failure;
        total = free = uint64_t(512) << 20;
        return 0;
    }

    Result GetIdentity(AdapterIdentity& identity) override {
        if (Result failure = ChosenFailure("GetIdentity")) return failure;
        identity = {{0x4F, 0x72, 0x76, 0x65, 0x73, 0x73, 0x61, 0, 0x53, 0x6F, 0x66, 0x74, 0x77, 0x61, 0x72, 0x65},
                    "/proc/self/exe",
                    "Software display"};
        return 0;
    }

private:
    PixelFormat ScreenFormat() const {
        if (!exclusive || modeBits == 0 || modeBits == screenFormat.bits) return screenFormat;
        return modeBits == 16 ? cFormat565 : PixelFormat();
    }

    static std::shared_ptr<MemorySurface> Make(int width, int height, const PixelFormat& format) {
        constexpr int64_t mostPixels = 1 << 28;
        if (int64_t(width) * height > mostPixels) return nullptr;
        return std::make_shared<MemorySurface>(width, height, format);
    }

    const uint32_t* Converted(const LockedPixels& locked, int width, int height, const Box& part) {
        front.resize(size_t(width) * height);
        for (int y = part.y; y < part.y + part.height; ++y) {
            auto* row = reinterpret_cast<const uint16_t*>(locked.pixels + ptrdiff_t(y) * locked.pitch);
            for (int x = part.x; x < part.x + part.width; ++x) {
                front[size_t(y) * width + x] = ToFrontPicture(row[x], locked.format);
            }
        }
        return front.data();
    }

    Window* window = nullptr;
    bool exclusive = false;
    int modeBits = 0;
    std::shared_ptr<MemorySurface> backBuffer;
    std::vector<uint32_t> front;  // what a screen of 16 bits shows
};

Result Create(std::unique_ptr<DisplayDevice>& device) {
    if (Result failure = ChosenFailure("Create")) return failure;
    device = std::make_unique<MemoryDisplay>();
    return 0;
}

}

bool OfferDisplayDevice() {
    static bool offered = [] {
        void* create = reinterpret_cast<void*>(static_cast<CreateDisplayDevice>(Create));
        RegisterSymbol("ddraw.dll", "DirectDrawCreate", create);
        RegisterSymbol("ddraw.dll", "DirectDrawCreateEx", create);
        return true;
    }();
    return offered;
}

void FailDisplayCall(const std::string& operation, Result code) {
    std::lock_guard guard(failureLock);
    if (code) Failures()[operation] = code;
    else Failures().erase(operation);
    failureCount = int(Failures().size());
}

Result ChosenFailure(const char* operation) {
    if (failureCount == 0) return 0;
    std::lock_guard guard(failureLock);
    auto found = Failures().find(operation);
    return found == Failures().end() ? 0 : found->second;
}

void SetScreenFormat(const PixelFormat& format) { screenFormat = format; }

}
