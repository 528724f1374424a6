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

CursorFlight::~CursorFlight() {
    if (IsRunning()) --app.CursorPinCount;
}

void CursorFlight::Start() {
    if (IsRunning()) return;
    platform::Place pointer = platform::PointerPosition();
    platform::Box client = platform::ClientBox(app.hwnd);
    from = current = {pointer.x, pointer.y};
    to.x = client.x + app.width / 2 + CRand() % 200 - 100;
    to.y = client.y + app.height / 2 + CRand() % 200 - 100;
    radius = float(50 + CRand() % 50);
    turn = Lerp(2, 4, float(CRand() % 10000) * 0.0001f) * 2 * Pi;
    clock = 0;
    ++app.CursorPinCount;
}

void CursorFlight::Update(float seconds) {
    if (!IsRunning()) return;
    clock += seconds;
    if (clock > Duration) {
        Finish();
        return;
    }
    float progress = clock / Duration;
    FloatPoint base = LerpPoint(from, to, progress);
    float swing = std::sin(progress * Pi) * radius;
    current = {int(base.x + swing * std::cos(turn * progress)), int(base.y + swing * std::sin(turn * progress))};
    if (!app.windowedNow) {
        current.x = std::clamp(current.x, 0, app.width - 1);
        current.y = std::clamp(current.y, 0, app.height - 1);
    }
    platform::SetPointerPosition({current.x, current.y});
}

void CursorFlight::Finish() {
    clock = -1;
    --app.CursorPinCount;
    platform::Box client = platform::ClientBox(app.hwnd);
    int x = to.x - client.x, y = to.y - client.y;
    app.widgetManager->RemapMouse(x, y);
    app.widgetManager->MouseMove(x, y);
}
