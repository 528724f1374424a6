#include "game/ispy/actions/Action.h"

#include "game/ispy/Condition.h"
#include "game/ispy/Level.h"
#include "game/ispy/SceneHost.h"
#include "game/ispy/SceneSound.h"

namespace ispy {

void Action::Load(const XmlNode& node) {
    place = node.GetPlace();
    condition = ReadCondition(node, "condition");
    target = node.GetString("target");
    once = node.GetBool("once");
    sound = node.GetString("sound");
    Read(node);
}

void Action::Execute() {
    const bool isUnseen = GetHost() && GetHost()->isUnseen;
    if (!isUnseen || Counts()) Run();
    if (!isUnseen) PlaySceneSound(sound);
    if (once) armed = false;
}

void Action::IgnoreSoundAndOnce() {
    sound.clear();
    once = false;
}

Level& Action::GetLevel() const { return *owner->level; }
SceneHost* Action::GetHost() const { return GetLevel().host; }
Object* Action::GetTarget() const { return target.empty() ? owner : GetLevel().FindObjectFor(place, target); }

Layer* Action::GetTargetLayer(const std::string& name) const {
    if (!name.empty()) return GetLevel().FindLayerFor(place, name);
    const Object* object = GetTarget();
    return object ? object->CurrentStateLayer() : nullptr;
}

}
