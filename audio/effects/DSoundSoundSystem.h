#pragma once
#include <map>
#include <string>

#include "audio/AbstractSoundSystem.h"
#include "audio/effects/DSoundInstanceDeletedHandler.h"
#include "framework/app/basics/CritSectLock.h"

class MusicController;

namespace Lumo {
class DSoundManager;
class SoundInstance;
}

// Sound effects by name. Boards load theirs on the loader thread while another board plays; one lock, the sound
// manager's, guards both.
class DSoundSoundSystem : public AbstractSoundSystem, public Lumo::DSoundInstanceDeletedHandler {
public:
    // Without a manager it is not initialized; without a controller, sounds leave the music alone.
    DSoundSoundSystem(Lumo::DSoundManager* manager, MusicController* music);
    ~DSoundSoundSystem() override;
    bool IsInitialized() override { return manager != nullptr; }

    // The path has an extension, but the manager loads the sound from whatever kind of file exists. Sounds stay loaded.
    // "PATH.xml" may set the sound's volume and how it lowers the music.
    // Loading a known name again resets it to full volume and no looping. The main thread stops the sound for that.
    // Another thread must not disturb the board being played: if the sound is playing, the reset waits until it ends.
    bool LoadSound(const std::string& path, Name name) override;
    bool IsLoaded(Name name) override;

    void Play(Name name) override;  // alongside what the name already plays
    void Stop(Name name) override;  // only the newest one
    void StopAll() override;
    bool IsSoundPlaying(Name name) override;

    void SetLooping(Name name, bool looping) override;
    void SetVolume(Name name, float volume) override;
    void SetPan(Name name, float pan) override;
    float GetVolume(Name name) override;
    void FadeIn(Name name, float step) override;
    void FadeOut(Name name, float step) override;

    void Update(float seconds) override;
    void InstanceDeleted(Lumo::DSoundInstance* instance) override;

private:
    struct SoundParams {
        float baseVolume = 1;
        float duckFraction = 0;  // how much of the music's volume goes
        float duckSeconds = 0;
    };

    struct Sound {
        int id = -1;  // none while it loads, and after it failed
        bool failed = false;
        bool resetWaits = false;
        bool looping = false;
        float volume = 1;
        float pan = 0;
        Lumo::SoundInstance* instance = nullptr;  // the newest; owned by the manager
        float target = 1;
        float step = 0;
        bool fadingIn = false;
    };

    Sound* Find(Name name);
    static void ResetIfDue(Sound& sound);
    void LoadParams(const std::string& path, Name name);
    Lumo::SoundInstance* NewInstance(int id);
    void ForgetFinished();

    Lumo::DSoundManager* manager;
    MusicController* music;
    CritSectLock ownLock;  // used only without a manager
    CritSectLock& lock;
    std::map<std::string, Sound> sounds;
    std::map<std::string, SoundParams> params;
};
