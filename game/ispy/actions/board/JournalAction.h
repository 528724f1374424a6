#pragma once
#include <utility>

#include "game/ispy/SceneHost.h"
#include "game/ispy/SceneServices.h"
#include "game/ispy/actions/Action.h"

namespace ispy {

// Adds to the journal, and opens it or draws attention to it.
class JournalAction : public Action {
    void Read(const XmlNode& node) override {
        IgnoreSoundAndOnce();
        condition.clear();
        level = node.GetFloat("level");
        subLevel = node.GetFloat("sub_level");
        show = node.GetBool("show");
    }

    bool Counts() const override { return true; }

    void WriteJournal() override {
        SceneServices::Current()->ExtendJournal(level, subLevel);
        isWritten = true;
    }

    void Run() override {
        SceneServices& services = *SceneServices::Current();
        if (!std::exchange(isWritten, false)) services.ExtendJournal(level, subLevel);
        if (GetHost() && GetHost()->isUnseen) return;
        if (show) services.ShowJournal();
        else if (level > 0 || subLevel > 0) services.HideJournal();
    }

    float level = 0, subLevel = 0;
    bool show = false;
    bool isWritten = false;  // ahead of its turn, so the journal may be further on by then
};

}
