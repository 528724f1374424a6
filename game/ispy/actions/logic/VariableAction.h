#pragma once
#include "game/ispy/Level.h"

namespace ispy {

// Gives a variable its value.
class VariableAction : public Action {
    void Read(const XmlNode& node) override {
        IgnoreSoundAndOnce();
        name = node.GetString("var");
        value = node.GetString("value");
        global = node.GetBool("global");
    }

    bool Counts() const override { return true; }

    void Run() override {
        GetLevel().ChangeFlags([this](Flags& flags) { flags.SetVariable(name, value, global); });
    }

    std::string name, value;
    bool global = false;
};

}
