#pragma once
#include <cstddef>
#include <cstdint>
#include <memory>

#include "platform/display/Surface.h"
#include "platform/sound/Resampler.h"

// Sound effects as the framework needs them: whole sounds in buffers, each playing by itself. Safe from any thread.
namespace platform {

class SoundBuffer {
public:
    virtual ~SoundBuffer() = default;

    virtual SoundFormat Format() const = 0;
    virtual Result Lock(uint8_t*& bytes, size_t& length) = 0;  // all samples, to fill them before the first Play
    virtual Result Unlock() = 0;

    // Hundredths of a decibel: volumes from -10000 (silence) to 0, pans from -10000 (left) to 10000.
    virtual void SetVolume(int volume) = 0;
    virtual void SetPan(int pan) = 0;
    virtual void SetFrequency(int samplesPerSecond) = 0;
    virtual int Frequency() const = 0;

    virtual Result Play(bool looping) = 0;  // from where it stopped
    virtual void Stop() = 0;
    virtual void Rewind() = 0;
    virtual bool IsPlaying() const = 0;
};
using SoundBufferPointer = std::unique_ptr<SoundBuffer>;

class SoundDevice {
public:
    virtual ~SoundDevice() = default;

    virtual Result SetCooperativeLevel(Window* window, bool priority) = 0;
    virtual Result SetOutputFormat(const SoundFormat& format) = 0;

    virtual Result CreateSoundBuffer(const SoundFormat& format, size_t bytes, SoundBufferPointer& buffer) = 0;
    // Makes another buffer over the same samples, which live as long as any buffer that uses them.
    virtual Result DuplicateSoundBuffer(SoundBuffer& source, SoundBufferPointer& buffer) = 0;
};

// What the built-in "dsound.dll" offers under "DirectSoundCreate"; it fails where there is no sound.
using CreateSoundDevice = Result (*)(std::unique_ptr<SoundDevice>& device);

}
