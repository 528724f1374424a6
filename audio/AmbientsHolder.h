#pragma once
#include <memory>

#include "audio/AmbientSounds.h"

// Mix-in of the screens that have an ambience; whoever shows a screen can ask whether it is one, and pause it.
class AmbientsHolder {
public:
    virtual ~AmbientsHolder() = default;

    std::unique_ptr<AmbientSounds> ambients;  // null for silence
};
