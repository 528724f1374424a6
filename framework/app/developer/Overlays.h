#pragma once
#include <cstdint>
#include <string>

#include "framework/app/basics/Ref.h"
#include "framework/app/diagnosis/PerfTimer.h"
#include "framework/display/Font.h"
#include "framework/display/images/MemoryImage.h"

namespace Lumo {

class LumoAppBase;

// The developer's small signs in the bottom right corner: frame rate or mouse position, and what is left of a demo.
class Overlays {
public:
    enum Mode { FrameRate, MousePosition };
    struct Sign {
        std::string text;
        Ref<MemoryImage> image;
    };

    explicit Overlays(LumoAppBase& app) : app(app) {}

    void Toggle();
    void ShowNextMode();

    void Prepare();  // before the widgets are drawn
    void Draw();     // over them

    bool showFPS = false;
    Mode showFPSMode = FrameRate;
    Sign rateSign, demoSign;

private:
    void Restart();
    void DrawFPS();
    void DrawMousePosition(int x, int y);
    void DrawDemoTime();
    void Write(Sign& sign, const std::string& text);

    LumoAppBase& app;
    Ref<Font> font;
    PerfTimer timer;
    int frames = 0;
    bool isFresh = true;  // nothing has been measured yet
    uint32_t demoSignTick = 0;
};

}
