#pragma once
#include "game/graphic/nodes/AnimatedImageGraphic.h"
#include "game/ispy/actions/Action.h"
#include "game/ispy/actions/TriState.h"
#include "game/ispy/layers/Layer.h"

namespace ispy {

// Controls a layer's animation. "play" and "loop" mean the opposite of what they say; scene files rely on that.
class AnimationAction : public Action {
    void Read(const XmlNode& node) override {
        name = node.GetString("layer");
        pause = ReadTriState(node, "play");
        playOnce = ReadTriState(node, "loop");
        if (node.HasAttribute("frame")) frame = node.GetInt("frame");
    }

    void Run() override {
        const Layer* layer = GetTargetLayer(name);
        auto* animation = layer ? layer->GetAnimation() : nullptr;
        if (!animation) return;
        const bool hasEnded = animation->once && animation->IsAtEnd();
        ApplyTriState(pause, animation->stopped);
        ApplyTriState(playOnce, animation->once);
        if (playOnce == TriState::Clear) {
            if (hasEnded && pause == TriState::Keep) animation->Resume();
            animation->SetFrame(0);
        }
        if (pause == TriState::Clear) animation->SetFrame(frame);
    }

    std::string name;
    TriState pause = TriState::Keep, playOnce = TriState::Keep;
    int frame = -1;
};

}
