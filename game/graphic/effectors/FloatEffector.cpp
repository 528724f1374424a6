#include "game/graphic/effectors/FloatEffector.h"

#include <cmath>

#include "game/graphic/Numbers.h"
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

float FloatEffector::LegDuration() const { return std::hypot(next.x - previous.x, next.y - previous.y) / speed; }

void FloatEffector::Update(float seconds) {
    legTime += seconds;
    Effector::Update(seconds);
}

void FloatEffector::Apply() {
    if (!(speed > 0)) return target->SetOffset(previous.x, previous.y);
    if (LegDuration() <= legTime) {
        previous = next;
        legTime = 0;
        next.x = float(RandomBelow(offsets.width) + offsets.x);
        next.y = float(RandomBelow(offsets.height) + offsets.y);
    }
    float duration = LegDuration();
    FloatPoint drifted = LerpPoint(previous, next, duration > 0 ? legTime / duration : 1);
    target->SetOffset(drifted.x, drifted.y);
}

}
