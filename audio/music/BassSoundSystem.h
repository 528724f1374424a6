#pragma once
#include <map>
#include <string>

#include "audio/AbstractSoundSystem.h"
#include "audio/music/Ducking.h"
#include "audio/music/MusicController.h"

namespace Lumo {
class MusicInterface;
}

// Music by name, over the framework's music by number.
class BassSoundSystem : public AbstractSoundSystem, public MusicController {
public:
    explicit BassSoundSystem(Lumo::MusicInterface* music) : music(music) {}
    bool IsInitialized() override { return music != nullptr; }

    bool LoadSound(const std::string& path, Name name) override { return LoadMusic(path, name); }
    bool LoadMusic(const std::string& path, Name name) override;
    bool IsLoaded(Name name) override { return ids.count(name) > 0; }
    void Unload(Name name) override;

    void Play(Name name) override;
    void Stop(Name name) override;
    bool IsMusicPlaying(Name name) override;
    void SetLooping(Name name, bool looping) override { loops[name] = looping; }
    void SetVolume(Name name, float volume) override;
    void Pause(Name name);
    void Resume(Name name);
    void MoveTo(Name name, float seconds);
    void FadeIn(Name name, float step) override;   // continues where the track left off
    void FadeOut(Name name, float step) override;  // and stops it

    // The volume of all music, and its lowering for a while.
    void SetMusicVolume(float volume) override;
    void DuckMusic(float fraction, float seconds) override;
    void EndDucking() { ducking.End(); }
    void Update(float seconds) override;

private:
    int FindId(Name name) const;  // 0 for a name that is not loaded
    void ApplyMusicVolume();

    Lumo::MusicInterface* music;
    std::map<std::string, int> ids;
    std::map<std::string, bool> loops;
    std::map<std::string, float> volumes;
    int lastId = 0;

    float musicVolume = 1;
    Ducking ducking;
};
