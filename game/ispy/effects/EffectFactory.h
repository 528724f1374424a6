#pragma once
#include "game/ispy/effects/Effect.h"

namespace ispy {

// Appends the effect that an element's "effect" names, and those of its "Effect" children.
void CreateNamedEffect(Object* object, const XmlNode& node, FloatPoint offset, Effects& effects);

// The same for an "Idle" element, whose effects may come back again and again.
void CreateIdleEffects(Object& object, const XmlNode& idle, FloatPoint offset, Effects& effects);

}
