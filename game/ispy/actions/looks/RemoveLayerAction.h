#pragma once
#include "game/ispy/Level.h"

namespace ispy {

// Takes a layer out of the scene for good.
class RemoveLayerAction : public Action {
    void Read(const XmlNode& node) override {
        name = node.GetString("layer");
        finish = node.GetBool("finish");
    }

    void Run() override {
        if (!name.empty() && GetTargetLayer(name)) GetLevel().RemoveLayer(name, finish);
    }

    std::string name;
    bool finish = false;
};

}
