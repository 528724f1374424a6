#include "game/graphic/SoundList.h"

#include "game/graphic/GameServices.h"

bool LoadSoundList(const XmlNode& node) {
    if (!node.IsValid()) return false;
    auto* services = graphic::GameServices::Current();
    if (!services) return true;
    for (XmlNode sound = node.GetChild("Sound"); sound.IsValid(); sound.Next())
        services->LoadEffectSound(sound.GetString("path"), sound.GetString("id"));
    return true;
}
