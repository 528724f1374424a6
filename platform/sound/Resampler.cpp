#include "platform/sound/Resampler.h"

#include <algorithm>

#include "platform/sound/Mixer.h"

namespace platform {

namespace {
constexpr uint64_t cOneFrame = uint64_t(1) << 32;

float Level(int16_t sample) { return sample; }
float Level(uint8_t sample) { return float((sample - 128) * 256); }

float Fraction(uint64_t position) { return float(int32_t(uint32_t(position) >> 8)) * (1.0f / (1 << 24)); }
}

void Resampler::SetRate(int rate) { step = (uint64_t(rate) << 32) / Mixer::cRate; }

void Resampler::SetGain(float newLeft, float newRight) {
    left.wanted = newLeft;
    right.wanted = newRight;
}

void Resampler::Begin(int count) {
    for (Side* side : {&left, &right}) {
        if (!started) side->now = side->wanted;
        side->step = (side->wanted - side->now) / float(count);
    }
    started = true;
}

template <class Sample, int Channels> void Resampler::MixFrames(const Sample* samples, float* frames, int count) {
    float leftGain = left.now, rightGain = right.now;
    const float leftStep = left.step, rightStep = right.step;
    const auto add = [&](float* frame, float leftLevel, float rightLevel) {
        frame[0] += leftLevel * leftGain;
        frame[1] += rightLevel * rightGain;
        leftGain += leftStep;
        rightGain += rightStep;
    };
    uint64_t at = position;
    if (step == cOneFrame && uint32_t(at) == 0) {
        const Sample* sample = samples + (at >> 32) * Channels;
        for (int i = 0; i < count; ++i, sample += Channels)
            add(frames + 2 * i, Level(sample[0]), Level(sample[Channels - 1]));
        at += cOneFrame * uint64_t(count);
    } else {
        for (int i = 0; i < count; ++i, at += step) {
            const Sample* sample = samples + (at >> 32) * Channels;
            const float fraction = Fraction(at);
            const auto between = [&](int channel) {
                const float first = Level(sample[channel]);
                return first + (Level(sample[channel + Channels]) - first) * fraction;
            };
            const float leftLevel = between(0);
            add(frames + 2 * i, leftLevel, Channels == 1 ? leftLevel : between(Channels - 1));
        }
    }
    position = at;
    left.now = leftGain;
    right.now = rightGain;
}

int Resampler::Mix(const Samples& samples, float* frames, int count) {
    const uint64_t end = samples.frames > 0 ? uint64_t(samples.frames - 1) << 32 : 0;
    if (position >= end) return 0;
    count = int(std::min<uint64_t>(uint64_t(count), (end - position + step - 1) / step));
    if (format.bits == 16 && format.channels == 2)
        MixFrames<int16_t, 2>(static_cast<const int16_t*>(samples.data), frames, count);
    else if (format.bits == 16) MixFrames<int16_t, 1>(static_cast<const int16_t*>(samples.data), frames, count);
    else if (format.channels == 2) MixFrames<uint8_t, 2>(static_cast<const uint8_t*>(samples.data), frames, count);
    else MixFrames<uint8_t, 1>(static_cast<const uint8_t*>(samples.data), frames, count);
    return count;
}

}
