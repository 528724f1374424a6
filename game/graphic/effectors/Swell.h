#pragma once
#include "game/graphic/effectors/ScaleAdvEffector.h"

namespace graphic {

// Scales a node evenly, slowly at first.
inline Lumo::Ref<Effector> Swell(const TimeWindow& window, float from, float to) {
    return new ScaleAdvEffector(window, from, to, from, to, new modifiers::SinExpand);
}

}
