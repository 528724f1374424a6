#pragma once
#include <algorithm>
#include <memory>
#include <vector>

#include "platform/sound/Mixer.h"
#include "platform/sound/MusicFile.h"
#include "platform/sound/MusicLibrary.h"

namespace platform {

// One piece of music: decoded block by block into the mix.
class MusicVoice final : private Voice {
public:
    MusicVoice(std::shared_ptr<Mixer> mixer, std::unique_ptr<MusicFile> music, bool isTracker)
        : isTracker(isTracker),
          mixer(std::move(mixer)),
          music(std::move(music)),
          resampler(this->music->Format()),
          block(size_t(cBlockFrames * this->music->Format().channels)) {
        ForgetBlock();
    }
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
        if (state == ChannelPlaying && newState == ChannelPaused) {
            // The block may be nearly played out, with too little left to fade.
            while (frames - resampler.Frame() <= Mixer::cBriefFade && ReadBlock()) continue;
            mixer->FadeOut(resampler, {block.data(), frames});
            resampler.Silence();
        }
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
        music->SetRepeating(loop);
    }

    uint64_t ToBytes(double seconds) const {
        return uint64_t(seconds * music->Format().rate) * uint64_t(music->Format().BlockAlign());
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

    static constexpr int cBlockFrames = 4096;

    void Seek(int64_t frame) {
        if (music->Seek(frame)) ForgetBlock();
    }

    void ForgetBlock() {
        ended = false;
        frames = 0;
        resampler.Rewind();
        resampler.Silence();  // what loops may begin in the middle of a wave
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
        if (count == 0 && looping && music->Seek(music->LoopStart())) count = read();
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

}
