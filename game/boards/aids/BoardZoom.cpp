#include "game/boards/aids/BoardZoom.h"

#include <algorithm>

#include "framework/display/Graphics.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/effectors/Modifiers.h"
#include "game/shell/BaseApp.h"

// Only whole factors.
static Rect Magnified(const Rect& screen, const Rect& source, const Rect& target) {
    auto factor = [](int from, int to) { return from > 0 ? std::clamp(to / from, 1, 30) : 1; };
    const int across = factor(source.width, target.width), down = factor(source.height, target.height);
    auto middle = [](int start, int size) { return int(std::clamp(start + 0LL + size / 2, -10000LL, 10000LL)); };
    return {middle(target.x, target.width) - middle(source.x, source.width) * across,
            middle(target.y, target.height) - middle(source.y, source.height) * down, screen.width * across,
            screen.height * down};
}

// The player can do nothing meanwhile, so a file must not make him wait for ever.
static float BearableTime(float seconds) { return seconds > 0 ? std::min(seconds, 30.0f) : 0; }

BoardZoom::BoardZoom(BaseApp& app, const Lumo::Ref<Lumo::Image>& snapshot, const Rect& source, const Rect& target,
                     float zoomTime, float holdTime, ZoomHandler* handler)
    : app(app),
      snapshot(snapshot),
      start(0, 0, app.width, app.height),
      end(Magnified(start, source, target)),
      zoomTime(BearableTime(zoomTime)),
      holdTime(BearableTime(holdTime)),
      handler(handler),
      blocksInput(handler && handler->BlocksInput()),
      pin(app.CursorPinCount) {}

void BoardZoom::Update(float seconds) {
    if (handler) {
        const ZoomState asked = handler->Update(state, seconds);
        if (asked != state && asked == ZoomState::ZoomingOut) Enter(asked);
        else state = asked;
    }
    Advance(seconds);
    HoldMouse();
}

void BoardZoom::Advance(float seconds) {
    using enum ZoomState;
    if (state == Created) Enter(ZoomingIn);
    else if (state == ZoomingIn && (clock += seconds) > zoomTime) Enter(Holding);
    else if (state == Holding && (holdTime -= seconds) < 0) Enter(ZoomingOut);
    else if (state == ZoomingOut && (clock -= seconds) < 0) Enter(Finished);
}

void BoardZoom::Enter(ZoomState next) { state = handler ? handler->OnZoomState(next) : next; }

// While the mouse is held, the release of the click that began the zoom would be dropped, and the next click would go
// to the widget that got the first.
void BoardZoom::HoldMouse() {
    const bool holds = blocksInput && state != ZoomState::WaitingForClick && state != ZoomState::Finished;
    if (holds && !pin.IsHeld()) app.widgetManager->SendPendingMouseUps();
    pin.Hold(holds);
}

void BoardZoom::ReleaseMouse() {
    blocksInput = false;
    pin.Hold(false);
}

Rect BoardZoom::GetPlace() const {
    const float progress = zoomTime > 0 ? CosEaseInOut(std::clamp(clock / zoomTime, 0.0f, 1.0f)) : 1;
    auto between = [progress](int from, int to) { return RoundToInt(Lerp(float(from), float(to), progress)); };
    return {between(start.x, end.x), between(start.y, end.y), between(start.width, end.width),
            between(start.height, end.height)};
}

void BoardZoom::Draw(Lumo::Graphics& graphics) const {
    const Rect place = GetPlace();
    if (place.Intersection(start) != start) graphics.DrawImage(snapshot.Get(), 0, 0);
    graphics.DrawImageStretched(snapshot.Get(), place.x, place.y, place.width, place.height);
    if (handler) handler->Draw(graphics);
}
