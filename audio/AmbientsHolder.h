#pragma once
#include <memory>

#include "audio/AmbientSounds.h"

// Mix-in for screens with an ambience: the code that shows a screen can check for it, and pause the ambience.
class AmbientsHolder {
public:
    virtual ~AmbientsHolder() = default;

    std::unique_ptr<AmbientSounds> ambients;  // null for silence
};
