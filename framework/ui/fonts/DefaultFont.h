#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/display/Font.h"

namespace Lumo {

// The font of a control that was given none. Never null.
Ref<Font> DefaultFont(int points);

}
