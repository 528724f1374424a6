#pragma once
#include "framework/app/diagnosis/TellProblem.h"
#include "game/ispy/Level.h"

namespace ispy {

// Runs one of an object's named scripts.
class FunctionAction : public Action {
    void Read(const XmlNode& node) override {
        function = node.GetString("function");
        if (function.empty()) function = node.GetString("func");
    }

    bool Counts() const override { return true; }

    void Run() override {
        Object* object = GetTarget();
        if (!object) return;
        // A name made from variables need not exist for each of their values.
        const bool isMadeUp = function.find('{') != std::string::npos;
        if (!isMadeUp && !object->HasFunction(function))
            TellProblem(place, "there is no function \"" + function + "\"");
        object->CallFunction(isMadeUp ? GetLevel().flags.Substitute(function) : function);
    }

    std::string function;
};

}
