#pragma once
#include <memory>

#include "framework/app/xml/XmlNode.h"
#include "game/graphic/particles/TParticlesWrapperVector.h"

// The particle effects of the fortune-telling room, which its file lists once and then names by number.
class EffectTemplates {
public:
    explicit EffectTemplates(const XmlNode& element);

    // Placed from the screen's middle. A number without an effect is told, and gives an effect without particles.
    std::unique_ptr<ParticlesWrapper> Make(const XmlNode& element, const char* attribute) const;
    void AddRealEffects(const XmlNode& list, ParticlesWrapperVector& effects) const;

private:
    ParticlesWrapperVector templates;
};
