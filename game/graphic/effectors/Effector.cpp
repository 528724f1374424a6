#include "game/graphic/effectors/Effector.h"

#include <utility>

#include "game/graphic/Numbers.h"
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

Effector::Effector(const Effector& other)
    : RefCounted(other), window(other.window), time(other.time), active(other.active), started(other.started) {}

void Effector::ReplaceTarget(Graphic* old, Graphic* now) {
    if (target == old) target = now;
}

void Effector::Update(float seconds) {
    time += seconds;
    Process();
}

void Effector::Process() {
    if (!active) return;
    const bool ends = !window.endless && HasEnded();
    if (!ends && !window.endless && !HasStarted()) return;
    const bool starts = !std::exchange(started, true);
    if (starts && target)
        for (const auto& older : target->effectors) older->GiveWayTo(*this);
    if (ends) time = window.end;
    else if (starts && target) OnStart();
    if (target) Apply();
    if (ends) Finish();
}

void Effector::GiveWayTo(const Effector& newer) {
    if (&newer == this || target != newer.target || !started || window.endless || !IsReplacedBy(newer)) return;
    ReplaceTarget(target, nullptr);
    time = window.end;
    Finish();
}

void Effector::Finish() {
    active = started = false;
    if (target) OnFinish();
}

float Effector::GetLinearProgress() const { return NormalizeInRange({window.start, window.end}, time); }

}
