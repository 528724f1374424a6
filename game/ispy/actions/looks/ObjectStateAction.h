#pragma once
#include "game/ispy/actions/looks/Fade.h"
#include "game/ispy/objects/Object.h"

namespace ispy {

// Shows or hides an object, and makes it active or not.
class ObjectStateAction : public Action {
    void Read(const XmlNode& node) override {
        active = ReadTriState(node, "active");
        fade.Read(node);
    }

    void Run() override {
        Object* object = GetTarget();
        if (!object) return;
        ApplyTriState(active, object->active);
        if (fade.isWanted && fade.shows) object->taken = false;
        if (fade.isWanted) object->FadeStateLayer(fade.delay, fade.delay + fade.seconds, fade.shows);
    }

    TriState active = TriState::Keep;
    Fade fade;
};

}
