#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "game/ispy/buttons/ISpyButton.h"

// Owns the scene buttons of a screen, which passes on its mouse events.
class ISpyButtonContainer {
public:
    template <class Button> Button* Add(std::unique_ptr<Button> button) {
        Button* added = button.get();
        buttons.push_back(std::move(button));
        return added;
    }
    ISpyButton* FindButton(int id) const;  // null when there is none
    ISpyButton* ButtonAt(int x, int y) const;
    std::optional<Point> FindSpotOf(int id, const Rect& within) const;  // where a click reaches that button

    bool MouseMove(int x, int y);  // whether a button has the mouse; one that is held down keeps it
    void MouseDown(int x, int y, int clickCode);
    void MouseUp(int x, int y, int clickCode);
    void MouseLeave();

    ispy::Level* scene = nullptr;  // if set, a layer over a button hides it from the mouse
    std::vector<std::unique_ptr<ISpyButton>> buttons;
    ISpyButton* current = nullptr;  // has the mouse
};
