#include "game/frame/minigame/ISpyBasedFinishEffect.h"

#include <algorithm>

#include "game/ispy/Level.h"
#include "game/ispy/effects/EffectFactory.h"

void ISpyBasedFinishEffect::Load(ispy::Level& scene, const XmlNode& element) {
    if (element.HasAttribute("stop")) stopTime = element.GetFloat("stop");
    if (ispy::Object* top = scene.FindObject("[top]")) ispy::CreateNamedEffect(top, element, scene.offset, effects);
}

void ISpyBasedFinishEffect::Start() {
    FinishEffect::Start();
    for (const auto& effect : effects) effect->Start();
}

void ISpyBasedFinishEffect::Advance(float) {
    if (std::ranges::all_of(effects, &ispy::Effect::IsFinished)) Finish();
}
