#include "platform/sound/SoundModules.h"

#include <algorithm>

#include "platform/sound/Mixer.h"

namespace platform {

bool GetWaveVolume(int& volume) {
    const auto mixer = Mixer::Current();
    if (mixer) volume = mixer->volume;
    return mixer != nullptr;
}

bool SetWaveVolume(int volume) {
    const auto mixer = Mixer::Current();
    if (mixer) mixer->volume = std::clamp(volume, 0, Mixer::cFullVolume);
    return mixer != nullptr;
}

}
