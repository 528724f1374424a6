#pragma once
#include <cmath>

#include "game/ispy/actions/Action.h"
#include "game/shell/BaseApp.h"

namespace ispy {

// Lets the journal grow, and opens it or draws the eye to it.
class JournalAction : public Action {
    void Read(const XmlNode& node) override {
        IgnoreSoundAndOnce();
        condition.clear();
        level = node.GetFloat("level");
        subLevel = node.GetFloat("sub_level");
        show = node.GetBool("show");
    }

    void Run() override {
        PlayerProfile& player = gBaseApp->Profiles->GetCurrent();
        const auto reach = [&player](float value) { player.journalShownValue = player.journalValue = value; };
        if (level > 0 && level + 0.01f > player.journalValue) reach(level);
        const float step = subLevel + std::trunc(player.journalValue.load());
        if (subLevel > 0 && step > player.journalValue) reach(step);
        if (show) gBaseApp->ShowJournal();
        else if (level > 0 || subLevel > 0) gBaseApp->HideJournal();
    }

    float level = 0, subLevel = 0;
    bool show = false;
};

}
