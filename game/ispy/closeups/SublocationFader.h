#pragma once
#include "game/graphic/nodes/Graphic.h"

namespace ispy {

class Level;
class SubLocationBase;

// Blends a close-up in and out over the scene behind it. Neither moves meanwhile.
class SublocationFader {
public:
    enum class Event { None, Opened, Closed };

    virtual ~SublocationFader() = default;

    // A request for a fade is ignored while another one runs.
    virtual void CaptureOpen(Level& scene, SubLocationBase& closeUp) = 0;
    void StartOpen() { Start(Event::Opened); }
    virtual void CaptureClose(SubLocationBase& closeUp) = 0;
    void StartClose() { Start(Event::Closed); }

    Event Update(float seconds);
    virtual void Draw(Lumo::Graphics& graphics);
    bool IsIdle() const { return coming == Event::None; }
    bool IsOpening() const { return coming == Event::Opened; }

protected:
    virtual Color GetBackdropColor() const = 0;  // while it is open

    Lumo::Ref<graphic::Graphic> backdrop, picture;  // null until the first capture

private:
    void Start(Event end);

    Event coming = Event::None;
};

}
