#pragma once
#include <atomic>
#include <cstdint>
#include <memory>
#include <mutex>
#include <vector>

#include "platform/sound/Resampler.h"

// All that is heard: voices mixed into one stream for the machine's sound device, 44100 stereo frames a second.
namespace platform {

class Voice {
public:
    virtual ~Voice() = default;
    // With the mixer locked, adds its next frames (left, right, ...; full level is 32767); false once it has ended.
    virtual bool Mix(float* frames, int count) = 0;
};

class Mixer {
public:
    static constexpr int cRate = 44100;
    static constexpr int cFullVolume = 65535;
    static constexpr int cBriefFade = 1000;  // frames

    // Everybody shares one mixer, and the last one to let go closes the device. Null where there is no device.
    static std::shared_ptr<Mixer> Open();
    static std::shared_ptr<Mixer> Current();            // null while nobody has it open
    static std::shared_ptr<Mixer> OpenWithoutDevice();  // for tests: sound is heard only through Render
    ~Mixer();
    void ReviveDevice();  // main thread: reopens it once a sound server that had ended is back

    // Voices change only while this is held. A thread that holds it waits for no other lock.
    std::unique_lock<std::mutex> Lock() { return std::unique_lock(mutex); }
    void Start(Voice& voice);
    void Stop(Voice& voice);
    // Plays a little more of what has been stopped, and fades it out: a sound that ends abruptly clicks. One that is
    // longer than a second, such as the sea, takes half a second to fade.
    void FadeOut(Resampler rest, const Samples& samples);

    void Render(int16_t* frames, int count);

    std::atomic<int> volume{cFullVolume};  // of everything; the desktop's own volume is never touched

private:
    Mixer() = default;

    std::mutex mutex;
    std::vector<Voice*> voices;
    std::vector<float> mix;
    std::vector<float> fading;  // the next frames of what has been stopped
    uint32_t device = 0;
};

}
