#pragma once
#include <string>

#include "framework/ui/controls/ButtonWidget.h"
#include "tests/player/Player.h"

// Waits until dialogs have slid to their places, clicks the topmost button with that label, and waits for the outcome.
inline bool PressLabel(Player& player, const std::string& label) {
    const float slide = player.App().WindowAnimationTime + 0.1f;
    player.Wait(slide);
    const auto* button = player.Find<Lumo::ButtonWidget>([&](auto& each) { return each.label == label; });
    if (!button) return false;
    player.Click(*button);
    player.Wait(slide);
    return true;
}
