#include "game/boards/buttons/ISpyButtonContainer.h"

#include <utility>

#include "game/ispy/Level.h"

ISpyButton* ISpyButtonContainer::FindButton(int id) const {
    for (const auto& button : buttons)
        if (button->id == id) return button.get();
    return nullptr;
}

ISpyButton* ISpyButtonContainer::ButtonAt(int x, int y) const {
    if (scene && !buttons.empty()) {
        const ispy::Layer* layer = scene->LayerAt(x, y);
        return layer ? layer->ownerButton : nullptr;
    }
    for (const auto& button : buttons)
        if (button->HitTest(x, y)) return button.get();
    return nullptr;
}

bool ISpyButtonContainer::MouseMove(int x, int y) {
    ISpyButton* next = current && current->IsPressed() ? current : ButtonAt(x, y);
    if (next != current) MouseLeave();
    current = next;
    if (current) current->MouseMove(x, y);
    return current;
}

void ISpyButtonContainer::MouseDown(int x, int y, int clickCode) {
    if (current) current->MouseDown(x, y, clickCode);
}

void ISpyButtonContainer::MouseUp(int x, int y, int clickCode) {
    if (current) current->MouseUp(x, y, clickCode);
}

// A button that is held down must still hear of its release.
void ISpyButtonContainer::MouseLeave() {
    if (!current) return;
    current->MouseLeave();
    if (!current->IsPressed()) current = nullptr;
}
