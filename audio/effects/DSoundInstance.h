#pragma once
#include "framework/app/sound/SoundInstance.h"
#include "platform/sound/SoundDevice.h"

namespace Lumo {

// One playback of a sound, in a buffer of its own.
class DSoundInstance : public SoundInstance {
public:
    static bool IsSilent(double volume);  // from a volume of 4 % down

    // Without a buffer it is silent: it never plays, and ends at once.
    DSoundInstance(platform::SoundBufferPointer buffer, double masterVolume);

    bool Play(bool looping, bool autoRelease) override;
    void Stop() override;
    void Halt();  // like Stop, but a sound that releases itself still does so
    bool IsPlaying() override;
    bool IsLooping() const { return looping; }

    void SetVolume(double volume) override;
    void SetBaseVolume(double volume) override;
    void SetMasterVolume(double volume);
    double GetVolume() override { return volume; }
    void SetPan(int pan) override;
    void SetBasePan(int pan) override;
    void AdjustPitch(double semitones) override;

    void Release() override;  // the manager deletes it later
    bool IsReleased() override;

private:
    void ApplyVolume();
    void ApplyPan();

    platform::SoundBufferPointer buffer;
    int defaultFrequency = 44100;
    double volume = 1, baseVolume = 1, masterVolume;
    int pan = 0, basePan = 0;
    bool looping = false;
    bool hasPlayed = false;
    bool autoRelease = false;
    bool released = false;
};

}
