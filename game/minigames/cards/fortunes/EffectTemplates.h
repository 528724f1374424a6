#pragma once
#include <memory>

#include "framework/app/xml/XmlNode.h"
#include "game/graphic/particles/TParticlesWrapperVector.h"

// The particle effects of the fortune-telling room, which its file lists once and then names by number.
class EffectTemplates {
public:
    explicit EffectTemplates(const XmlNode& element);

    // Placed relative to the screen's centre. A number without an effect is reported, and yields an empty effect.
    std::unique_ptr<ParticlesWrapper> Make(const XmlNode& element, const char* attribute) const;
    void AddRealEffects(const XmlNode& list, ParticlesWrapperVector& effects) const;

private:
    ParticlesWrapperVector templates;
};
