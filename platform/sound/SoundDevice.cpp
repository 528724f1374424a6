#include "platform/sound/SoundDevice.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <new>
#include <utility>
#include <vector>

#include "platform/sound/Mixer.h"
#include "platform/sound/SoundModules.h"
#include "platform/system/Modules.h"
#include "platform/system/ResultCodes.h"

namespace platform {

namespace {
constexpr int cSilence = -10000;
constexpr int cMinRate = 100, cMaxRate = 100000;

float Gain(int hundredthsOfDecibel) {
    return hundredthsOfDecibel <= cSilence ? 0 : std::pow(10.0f, float(std::min(hundredthsOfDecibel, 0)) / 2000);
}

class MixedBuffer final : public SoundBuffer, private Voice {
public:
    MixedBuffer(std::shared_ptr<Mixer> mixer, const SoundFormat& format, size_t length)
        : mixer(std::move(mixer)),
          format(format),
          samples(std::make_shared<std::vector<uint8_t>>(length)),
          frequency(format.rate),
          resampler(format) {
        ApplyGain();
    }

    MixedBuffer(const MixedBuffer& source)
        : SoundBuffer(),
          Voice(),
          mixer(source.mixer),
          format(source.format),
          samples(source.samples),
          volume(source.volume),
          pan(source.pan),
          frequency(source.frequency),
          resampler(format) {
        resampler.SetRate(frequency);
        ApplyGain();
    }

    ~MixedBuffer() override { Stop(); }

    SoundFormat Format() const override { return format; }

    Result Lock(uint8_t*& bytes, size_t& length) override {
        bytes = samples->data();
        length = samples->size();
        return RESULT_OK;
    }
    Result Unlock() override { return RESULT_OK; }

    void SetVolume(int newVolume) override {
        const auto lock = mixer->Lock();
        volume = newVolume;
        ApplyGain();
    }

    void SetPan(int newPan) override {
        const auto lock = mixer->Lock();
        pan = newPan;
        ApplyGain();
    }

    void SetFrequency(int newFrequency) override {
        const auto lock = mixer->Lock();
        frequency = std::clamp(newFrequency, cMinRate, cMaxRate);
        resampler.SetRate(frequency);
    }
    int Frequency() const override { return frequency; }

    Result Play(bool loop) override {
        const auto lock = mixer->Lock();
        looping = loop;
        playing = true;
        mixer->Start(*this);
        return RESULT_OK;
    }

    void Stop() override {
        const auto lock = mixer->Lock();
        if (std::exchange(playing, false)) mixer->FadeOut(resampler, {samples->data(), FrameCount()});
        mixer->Stop(*this);
    }

    void Rewind() override {
        const auto lock = mixer->Lock();
        resampler.Rewind();
    }

    bool IsPlaying() const override {
        const auto lock = mixer->Lock();
        return playing;
    }

private:
    int64_t FrameCount() const { return int64_t(samples->size()) / format.BlockAlign(); }

    void ApplyGain() {
        resampler.SetGain(Gain(volume) * Gain(-std::max(pan, 0)), Gain(volume) * Gain(std::min(pan, 0)));
    }

    bool Mix(float* frames, int count) override {
        const int64_t length = FrameCount();
        resampler.Begin(count);
        while (count > 0) {
            int done = resampler.Mix({samples->data(), length}, frames, count);
            if (done == 0 && resampler.Frame() < length) done = MixLastFrame(length, frames, count);
            frames += 2 * done;
            count -= done;
            if (resampler.Frame() < length) continue;
            if (!looping) {
                playing = false;
                resampler.Rewind();
                return false;
            }
            resampler.Skip(-(resampler.Frame() / length * length));
        }
        return true;
    }

    // The last frame leads to the first one again, or to silence.
    int MixLastFrame(int64_t length, float* frames, int count) {
        const size_t size = size_t(format.BlockAlign());
        alignas(4) uint8_t pair[8];
        std::memset(pair, format.bits == 8 ? 128 : 0, sizeof pair);
        std::memcpy(pair, samples->data() + size_t(length - 1) * size, size);
        if (looping) std::memcpy(pair + size, samples->data(), size);
        resampler.Skip(1 - length);
        const int done = resampler.Mix({pair, 2}, frames, count);
        resampler.Skip(length - 1);
        return done;
    }

    std::shared_ptr<Mixer> mixer;
    SoundFormat format;
    std::shared_ptr<std::vector<uint8_t>> samples;
    int volume = 0;
    int pan = 0;
    int frequency;
    bool looping = false;
    bool playing = false;
    Resampler resampler;
};

class MixedSoundDevice final : public SoundDevice {
public:
    explicit MixedSoundDevice(std::shared_ptr<Mixer> mixer) : mixer(std::move(mixer)) {}

    Result SetCooperativeLevel(Window*, bool) override { return RESULT_OK; }
    Result SetOutputFormat(const SoundFormat&) override { return RESULT_OK; }  // the mixer's own serves every format

    // Formats come straight from files, so they are checked here.
    Result CreateSoundBuffer(const SoundFormat& format, size_t bytes, SoundBufferPointer& buffer) override {
        const bool playable = (format.channels == 1 || format.channels == 2) &&
                              (format.bits == 8 || format.bits == 16) && format.rate >= cMinRate &&
                              format.rate <= cMaxRate;
        if (!playable || bytes < size_t(format.BlockAlign())) return DSERR_INVALIDPARAM;
        try {
            buffer = std::make_unique<MixedBuffer>(mixer, format, bytes);
        } catch (const std::bad_alloc&) {
            return DSERR_OUTOFMEMORY;
        }
        return RESULT_OK;
    }

    Result DuplicateSoundBuffer(SoundBuffer& source, SoundBufferPointer& buffer) override {
        buffer = std::make_unique<MixedBuffer>(static_cast<MixedBuffer&>(source));
        return RESULT_OK;
    }

private:
    std::shared_ptr<Mixer> mixer;
};

Result CreateMixedSoundDevice(std::unique_ptr<SoundDevice>& device) {
    auto mixer = Mixer::Open();
    if (!mixer) return DSERR_NODRIVER;
    device = std::make_unique<MixedSoundDevice>(std::move(mixer));
    return RESULT_OK;
}
}

bool OfferSoundDevice() {
    static const bool offered = [] {
        RegisterSymbol("dsound.dll", "DirectSoundCreate", reinterpret_cast<void*>(&CreateMixedSoundDevice));
        return true;
    }();
    return offered;
}

}
