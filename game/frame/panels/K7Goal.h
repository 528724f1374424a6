#pragma once
#include <functional>

#include "game/frame/panels/TextPanel.h"

class XmlFile;
namespace ispy {
class SubLocationBase;
}

// Says what is to be done: in the level, or in the close-up that is open over it.
class K7Goal : public TextPanel {
public:
    using TextPanel::TextPanel;
    void Load(XmlFile& interfaceFile, const std::string& levelGoal);

    void SetText(const std::string& newText) { ChangeText(newText); }
    // At every step, with the topmost close-up, or null. One without a goal changes nothing.
    void Follow(const ispy::SubLocationBase* closeUp);

    std::function<void()> onLevelGoalShown;  // a board with a task list brings that back

private:
    struct Goal {
        std::string text;
        const ispy::SubLocationBase* owner;
    };
    void OnTextChanged() override;

    std::vector<Goal> goals;  // the level's is the first
};
