#include "game/graphic/pictures/ScreenshotImage.h"

#include <algorithm>

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/display/images/DDImage.h"
#include "game/graphic/pictures/Colorized.h"
#include "platform/system/Time.h"

namespace graphic {

namespace {

// Three channels side by side, with room for the sum of a neighbourhood.
uint64_t Spread(uint32_t pixel) {
    return uint64_t(pixel & 0xFF0000) << 24 | uint64_t(pixel & 0xFF00) << 12 | (pixel & 0xFF);
}

struct Divider {
    explicit Divider(int by) : share((1 << 24) / by + 1) {}
    uint32_t Channel(uint64_t sum) const { return uint32_t((sum & 0xFFFFF) * share >> 24); }
    uint32_t operator()(uint64_t sum) const {
        return 0xFF000000 | Channel(sum >> 40) << 16 | Channel(sum >> 20) << 8 | Channel(sum);
    }
    uint64_t share;
};

// Blurs `lines` neighbouring lines at once, each of `count` pixels that are `step` apart. Each pixel becomes the sum of
// its neighbourhood, divided; its old value is kept until the sums no longer contain it.
void BlurAlong(uint32_t* pixels, int count, int step, int lines, int radius, Divider divide) {
    std::vector<uint64_t> sums(lines), kept(size_t(lines) * (radius + 1));
    for (int i = -radius; i < count; ++i) {
        const uint32_t* ahead = pixels + ptrdiff_t(i + radius) * step;
        if (i + radius < count)
            for (int line = 0; line < lines; ++line) sums[line] += Spread(ahead[line]);
        if (i < 0) continue;
        uint32_t* here = pixels + ptrdiff_t(i) * step;
        uint64_t* old = &kept[size_t(i % (radius + 1)) * lines];
        for (int line = 0; line < lines; ++line) {
            sums[line] -= old[line];
            old[line] = Spread(here[line]);
            here[line] = divide(sums[line]);
        }
    }
}

}

void BlurPicture(uint32_t* pixels, int width, int height, int radius, int divisor) {
    int neighbours = 2 * radius + 1;
    for (int y = 0; y < height; ++y) BlurAlong(pixels + y * width, width, 1, 1, radius, Divider(divisor * neighbours));
    BlurAlong(pixels, height, width, width, radius, Divider(neighbours));
}

ScreenshotImage::ScreenshotImage(int blurRadius, int darkening)
    : radius(std::clamp(blurRadius, 1, 10)), divisor(std::max(darkening, 1)) {}

void ScreenshotImage::Draw(Lumo::Graphics& graphics) {
    if (!capture && color.alpha != 0) Capture();
    if (!capture) return;
    {
        Colorized colorized(graphics, {255, 255, 255, color.alpha});
        graphics.DrawImageStretched(capture.Get(), 0, 0, capture->GetWidth(), capture->GetHeight());
    }
    if (color.alpha <= 0) capture = nullptr;
}

void ScreenshotImage::Capture() {
    uint32_t start = platform::Milliseconds();
    Lumo::DDInterface* display = gLumoAppBase ? gLumoAppBase->ddInterface.get() : nullptr;
    capture = display ? display->CopyScreen() : nullptr;
    if (!capture) return;
    BlurPicture(capture->GetBits(), capture->GetWidth(), capture->GetHeight(), radius, divisor);
    capture->BitsChanged();
    gLumoAppBase->WriteToLogFile(StrFormat("Screenshot (%d) msec", int(platform::Milliseconds() - start)));
}

}
