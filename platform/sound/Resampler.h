#pragma once
#include <cstdint>

// Plays samples of any rate at the mixer's rate, and moves between volumes without clicks.
namespace platform {

struct SoundFormat {
    int channels = 2;
    int rate = 44100;
    int bits = 16;  // 8: unsigned, 16: signed

    int BlockAlign() const { return channels * bits / 8; }
};

struct Samples {
    const void* data = nullptr;
    int64_t frames = 0;
};

class Resampler {
public:
    explicit Resampler(const SoundFormat& format) : format(format) { SetRate(format.rate); }

    void SetRate(int rate);
    void SetGain(float left, float right);                        // reached at the end of the next block
    void Silence() { left.now = right.now = 0, started = true; }  // the next block rises from silence
    void Begin(int count);                                        // starts a block of the mix

    // Adds frames to the mix up to the last pair of samples, and says how many.
    int Mix(const Samples& samples, float* frames, int count);

    // The place in the samples.
    int64_t Frame() const { return int64_t(position >> 32); }
    void Skip(int64_t frames) { position += uint64_t(frames) << 32; }  // back when negative
    void Rewind() { position = 0, started = false; }

private:
    struct Side {
        float now = 0, wanted = 0, step = 0;
    };

    template <class Sample, int Channels> void MixFrames(const Sample* samples, float* frames, int count);

    SoundFormat format;
    uint64_t position = 0;  // in frames, with 32 fraction bits
    uint64_t step = 0;
    Side left, right;
    bool started = false;  // the first block begins at its full volume
};

}
