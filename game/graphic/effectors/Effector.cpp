#include "game/graphic/effectors/Effector.h"

#include "game/graphic/Numbers.h"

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
    if (!window.endless && HasEnded()) {
        time = window.end;
        if (target) Apply();
        Finish();
        return;
    }
    if (!window.endless && !HasStarted()) return;
    bool starts = !started;
    started = true;
    if (starts && target) OnStart();
    if (target) Apply();
}

void Effector::Finish() {
    active = started = false;
    if (target) OnFinish();
}

float Effector::GetLinearProgress() const { return NormalizeInRange({window.start, window.end}, time); }

}
