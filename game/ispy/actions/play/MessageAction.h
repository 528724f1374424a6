#pragma once
#include "game/ispy/SceneHost.h"
#include "game/ispy/actions/Action.h"

namespace ispy {

// Says something in the small box.
class MessageAction : public Action {
    void Read(const XmlNode& node) override { textId = node.GetString("message"); }

    void Run() override {
        if (GetHost()) GetHost()->ShowSmallHint(nullptr, textId);
    }

    std::string textId;
};

}
