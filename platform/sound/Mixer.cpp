#include "platform/sound/Mixer.h"

#include <algorithm>
#include <utility>

#include <SDL.h>

namespace platform {

namespace {
constexpr int cDeviceFrames = 2048;

std::weak_ptr<Mixer>& SharedMixer() {
    static std::weak_ptr<Mixer> mixer;
    return mixer;
}

void FillDevice(void* mixer, uint8_t* bytes, int length) {
    static_cast<Mixer*>(mixer)->Render(reinterpret_cast<int16_t*>(bytes), length / 4);
}

uint32_t OpenDevice(Mixer& mixer) {
    SDL_AudioSpec wanted{};
    wanted.freq = Mixer::cRate;
    wanted.format = AUDIO_S16SYS;
    wanted.channels = 2;
    wanted.samples = cDeviceFrames;
    wanted.callback = FillDevice;
    wanted.userdata = &mixer;
    const uint32_t device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (device) SDL_PauseAudioDevice(device, 0);
    return device;
}
}

std::shared_ptr<Mixer> Mixer::Current() { return SharedMixer().lock(); }

std::shared_ptr<Mixer> Mixer::OpenWithoutDevice() {
    std::shared_ptr<Mixer> mixer(new Mixer);
    SharedMixer() = mixer;
    return mixer;
}

std::shared_ptr<Mixer> Mixer::Open() {
    if (auto open = Current()) return open;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return nullptr;
    std::shared_ptr<Mixer> mixer(new Mixer);
    mixer->device = OpenDevice(*mixer);
    if (!mixer->device) {
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return nullptr;
    }
    SharedMixer() = mixer;
    return mixer;
}

Mixer::~Mixer() {
    if (!device) return;
    SDL_CloseAudioDevice(device);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

// The dead device stays until another one works: it goes on counting time, so no sound lasts for ever.
void Mixer::ReviveDevice() {
    if (!device || SDL_GetAudioDeviceStatus(device) != SDL_AUDIO_STOPPED) return;
    if (const uint32_t next = OpenDevice(*this)) SDL_CloseAudioDevice(std::exchange(device, next));
}

void Mixer::Start(Voice& voice) {
    if (std::find(voices.begin(), voices.end(), &voice) == voices.end()) voices.push_back(&voice);
}

void Mixer::Stop(Voice& voice) { voices.erase(std::remove(voices.begin(), voices.end(), &voice), voices.end()); }

void Mixer::FadeOut(Resampler rest, const Samples& samples) {
    constexpr int64_t gentleFade = cRate / 2;
    const int64_t longest = samples.frames > cRate ? gentleFade : cBriefFade;
    const int count = int(std::min(longest, samples.frames - 1 - rest.Frame()));
    if (count <= 0) return;
    fading.resize(std::max(fading.size(), 2 * size_t(count)));
    rest.SetGain(0, 0);
    rest.Begin(count);
    rest.Mix(samples, fading.data(), count);
}

void Mixer::Render(int16_t* frames, int count) {
    const auto lock = Lock();
    mix.assign(2 * size_t(count), 0.0f);
    const auto due = fading.begin() + ptrdiff_t(std::min(fading.size(), mix.size()));
    std::copy(fading.begin(), due, mix.begin());
    fading.erase(fading.begin(), due);
    voices.erase(
        std::remove_if(voices.begin(), voices.end(), [&](Voice* voice) { return !voice->Mix(mix.data(), count); }),
        voices.end());
    const float gain = float(volume) / cFullVolume;
    for (int i = 0; i < 2 * count; ++i) frames[i] = int16_t(std::clamp(mix[i] * gain, -32768.0f, 32767.0f));
}

}
