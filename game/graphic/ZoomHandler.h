#pragma once

namespace Lumo {
class Graphics;
}

enum class ZoomState { Created, ZoomingIn, Holding, ZoomingOut, Finished, WaitingForClick };

// Follows a board's zoom, and may steer it: OnZoomState and Update return the state to continue with. A handler that
// blocks input leaves CursorPinCount alone: the zoom holds the mouse, except while it waits for a click.
class ZoomHandler {
public:
    virtual ~ZoomHandler() = default;
    virtual ZoomState OnZoomState(ZoomState state) = 0;
    virtual ZoomState Update(ZoomState state, float seconds) = 0;
    virtual void Draw(Lumo::Graphics& graphics) = 0;
    virtual bool BlocksInput() const = 0;
};
