#include "game/ispy/effects/EffectFactory.h"

#include "game/ispy/Keyword.h"
#include "game/ispy/effects/EffectIdleWrapper.h"
#include "game/ispy/effects/MovePaths.h"
#include "game/ispy/effects/attached/AnimateEffect.h"
#include "game/ispy/effects/attached/ParticleEffect.h"
#include "game/ispy/effects/attached/ScrollEffect.h"
#include "game/ispy/effects/attached/VisibilityEffect.h"
#include "game/ispy/effects/effectors/AlphaEffect.h"
#include "game/ispy/effects/effectors/CompositeEffect.h"
#include "game/ispy/effects/effectors/MoveEffect.h"
#include "game/ispy/effects/effectors/RotateEffect.h"
#include "game/ispy/effects/effectors/ScaleEffect.h"
#include "game/ispy/effects/effectors/ShakeEffect.h"
#include "game/ispy/effects/effectors/SoundEffect.h"

namespace ispy {

std::unique_ptr<Effect> EffectFactory::Create(const std::string& keyword, const XmlNode& where) {
    using Word = Keyword<Effect>;
    static constexpr Word words[] = {
        Word::Of<ParticleEffect>("particle"),   Word::Of<RotateEffect>("rotate"),
        Word::Of<MoveEffect>("move"),           Word::Of<ScaleEffect>("scale"),
        Word::Of<AlphaEffect>("alpha"),         Word::Of<ShakeEffect>("shake"),
        Word::Of<SoundEffect>("sound"),         Word::Of<VisibilityEffect>("visible"),
        Word::Of<AnimateEffect>("animate"),     Word::Of<ScrollEffect>("scroll"),
        Word::Of<CompositeEffect>("composite"),
    };
    return Word::Create(words, keyword, "effect", where);
}

std::unique_ptr<Effect> CreateEffect(const std::string& keyword, const XmlNode& node, Object* object,
                                     FloatPoint offset) {
    std::unique_ptr<Effect> effect = EffectFactory::Create(keyword, node);
    effect->SetOffset(offset);
    effect->Load(node, object);
    return effect;
}

void CreateNamedEffect(Object* object, const XmlNode& node, FloatPoint offset, Effects& effects) {
    if (node.HasAttribute("effect")) effects.push_back(CreateEffect(node.GetString("effect"), node, object, offset));
    for (XmlNode child = node.GetChild("Effect"); child.IsValid(); child.Next())
        effects.push_back(CreateEffect(child.GetString("name"), child, object, offset));
    const auto paths = std::make_shared<MovePaths>();
    for (const auto& effect : effects) effect->SetPaths(paths);
}

void CreateIdleEffects(Object& object, const XmlNode& idle, FloatPoint offset, Effects& effects) {
    for (XmlNode group = idle.GetChild("Group"); group.IsValid(); group.Next()) {
        auto wrapper = std::make_unique<EffectIdleWrapper>(group);
        CreateNamedEffect(&object, group, offset, wrapper->wrapped);
        effects.push_back(std::move(wrapper));
    }
    Effects singles;
    CreateNamedEffect(&object, idle, offset, singles);
    const bool repeats = idle.HasAttribute("timeout") || idle.HasAttribute("ttl") || idle.HasAttribute("ttlrand");
    for (std::unique_ptr<Effect>& effect : singles) {
        if (repeats) {
            auto wrapper = std::make_unique<EffectIdleWrapper>(idle);
            wrapper->wrapped.push_back(std::move(effect));
            effect = std::move(wrapper);
        }
        effects.push_back(std::move(effect));
    }
}

}
