#pragma once
#include <cstdint>
#include <memory>
#include <string>

#include "platform/window/Window.h"

// The Flash control, as the module "flash.ocx" offers it: it plays a film without a window of its own, and paints
// wherever it is asked to. Rectangles are in the window's pixels.
namespace platform {

// Where a control is shown.
class FlashSite {
public:
    virtual ~FlashSite() = default;
    virtual void InvalidateRect(const Box* box) = 0;  // null: everything
};

class FlashEvents {
public:
    virtual ~FlashEvents() = default;
    virtual void FSCommand(const std::string& command, const std::string& arguments) = 0;
    virtual void Problem(const std::string& movie, const std::string& problem) = 0;
};

class FlashControl {
public:
    enum class Mouse { Move, Drag, Down, Up };  // of the left button

    virtual ~FlashControl() = default;

    virtual void SetObjectRect(const Box& box) = 0;
    virtual void SetQuality(const std::string& name) = 0;  // "Low", "Medium" or "High"
    virtual void SetMovie(const std::string& path) = 0;    // it waits at its first frame

    // It stops on its last frame.
    virtual bool Play() = 0;  // false without a film
    virtual void StopPlay() = 0;
    virtual void Rewind() = 0;
    virtual void GotoFrame(int frame) = 0;
    virtual void Advance(float seconds) = 0;  // passes on the film's commands

    virtual bool IsPlaying() const = 0;
    virtual int CurrentFrame() const = 0;  // -1 without a film
    virtual std::string GetVariable(const std::string& name) const = 0;

    // Draws `part` of the film, without its background, over a picture as large as the control (0xAARRGGBB).
    virtual void Draw(uint32_t* pixels, const Box& part) = 0;

    virtual void OnMouse(Mouse event, int x, int y) = 0;
    virtual bool WantsHandCursor() const = 0;
};

// The type of the module's function "CreateControl". Site and events must outlive the control.
using CreateFlashControl = std::unique_ptr<FlashControl>(FlashSite& site, FlashEvents& events);

// Registers the module, once. Code that binds it calls this before main(), so that tests can replace it later.
bool OfferFlashControl();

}
