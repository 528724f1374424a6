#pragma once
#include <vector>

#include "game/ispy/Condition.h"
#include "game/ispy/Level.h"

namespace ispy {

// Sets and clears flags. All its conditions are tested before the first change.
class ChangeFlagAction : public Action {
    struct Change {
        std::string condition, set, clear;
    };

    void Read(const XmlNode& node) override {
        changes.push_back({"", ReadFlags(node, "set"), ReadFlags(node, "clear")});
        for (XmlNode child = node.GetChild("Condition"); child.IsValid(); child.Next())
            changes.push_back({ReadCondition(child, "state"), ReadFlags(child, "set"), ReadFlags(child, "clear")});
    }

    bool Counts() const override { return true; }

    void Run() override {
        std::vector<const Change*> due;
        for (const Change& change : changes)
            if (owner->Holds(change.condition)) due.push_back(&change);
        GetLevel().ChangeFlags([&due](Flags& flags) {
            for (const Change* change : due) {
                flags.SetFlags(change->set);
                flags.ClearFlags(change->clear);
            }
        });
    }

    std::vector<Change> changes;
};

}
