#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/display/images/Image.h"
#include "game/boards/CursorPin.h"
#include "game/graphic/ZoomHandler.h"

class BaseApp;

// Magnifies a picture of the board until the middle of `source` lies on that of `target`, holds it, and goes back.
class BoardZoom {
public:
    // The handler may be null. It is not used after the last Update or Draw, so it may die first.
    BoardZoom(BaseApp& app, const Lumo::Ref<Lumo::Image>& snapshot, const Rect& source, const Rect& target,
              float zoomTime, float holdTime, ZoomHandler* handler);

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;
    Rect GetPlace() const;  // of the whole picture, now
    bool IsFinished() const { return state == ZoomState::Finished; }
    void ReleaseMouse();  // for the rest of the zoom

private:
    void Advance(float seconds);
    void Enter(ZoomState next);
    void HoldMouse();

    BaseApp& app;
    Lumo::Ref<Lumo::Image> snapshot;
    Rect start, end;
    float zoomTime, holdTime;
    ZoomHandler* handler;
    ZoomState state = ZoomState::Created;
    float clock = 0;
    bool blocksInput;
    CursorPin pin;
};
