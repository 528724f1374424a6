#pragma once
#include "game/ispy/SceneHost.h"
#include "game/ispy/actions/Action.h"

namespace ispy {

// Switches a dark scene's spotlight on or off.
class ActivateSpot : public Action {
    void Read(const XmlNode& node) override { activate = node.GetBool("activate"); }

    void Run() override {
        if (GetHost()) GetHost()->spotActive = activate;
    }

    bool activate = false;
};

}
