#pragma once
#include <string>

namespace platform {
class Window;
}

namespace Lumo {

class SoundInstance;

// Sound effects by small numbers, played on a fixed number of channels.
class SoundManager {
public:
    virtual ~SoundManager() = default;
    virtual bool IsInitialized() = 0;
    virtual int FindOrLoadSound(const std::string& file) = 0;  // -1: none
    virtual bool LoadSound(int id, const std::string& file) = 0;
    virtual void ReleaseSound(int id) = 0;
    virtual void SetMasterVolume(double volume) = 0;
    virtual bool SetBaseVolume(int id, double volume) = 0;
    virtual bool SetBasePan(int id, int pan) = 0;
    virtual SoundInstance* GetSoundInstance(int id) = 0;  // owned by the manager; null when no channel is free
    virtual void ReleaseSounds() = 0;
    virtual void ReleaseChannels() = 0;
    virtual double GetMixerVolume() = 0;
    virtual void SetMixerVolume(double volume) = 0;
    virtual void Flush() = 0;
    virtual void SetCooperativeWindow(platform::Window* window, bool windowed) = 0;
    virtual void StopAllSounds() = 0;
    virtual int GetFreeSoundId() = 0;
    virtual int GetLoadedSoundCount() = 0;
};

}
