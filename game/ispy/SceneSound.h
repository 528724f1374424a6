#pragma once
#include <string>

#include "game/graphic/GameServices.h"

namespace ispy {

inline void PlaySceneSound(const std::string& name) {
    if (auto* services = graphic::GameServices::Current(); services && !name.empty()) services->PlayEffectSound(name);
}

}
