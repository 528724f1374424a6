#include "game/shell/screens/CursorWidget.h"

#include <algorithm>

#include "framework/display/Graphics.h"
#include "game/boards/BaseBoard.h"
#include "game/shell/BaseApp.h"

CursorWidget::CursorWidget() {
    mouseVisible = false;
    clip = false;  // it has no size of its own
}

void CursorWidget::SetDragImage(const Point* start, Lumo::Image* image) {
    if (start && image) Flights.push_back({*start, image});
    DragImage = image;
    DragOffsetX = image ? -(image->GetWidth() / 2) : 0;
    DragOffsetY = image ? -(image->GetHeight() / 2) : 0;
    MarkDirty();
}

void CursorWidget::Clear() {
    DragImage = nullptr;
    TransferAnimation = nullptr;
    Flights.clear();
}

void CursorWidget::Update() {
    Widget::Update();
    parent->BringToFront(this);
    MarkDirty();
}

void CursorWidget::UpdatePartial(float fraction) {
    const float seconds = fraction * 0.01f;
    if (!Flights.empty()) {
        if ((Flights.front().time += seconds) > cFlightTime) Flights.pop_front();
    } else if (TransferAnimation) {
        TransferAnimation->UpdateEffectors(seconds);
    }
}

void CursorWidget::Draw(Lumo::Graphics& graphics) {
    if (BaseBoard* board = gBaseApp ? gBaseApp->GetCurrentBaseBoard() : nullptr) board->DrawCursorLayer(graphics);
    const Lumo::LumoAppBase& app = *manager->app;
    const platform::Place pointer = platform::PointerPosition();
    const platform::Box client = platform::ClientBox(app.hwnd);
    int cursorX = pointer.x - client.x, cursorY = pointer.y - client.y;
    manager->RemapMouse(cursorX, cursorY);
    const int x = cursorX + DragOffsetX, y = cursorY + DragOffsetY;
    if (!Flights.empty()) {
        const Flight& flight = Flights.front();
        const float progress = flight.time / cFlightTime;
        auto between = [progress](int from, int to) { return int(float(from) + float(to - from) * progress); };
        graphics.DrawImage(flight.image, between(flight.start.x, x), between(flight.start.y, y));
    } else if (DragImage) {
        graphics.DrawImage(DragImage, std::min(x, app.width - DragImage->GetWidth()),
                           std::min(y, app.height - DragImage->GetHeight()));
    }
    if (!TransferAnimation) return;
    TransferAnimation->SetCenter(float(cursorX), float(cursorY));
    TransferAnimation->Draw(graphics);
}
