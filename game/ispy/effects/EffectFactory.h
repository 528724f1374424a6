#pragma once
#include "game/ispy/effects/Effect.h"

namespace ispy {

// The effect keywords of scene files.
class EffectFactory {
public:
    static std::unique_ptr<Effect> Create(const std::string& keyword, const XmlNode& where);  // reports an unknown one
};

std::unique_ptr<Effect> CreateEffect(const std::string& keyword, const XmlNode& node, Object* object,
                                     FloatPoint offset);

// Appends the effect that an element's "effect" names, and those of its "Effect" children.
void CreateNamedEffect(Object* object, const XmlNode& node, FloatPoint offset, Effects& effects);

// The same for an "Idle" element, whose effects may play again and again.
void CreateIdleEffects(Object& object, const XmlNode& idle, FloatPoint offset, Effects& effects);

}
