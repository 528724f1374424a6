#include "platform/sound/MusicLibrary.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <vector>

#include "platform/sound/Mixer.h"
#include "platform/sound/MusicFile.h"
#include "platform/sound/SoundModules.h"
#include "platform/system/Modules.h"

namespace platform {

namespace {
constexpr int cBlockFrames = 4096;

// One piece of music: decoded block by block into the mix.
class MusicVoice final : private Voice {
public:
    MusicVoice(std::shared_ptr<Mixer> mixer, std::unique_ptr<MusicFile> music, bool isTracker)
        : isTracker(isTracker),
          mixer(std::move(mixer)),
          music(std::move(music)),
          resampler(this->music->Format()),
          block(size_t(cBlockFrames * this->music->Format().channels)) {}
    ~MusicVoice() override { SetState(ChannelStopped); }

    void Play(bool restart) {
        const auto lock = mixer->Lock();
        if (restart || ended) Seek(0);
        ended = false;
        state = ChannelPlaying;
        mixer->Start(*this);
    }

    void SetState(ChannelState newState) {
        const auto lock = mixer->Lock();
        state = newState;
        mixer->Stop(*this);
    }

    ChannelState State() const {
        const auto lock = mixer->Lock();
        return state;
    }

    void SetLooping(bool loop) {
        const auto lock = mixer->Lock();
        looping = loop;
    }

    void SetPosition(uint64_t position) {
        const auto lock = mixer->Lock();
        if (!isTracker) Seek(int64_t(position) / music->Format().BlockAlign());
        else if (music->SeekOrder(int(position & 0xFFFF))) ForgetBlock();
    }

    void SetVolume(int newVolume) { SetGain(newVolume, amplify); }
    void SetAmplify(int newAmplify) { SetGain(volume, newAmplify); }
    void SetGlobalVolume(int newVolume) {
        globalVolume = newVolume;
        SetGain(volume, amplify);
    }

    const bool isTracker;

private:
    void SetGain(int newVolume, int newAmplify) {
        const auto lock = mixer->Lock();
        volume = newVolume;
        amplify = newAmplify;
        const float gain = float(volume) * float(globalVolume) * float(amplify) / 1e6f;
        resampler.SetGain(gain, gain);
    }

    void Seek(int64_t frame) {
        if (music->Seek(frame)) ForgetBlock();
    }

    void ForgetBlock() {
        ended = false;
        frames = 0;
        resampler.Rewind();
    }

    bool Mix(float* mix, int count) override {
        resampler.Begin(count);
        while (count > 0) {
            const int done = resampler.Mix({block.data(), frames}, mix, count);
            mix += 2 * done;
            count -= done;
            if (count > 0 && !ReadBlock()) {
                ended = true;
                state = ChannelStopped;
                return false;
            }
        }
        return true;
    }

    // What is not played yet moves to the front, so that the next block joins without a gap.
    bool ReadBlock() {
        const int channels = music->Format().channels;
        const int64_t played = std::min(resampler.Frame(), frames);
        std::copy(block.begin() + played * channels, block.begin() + frames * channels, block.begin());
        frames -= played;
        resampler.Skip(-played);
        const auto read = [&] { return music->Read(block.data() + frames * channels, int(cBlockFrames - frames)); };
        int count = read();
        if (count == 0 && looping && music->Seek(0)) count = read();
        frames += count;
        return count > 0;
    }

    std::shared_ptr<Mixer> mixer;
    std::unique_ptr<MusicFile> music;
    Resampler resampler;
    std::vector<int16_t> block;
    int64_t frames = 0;  // in the block
    ChannelState state = ChannelStopped;
    bool looping = false;
    bool ended = false;
    int volume = 100, globalVolume = 100, amplify = 100;
};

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

uint32_t Load(const char* file, bool isTracker) {
    Library& library = GetLibrary();
    if (!library.mixer) return 0;
    auto music = isTracker ? OpenTracker(file) : OpenStream(file);
    if (!music) {
        std::fprintf(stderr, "No music in %s\n", file);
        return 0;
    }
    auto& voice = library.voices[++library.lastHandle];
    voice = std::make_unique<MusicVoice>(library.mixer, std::move(music), isTracker);
    voice->SetGlobalVolume(isTracker ? library.trackerVolume : library.streamVolume);
    return library.lastHandle;
}

// 1 when there is such a piece, as all functions of the library answer.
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

uint32_t BASS_StreamCreateFile(int, const char* file, uint32_t, uint32_t, uint32_t) { return Load(file, false); }

uint32_t BASS_MusicLoad(int, const char* file, uint32_t, uint32_t, uint32_t, uint32_t) { return Load(file, true); }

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
    // The program asks for these and never calls them.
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
