#pragma once
#include "game/ispy/SceneHost.h"
#include "game/ispy/actions/Action.h"

namespace ispy {

// Switches the spot of light of a dark scene.
class ActivateSpot : public Action {
    void Read(const XmlNode& node) override { activate = node.GetBool("activate"); }

    void Run() override {
        if (GetHost()) GetHost()->spotActive = activate;
    }

    bool activate = false;
};

}
