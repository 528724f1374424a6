#include "platform/sound/SystemSound.h"

#include <cstdio>

#include "platform/sound/MusicVoice.h"

namespace platform {

void PlaySystemSound(const std::string& path) {
    static std::unique_ptr<MusicVoice> voice;
    auto mixer = Mixer::Current();
    auto sound = OpenStream(path);
    if (!mixer || !sound) return;
    voice = std::make_unique<MusicVoice>(std::move(mixer), std::move(sound), false);
    voice->SetVolume(100);
    voice->Play(true);
}

void MessageBeep() { std::fputc('\a', stderr); }

}
