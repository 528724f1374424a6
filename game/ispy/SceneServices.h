#pragma once
#include <string>

#include "framework/display/geometry/Rect.h"
#include "framework/ui/fonts/ImageFont.h"
#include "game/graphic/GameServices.h"

class ZoomHandler;
namespace Lumo {
class Widget;
}

namespace ispy {

// What scenes ask of the game, whatever screen shows them. What they ask of the board that plays them is in SceneHost.
class SceneServices : public graphic::GameServices {
public:
    static SceneServices* Current() { return dynamic_cast<SceneServices*>(GameServices::Current()); }

    // Words and colours.
    virtual std::string GetText(const std::string& id) const = 0;
    virtual std::string ExpandLevelPlaceholders(const std::string& reference) = 0;
    virtual Lumo::Ref<Lumo::ImageFont> LoadCachedFont(const std::string& path) = 0;
    virtual Color GetCloseUpBackdrop() const = 0;

    // The board on the screen, if there is one.
    virtual void Teach(const std::string& lesson) = 0;
    virtual void Talk(const std::string& dialog) = 0;
    virtual void Zoom(const Rect& source, const Rect& target, float seconds, float holdSeconds, ZoomHandler*) = 0;
    virtual void OfferSkip(bool on, float seconds) = 0;
    virtual bool Cover(Lumo::Widget& widget) = 0;  // covers the whole screen; false without a board
    virtual void PinCursor(bool on) = 0;           // while it is pinned, the mouse does nothing

    // The journal.
    virtual void ExtendJournal(float level, float subLevel) = 0;  // never moves back
    virtual void ShowJournal() = 0;
    virtual void HideJournal() = 0;  // makes the book in the play frame sparkle: it has a new entry

    virtual void WarnInLog(const std::string& problem) = 0;
};

}
