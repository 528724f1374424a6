#include "game/frame/panels/K7Goal.h"

#include <algorithm>

#include "framework/app/xml/XmlFile.h"
#include "game/frame/buttons/TabButton.h"
#include "game/ispy/closeups/SubLocationBase.h"

void K7Goal::Load(XmlFile& interfaceFile, const std::string& levelGoal) {
    const XmlNode element = interfaceFile.GetChild("Goal");
    LoadPanel(element, element);
    goals = {{levelGoal, nullptr}};
    SetText(levelGoal);
}

void K7Goal::Follow(const ispy::SubLocationBase* closeUp) {
    if (goals.empty() || goals.back().owner == closeUp || (closeUp && closeUp->goalText.empty())) return;
    const auto known = std::ranges::find(goals, closeUp, &Goal::owner);
    if (known != goals.end()) {
        goals.erase(known + 1, goals.end());
    } else {
        goals.push_back({closeUp->goalText, closeUp});
        BringUp();
    }
    SetText(goals.back().text);
}

void K7Goal::OnTextChanged() {
    if (goals.size() == 1 && onLevelGoalShown) onLevelGoalShown();
}
