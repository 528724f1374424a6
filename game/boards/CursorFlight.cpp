#include "game/boards/CursorFlight.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "framework/app/basics/Helpers.h"
#include "game/graphic/Numbers.h"
#include "game/shell/BaseApp.h"
#include "platform/window/Window.h"

namespace {

constexpr float Duration = 1.5f;
constexpr float Pi = std::numbers::pi_v<float>;

}

CursorFlight::CursorFlight(BaseApp& app) : app(app), pin(app.CursorPinCount) {}

// In full screen the picture is stretched, and may have bars beside it.
Point CursorFlight::ToDesktop(Point inGame) const {
    const platform::Box client = platform::ClientBox(app.hwnd);
    const Rect &window = app.widgetManager->mouseSource, &picture = app.widgetManager->mouseDestination;
    if (picture.IsEmpty()) return {client.x + inGame.x, client.y + inGame.y};
    return {client.x + window.x + (inGame.x - picture.x) * window.width / picture.width,
            client.y + window.y + (inGame.y - picture.y) * window.height / picture.height};
}

void CursorFlight::Start() {
    if (IsRunning()) return;
    const platform::Place pointer = platform::PointerPosition();
    from = current = {pointer.x, pointer.y};
    goal = {app.width / 2 + CRand() % 200 - 100, app.height / 2 + CRand() % 200 - 100};
    to = ToDesktop(goal);
    radius = float(50 + CRand() % 50);
    turn = Lerp(2, 4, float(CRand() % 10000) * 0.0001f) * 2 * Pi;
    clock = 0;
    pin.Hold(true);
}

void CursorFlight::Update(float seconds) {
    if (!IsRunning()) return;
    clock += seconds;
    const float progress = std::min(clock / Duration, 1.0f);
    const FloatPoint base = LerpPoint(from, to, progress);
    const float swing = clock < Duration ? std::sin(progress * Pi) * radius : 0;
    current = {int(base.x + swing * std::cos(turn * progress)), int(base.y + swing * std::sin(turn * progress))};
    if (!app.windowedNow) {
        const Point first = ToDesktop({0, 0}), last = ToDesktop({app.width - 1, app.height - 1});
        current = {std::clamp(current.x, first.x, last.x), std::clamp(current.y, first.y, last.y)};
    }
    wasPutBack = false;
    platform::SetPointerPosition({current.x, current.y});
    if (clock <= Duration) return;
    Stop();
    app.widgetManager->MouseMove(goal.x, goal.y);
}

// Putting the pointer back is a mouse move, too, and it may never get there: a stretched picture rounds its place, and
// the edge of the screen stops it. So only one move in each step is answered; otherwise the next step would never come.
void CursorFlight::PutPointerBack() {
    const platform::Place pointer = platform::PointerPosition();
    if (!IsRunning() || Point(pointer.x, pointer.y) == current || std::exchange(wasPutBack, true)) return;
    platform::SetPointerPosition({current.x, current.y});
}
