#pragma once
#include "game/ispy/objects/Object.h"

namespace ispy {

// Makes an object deaf to clicks for a while.
class IgnoreAction : public Action {
    void Read(const XmlNode& node) override {
        IgnoreSoundAndOnce();
        seconds = node.GetFloat("time");
        reset = node.GetBool("reset");
    }

    void Run() override {
        Object* object = GetTarget();
        if (!object) return;
        if (reset) object->SetIgnoreTime(-1);
        object->SetIgnoreTime(seconds);
    }

    float seconds = 0;
    bool reset = false;
};

}
