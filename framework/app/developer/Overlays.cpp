#include "framework/app/developer/Overlays.h"

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/ClockText.h"
#include "framework/app/demo/DemoPlayer.h"
#include "framework/display/Graphics.h"
#include "framework/display/images/DDImage.h"
#include "framework/ui/fonts/SysFont.h"
#include "platform/system/Time.h"

namespace Lumo {

void Overlays::Toggle() {
    showFPS = !showFPS;
    Restart();
}

void Overlays::ShowNextMode() {
    showFPSMode = showFPSMode == FrameRate ? MousePosition : FrameRate;
    showFPS = true;
    Restart();
}

void Overlays::Restart() {
    app.widgetManager->MarkAllDirty();
    isFresh = true;
}

void Overlays::Prepare() {
    if (!showFPS) return;
    if (showFPSMode == FrameRate) DrawFPS();
    else DrawMousePosition(app.widgetManager->lastMouseX, app.widgetManager->lastMouseY);
    if (app.playingDemo) DrawDemoTime();
}

void Overlays::Draw() {
    if (!showFPS || !app.ddInterface->GetScreenImage()) return;
    Graphics screen(app.ddInterface->GetScreenImage());
    int top = app.height;
    for (Image* image : {rateSign.image.Get(), demoSign.image.Get()}) {
        if (!image) continue;
        top -= image->GetHeight();
        screen.DrawImage(image, app.width - image->GetWidth(), top);
    }
}

void Overlays::DrawFPS() {
    ++frames;
    const double passed = timer.GetDuration();
    if (!isFresh && passed < 1000) return;
    Write(rateSign, StrFormat("FPS: %d", isFresh ? 0 : int(frames * 1000.0 / passed + 0.5)));
    isFresh = false;
    frames = 0;
    timer.Start();
}

void Overlays::DrawMousePosition(int x, int y) { Write(rateSign, StrFormat("%d,%d", x, y)); }

void Overlays::DrawDemoTime() {
    const uint32_t now = platform::Milliseconds();
    if (demoSign.image && now - demoSignTick < 1000 / app.updateMultiplier) return;
    demoSignTick = now;
    Write(demoSign, ClockText(int64_t(app.demoPlayer->file.demoEndUpdate - app.updateCount) * app.frameTime));
}

void Overlays::Write(Sign& sign, const std::string& text) {
    constexpr int cMargin = 2, cLeastWidth = 50;
    if (!font) font = MakeRef<SysFont>("Tahoma", 8);
    if (!sign.image) {
        // A typeface that replaces a missing one may be wider.
        const int width = std::max(cLeastWidth, font->StringWidth("0000,000") + 2 * cMargin);
        sign.image = MakeRef<MemoryImage>(&app);
        sign.image->Create(width, font->GetHeight() + 2 * cMargin);
        sign.image->SetImageMode(false, false);
        sign.image->SetVolatile(true);
    }
    sign.text = text;
    Graphics graphics(sign.image.Get());
    graphics.SetColor(Color::Black);
    graphics.FillRect(0, 0, sign.image->GetWidth(), sign.image->GetHeight());
    graphics.SetFont(font.Get());
    graphics.SetColor(Color::White);
    graphics.DrawString(text, cMargin, cMargin + font->GetAscent());
    sign.image->BitsChanged();
}

}
