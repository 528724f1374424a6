#pragma once
#include "framework/display/Color.h"

constexpr Color cNumberColor{248, 224, 141};  // of counts and amounts on the minigames' panels
