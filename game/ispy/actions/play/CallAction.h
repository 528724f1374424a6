#pragma once
#include "game/ispy/SceneHost.h"
#include "game/ispy/actions/Action.h"

namespace ispy {

// Calls a named function of the board that plays the scene.
class CallAction : public Action {
    void Read(const XmlNode& node) override {
        function = node.GetString("function");
        parameters = node.GetString("params");
    }

    void Run() override {
        if (Object* object = GetTarget(); object && GetHost())
            GetHost()->CallNamedHandler(function, *object, parameters);
    }

    std::string function, parameters;
};

}
