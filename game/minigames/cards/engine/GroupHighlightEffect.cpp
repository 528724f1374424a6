#include "game/minigames/cards/engine/GroupHighlightEffect.h"

#include <algorithm>

#include "framework/app/basics/TextUtils.h"
#include "game/graphic/effectors/MegaScaleEffector.h"
#include "game/ispy/SceneSound.h"

namespace cards {

void GroupHighlightEffect::Load(const XmlNode& element) {
    if (element.HasAttribute("particles")) particles = CreateParticlesFromXml(element, "particles");
    if (element.HasAttribute("sound")) sound = element.GetString("sound");
    float numbers[] = {-1, scaleTo, duration};
    if (element.HasAttribute("scale_loop")) ParseFloats(numbers, element.GetString("scale_loop"), 3);
    else if (element.HasAttribute("scale")) ParseFloats(numbers + 1, element.GetString("scale"), 2);
    else return;
    constexpr float largest = 4;
    loopFrom = std::min(numbers[0], largest);
    scaleTo = std::clamp(numbers[1], 1 / largest, largest);
    duration = std::clamp(numbers[2], 0.01f, 60.0f);
}

void GroupHighlightEffect::Highlight(const Group* pile, bool on) const {
    Card* card = pile ? pile->TopCard() : nullptr;
    if (!card) return;
    if (!on) {
        card->ClearEffectors();
        card->SetScale(1);
        return card->effects.StopKey(CardEffectList::Highlight);
    }
    ispy::PlaySceneSound(sound);
    if (loopFrom > 0) card->AddEffector(new graphic::MegaScaleEffector(loopFrom, scaleTo, duration));
    else card->AddEffector(new graphic::ScaleEffector({0, duration}, 1, scaleTo));
    if (particles) card->effects.Add(particles->Clone(), CardEffectList::Highlight);
}

}
