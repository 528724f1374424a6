#include "game/graphic/animation/Sequence.h"

int Sequence::GetFrameIndex() const {
    float step = GetStep();
    int last = int(steps.size()) - 1;
    return step > -1 && step < float(last) ? int(step) : last;
}

bool Sequence::IsFinished() const { return steps.empty() || GetStep() >= float(steps.size()); }
