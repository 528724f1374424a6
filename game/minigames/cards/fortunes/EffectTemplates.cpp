#include "game/minigames/cards/fortunes/EffectTemplates.h"

#include "framework/app/diagnosis/TellProblem.h"

EffectTemplates::EffectTemplates(const XmlNode& element) {
    for (XmlNode effect = element.GetChild("Effect"); effect.IsValid(); effect.Next())
        templates.Add(CreateParticlesFromXml(effect, "path"));
}

std::unique_ptr<ParticlesWrapper> EffectTemplates::Make(const XmlNode& element, const char* attribute) const {
    const size_t index = size_t(element.GetInt(attribute));
    if (index >= templates.wrappers.size()) {
        TellProblem(element, "there is no \"Effect\" of this number");
        return std::make_unique<ParticlesWrapper>("");
    }
    auto effect = templates.wrappers[index]->Clone();
    CenterParticlesOnScreen(*effect);
    return effect;
}

void EffectTemplates::AddRealEffects(const XmlNode& list, ParticlesWrapperVector& effects) const {
    for (XmlNode effect = list.GetChild("RealEffect"); effect.IsValid(); effect.Next()) effects.Add(Make(effect, "id"));
}
