#pragma once

namespace Lumo {
class Graphics;
}

namespace ispy {

// A close-up that handles the mouse and the drawing itself, in place of the scene's host.
class SubLocationInterface {
public:
    virtual void Update(float /*seconds*/) {}
    virtual void MouseMove(int /*x*/, int /*y*/) {}
    virtual void MouseDrag(int /*x*/, int /*y*/) {}
    virtual void MouseDown(int /*x*/, int /*y*/, int /*clickCode*/) {}
    virtual void MouseUp(int /*x*/, int /*y*/, int /*clickCode*/) {}
    virtual void UpdateCursor() {}
    virtual void DrawScene(Lumo::Graphics&) {}
    virtual void DrawOverlay(Lumo::Graphics&) {}
    virtual void DrawFound(Lumo::Graphics&) {}

protected:
    ~SubLocationInterface() = default;
};

}
