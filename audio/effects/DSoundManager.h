#pragma once
#include <array>
#include <memory>
#include <string>

#include "audio/effects/DSoundInstance.h"
#include "audio/effects/DSoundInstanceDeletedHandler.h"
#include "framework/app/basics/CritSectLock.h"
#include "framework/app/sound/SoundManager.h"

namespace Lumo {

class FMOD_INSTANCE;

// Sound effects, each decoded once and then played on up to 32 channels. Without a sound device it is silent:
// everything loads and nothing plays. Safe from any thread.
class DSoundManager : public SoundManager {
public:
    explicit DSoundManager(platform::Window* window, bool useFmod = false);  // no window: silent
    ~DSoundManager() override;
    bool IsInitialized() override { return device != nullptr; }
    void SetCooperativeWindow(platform::Window* window, bool windowed) override;

    // Sounds, by file name without extension.
    bool LoadSound(int id, const std::string& file) override;
    int LoadNewSound(const std::string& file);  // under a free id; -1: none is free, or it failed
    int FindOrLoadSound(const std::string& file) override;
    void ReleaseSound(int id) override;
    void ReleaseSounds() override;
    int GetFreeSoundId() override;
    int GetLoadedSoundCount() override;
    bool SetBaseVolume(int id, double volume) override;  // of instances made later
    bool SetBasePan(int id, int pan) override;

    // Channels. The manager owns the instances, and deletes each some time after its release.
    SoundInstance* GetSoundInstance(int id) override;
    void StealQuietestChannel();
    void StopAllSounds() override;
    void ReleaseLoopingChannels();
    void ReleaseChannels() override;
    void SetDeletedHandler(DSoundInstanceDeletedHandler* handler);

    void SetMasterVolume(double volume) override;  // of all sound effects
    bool IsTurnedOff() const { return DSoundInstance::IsSilent(masterVolume); }
    double GetMixerVolume() override;  // of everything that is heard
    void SetMixerVolume(double volume) override;
    void Flush() override {}

    // Held during every operation, and shared by code that keeps instances, so that there is never a second lock.
    CritSectLock& GetLock() { return lock; }

private:
    struct Sound {
        platform::SoundBufferPointer buffer;
        std::string file;
        bool loading = false;  // the id is taken, the buffer follows
        double baseVolume = 1;
        int basePan = 0;

        bool IsFree() const { return !buffer && !loading; }
    };

    static bool IsSoundId(int id) { return id >= 0 && id < cSounds; }
    bool Reserve(int id, const std::string& file);
    bool LoadReserved(int id, const std::string& file);
    int FindFreeChannel();
    void ReleaseFreeChannels();
    void DeleteInstance(std::unique_ptr<DSoundInstance>& channel, const char* from);
    platform::SoundBufferPointer Duplicate(platform::SoundBuffer& source);

    static constexpr int cSounds = 256;
    static constexpr int cChannels = 32;

    CritSectLock lock;
    std::shared_ptr<FMOD_INSTANCE> fmod;  // reads MP3 files; null when it is not used
    std::unique_ptr<platform::SoundDevice> device;
    std::array<Sound, cSounds> sounds;
    std::array<std::unique_ptr<DSoundInstance>, cChannels> channels;
    DSoundInstanceDeletedHandler* deletedHandler = nullptr;
    double masterVolume = 1;
    uint32_t lastReleaseTick = 0;
};

}
