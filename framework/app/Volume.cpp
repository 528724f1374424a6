#include "framework/app/LumoAppBase.h"
#include "framework/app/sound/SoundInstance.h"

namespace Lumo {

void LumoAppBase::PlaySample(int sound) {
    SoundInstance* instance = soundManager ? soundManager->GetSoundInstance(sound) : nullptr;
    if (instance) instance->Play(false, true);
}

void LumoAppBase::PlaySample(int sound, int pan) {
    SoundInstance* instance = soundManager ? soundManager->GetSoundInstance(sound) : nullptr;
    if (!instance) return;
    instance->SetPan(pan);
    instance->Play(false, true);
}

double LumoAppBase::GetMasterVolume() { return soundManager ? soundManager->GetMixerVolume() : 0; }

void LumoAppBase::SetMasterVolume(double volume) {
    sfxVolume = volume;
    if (soundManager) soundManager->SetMixerVolume(volume);
}

void LumoAppBase::SetMusicVolume(double volume) {
    musicVolume = volume;
    if (musicInterface) musicInterface->SetVolume(muteCount > 0 ? 0 : volume);
}

void LumoAppBase::SetSfxVolume(double volume) {
    sfxVolume = volume;
    if (soundManager) soundManager->SetMasterVolume(muteCount > 0 ? 0 : volume);
}

void LumoAppBase::Mute(bool automatic) {
    ++muteCount;
    if (automatic) ++autoMuteCount;
    SetMusicVolume(musicVolume);
    SetSfxVolume(sfxVolume);
}

void LumoAppBase::Unmute(bool automatic) {
    if (muteCount > 0) {
        --muteCount;
        if (automatic) --autoMuteCount;
    }
    SetMusicVolume(musicVolume);
    SetSfxVolume(sfxVolume);
}

}
