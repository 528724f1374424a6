#pragma once
#include <string>

#include "framework/app/LumoAppBase.h"
#include "framework/ui/WidgetManager.h"
#include "game/graphic/GameServices.h"

// The sound of what the player points at. What slides or turns up under a resting mouse only lights up.
inline void PlayHoverSound(const std::string& name) {
    auto* services = graphic::GameServices::Current();
    if (services && gLumoAppBase->widgetManager->IsMouseMoving()) services->PlayEffectSound(name);
}
