#pragma once
#include "game/ispy/SceneHost.h"
#include "game/ispy/actions/Action.h"

namespace ispy {

// Gives the player an item, or takes it away.
class InventoryAction : public Action {
    void Read(const XmlNode& node) override {
        IgnoreSoundAndOnce();
        add = node.GetBool("add");
    }

    void Run() override {
        Object* item = GetTarget();
        if (item && GetHost()) add ? GetHost()->AddInventoryItem(*item) : GetHost()->RemoveInventoryItem(*item);
    }

    bool add = false;
};

}
