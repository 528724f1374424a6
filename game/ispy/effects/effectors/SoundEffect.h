#pragma once
#include <algorithm>
#include <utility>

#include "game/graphic/effectors/SoundEffector.h"
#include "game/ispy/effects/effectors/EffectorEffect.h"

namespace ispy {

// Plays a sound some time after its start.
class SoundEffect : public EffectorEffect {
    void Read(const XmlNode& node) override {
        constexpr float longestStep = 0.1f;  // a sound is not heard if one step passes over its window
        window = ReadStartEnd(node);
        window.end = std::max(window.end, window.start + longestStep);
        name = std::exchange(sound, "");
    }

    Lumo::Ref<graphic::Effector> PrepareStart(const graphic::Graphic&) override {
        if (window.start <= 0 && !MayBeHeard()) return new graphic::Effector(window);
        return new graphic::SoundEffector(window, name);
    }

    graphic::TimeWindow window;
    std::string name;
};

}
