#include "platform/sound/MusicLibrary.h"

#include <algorithm>
#include <map>

#include "platform/sound/Mixer.h"
#include "platform/sound/MusicVoice.h"
#include "platform/sound/SoundModules.h"
#include "platform/system/Modules.h"

namespace platform {

namespace {
struct Library {
    std::shared_ptr<Mixer> mixer;
    std::map<uint32_t, std::unique_ptr<MusicVoice>> voices;
    uint32_t lastHandle = 0;
    int streamVolume = 100, trackerVolume = 100;
};

Library& GetLibrary() {
    static Library library;
    return library;
}

uint32_t Load(const char* file, bool isTracker, uint32_t flags) {
    Library& library = GetLibrary();
    if (!library.mixer) return 0;
    auto music = isTracker ? OpenTracker(file) : OpenStream(file);
    if (!music) return 0;
    auto& voice = library.voices[++library.lastHandle];
    voice = std::make_unique<MusicVoice>(library.mixer, std::move(music), isTracker);
    voice->SetGlobalVolume(isTracker ? library.trackerVolume : library.streamVolume);
    voice->SetLooping(flags & ChannelLoops);
    return library.lastHandle;
}

// Returns 1 when there is such a piece, as all functions of the library do.
template <class Action> int With(uint32_t handle, Action action) {
    const auto& voices = GetLibrary().voices;
    const auto entry = voices.find(handle);
    if (entry == voices.end()) return 0;
    action(*entry->second);
    return 1;
}

int NotOffered() { return 0; }
}

int BASS_Init(int, uint32_t, uint32_t, Window*, const void*) {
    GetLibrary().mixer = Mixer::Open();
    return GetLibrary().mixer != nullptr;
}

int BASS_Free() {
    const uint32_t lastHandle = GetLibrary().lastHandle;
    GetLibrary() = {};
    GetLibrary().lastHandle = lastHandle;  // an old handle never means something new
    return 1;
}

int BASS_Start() { return 1; }

int BASS_Stop() {
    for (auto& [handle, voice] : GetLibrary().voices) voice->SetState(ChannelStopped);
    return 1;
}

uint32_t BASS_SetConfig(uint32_t option, uint32_t value) {
    if (option != StreamVolume && option != TrackerVolume) return 0;
    Library& library = GetLibrary();
    const bool isTracker = option == TrackerVolume;
    const int volume = int(std::min(value, 100u));
    (isTracker ? library.trackerVolume : library.streamVolume) = volume;
    for (auto& [handle, voice] : library.voices)
        if (voice->isTracker == isTracker) voice->SetGlobalVolume(volume);
    return 1;
}

uint32_t BASS_StreamCreateFile(int, const char* file, uint32_t, uint32_t, uint32_t flags) {
    return Load(file, false, flags);
}

uint32_t BASS_MusicLoad(int, const char* file, uint32_t, uint32_t, uint32_t flags, uint32_t) {
    return Load(file, true, flags);
}

int BASS_StreamFree(uint32_t handle) { return int(GetLibrary().voices.erase(handle)); }
int BASS_MusicFree(uint32_t handle) { return BASS_StreamFree(handle); }

int BASS_ChannelPlay(uint32_t handle, int restart) {
    return With(handle, [&](MusicVoice& voice) { voice.Play(restart != 0); });
}

int BASS_ChannelStop(uint32_t handle) {
    return With(handle, [](MusicVoice& voice) { voice.SetState(ChannelStopped); });
}

int BASS_ChannelPause(uint32_t handle) {
    return With(handle, [](MusicVoice& voice) { voice.SetState(ChannelPaused); });
}

uint32_t BASS_ChannelIsActive(uint32_t handle) {
    ChannelState state = ChannelStopped;
    With(handle, [&](MusicVoice& voice) { state = voice.State(); });
    return state;
}

int BASS_ChannelSetFlags(uint32_t handle, uint32_t flags) {
    return With(handle, [&](MusicVoice& voice) { voice.SetLooping(flags & ChannelLoops); });
}

int BASS_ChannelSetAttributes(uint32_t handle, int, int volume, int) {
    return With(handle, [&](MusicVoice& voice) { voice.SetVolume(std::clamp(volume, 0, 100)); });
}

int BASS_ChannelSetPosition(uint32_t handle, uint64_t position) {
    return With(handle, [&](MusicVoice& voice) { voice.SetPosition(position); });
}

uint64_t StreamPosition(uint32_t handle, float seconds) {
    uint64_t bytes = 0;
    With(handle, [&](const MusicVoice& voice) { bytes = voice.ToBytes(seconds); });
    return bytes;
}

int BASS_MusicSetAttribute(uint32_t handle, uint32_t attribute, uint32_t value) {
    return With(handle, [&](MusicVoice& voice) {
        if (attribute == 0 && voice.isTracker) voice.SetAmplify(int(value));
    });
}

namespace {
bool RegisterFunctions() {
    const auto offer = [](const char* name, auto* function) {
        RegisterSymbol("bass.dll", name, reinterpret_cast<void*>(function));
    };
    offer("BASS_Init", &BASS_Init);
    offer("BASS_Free", &BASS_Free);
    offer("BASS_Start", &BASS_Start);
    offer("BASS_Stop", &BASS_Stop);
    offer("BASS_SetConfig", &BASS_SetConfig);
    offer("BASS_StreamCreateFile", &BASS_StreamCreateFile);
    offer("BASS_MusicLoad", &BASS_MusicLoad);
    offer("BASS_StreamFree", &BASS_StreamFree);
    offer("BASS_MusicFree", &BASS_MusicFree);
    offer("BASS_ChannelPlay", &BASS_ChannelPlay);
    offer("BASS_ChannelStop", &BASS_ChannelStop);
    offer("BASS_ChannelPause", &BASS_ChannelPause);
    offer("BASS_ChannelIsActive", &BASS_ChannelIsActive);
    offer("BASS_ChannelSetFlags", &BASS_ChannelSetFlags);
    offer("BASS_ChannelSetAttributes", &BASS_ChannelSetAttributes);
    offer("BASS_ChannelSetPosition", &BASS_ChannelSetPosition);
    offer("BASS_MusicSetAttribute", &BASS_MusicSetAttribute);
    // The program looks these up but never calls them.
    for (const char* name : {"BASS_SetVolume",
                             "BASS_GetVolume",
                             "BASS_GetInfo",
                             "BASS_GetVersion",
                             "BASS_ChannelGetAttributes",
                             "BASS_ChannelGetPosition",
                             "BASS_ChannelSlideAttributes",
                             "BASS_ChannelIsSliding",
                             "BASS_ChannelGetLevel",
                             "BASS_ChannelSetSync",
                             "BASS_ChannelRemoveSync",
                             "BASS_ChannelGetData",
                             "BASS_FXSetParameters",
                             "BASS_FXGetParameters",
                             "BASS_ChannelSetFX",
                             "BASS_ChannelRemoveFX",
                             "BASS_MusicGetAttribute",
                             "BASS_MusicGetOrders",
                             "BASS_MusicGetOrderPosition",
                             "BASS_SampleLoad",
                             "BASS_SampleFree",
                             "BASS_SampleSetInfo",
                             "BASS_SampleGetInfo",
                             "BASS_SampleGetChannel",
                             "BASS_SampleStop",
                             "BASS_ErrorGetCode"})
        offer(name, &NotOffered);
    return true;
}
}

bool OfferMusicLibrary() {
    static const bool offered = RegisterFunctions();
    return offered;
}

}
