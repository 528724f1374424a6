#include "game/ispy/buttons/ISpyButtonContainer.h"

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

std::optional<Point> ISpyButtonContainer::FindSpotOf(int id, const Rect& within) const {
    constexpr int step = 4;
    const ISpyButton* button = FindButton(id);
    if (!button || !button->GetCurrentLayer()) return std::nullopt;
    auto reaches = [&](Point at) { return button->CanBeClickedAt(at.x, at.y) && ButtonAt(at.x, at.y) == button; };
    const Rect area = button->GetCurrentLayer()->GetRect().Intersection(within);
    const Point middle{area.x + area.width / 2, area.y + area.height / 2};
    if (!area.IsEmpty() && reaches(middle)) return middle;
    for (Point at{0, area.y}; at.y < area.y + area.height; at.y += step)
        for (at.x = area.x; at.x < area.x + area.width; at.x += step)
            if (reaches(at)) return at;
    return std::nullopt;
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

// A button that is held down must still get its release.
void ISpyButtonContainer::MouseLeave() {
    if (!current) return;
    current->MouseLeave();
    if (!current->IsPressed()) current = nullptr;
}
