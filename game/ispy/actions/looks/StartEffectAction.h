#pragma once
#include "game/ispy/Level.h"
#include "game/ispy/effects/EffectFactory.h"

namespace ispy {

// Plays its own effects on an object.
class StartEffectAction : public Action {
public:
    void SetPaths(const std::shared_ptr<MovePaths>& paths) override {
        for (const auto& effect : effects) effect->SetPaths(paths);
    }
    void Reset() override {
        for (const auto& effect : effects) effect->Stop();
    }

private:
    void Read(const XmlNode& node) override { CreateNamedEffect(owner, node, GetLevel().offset, effects); }

    void Run() override {
        Object* object = GetTarget();
        if (!object) return;
        for (const auto& effect : effects) {
            effect->object = object;
            effect->Start();
        }
    }

    Effects effects;
};

}
