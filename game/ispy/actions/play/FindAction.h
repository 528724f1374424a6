#pragma once
#include "game/ispy/SceneHost.h"
#include "game/ispy/actions/Action.h"

namespace ispy {

// Finds an object as a click would.
class FindAction : public Action {
    bool Counts() const override { return true; }

    void Run() override {
        if (Object* object = GetTarget(); object && GetHost()) GetHost()->FindTarget(object);
    }
};

}
