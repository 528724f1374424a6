#pragma once
#include "audio/AbstractSoundSystem.h"
#include "framework/app/basics/Helpers.h"

// The uneven clicking of a text that is being typed.
class TypingSound {
public:
    void Step(AbstractSoundSystem& sounds) {
        if (steps++ < 3 + Rand(6)) return;
        sounds.Play("char_type");
        steps = 0;
    }

private:
    int steps = 0;  // since the last click
};
