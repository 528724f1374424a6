#pragma once
#include <map>
#include <string>

// Sounds and music by name. This one is silent: everything loads and nothing plays, so a game without sound needs no
// special case. Volumes are 1 at full level; fade steps are the change of volume at every Update.
class AbstractSoundSystem {
public:
    using Name = const std::string&;

    virtual ~AbstractSoundSystem() = default;
    virtual bool IsInitialized() { return true; }

    virtual bool LoadSound(const std::string& /*path*/, Name) { return true; }
    virtual bool LoadMusic(const std::string& /*path*/, Name) { return true; }
    virtual bool IsLoaded(Name) { return true; }
    virtual void Unload(Name) {}

    virtual void Play(Name) {}  // an empty name is silence
    virtual void Stop(Name) {}
    virtual void StopAll() {}
    virtual bool IsSoundPlaying(Name) { return false; }
    virtual bool IsMusicPlaying(Name) { return true; }

    virtual void SetLooping(Name, bool) {}  // from the next Play on
    virtual void SetVolume(Name, float) {}
    virtual void SetPan(Name, float) {}  // decibels, negative to the left
    virtual float GetVolume(Name) { return 0; }
    virtual float GetPan(Name) { return 0; }
    virtual void FadeIn(Name, float /*step*/) {}
    virtual void FadeOut(Name, float /*step*/) {}
    virtual void SetMusicVolume(float) {}

    virtual void Update(float /*seconds*/) {}

    // Whatever plays a name for a while, as a set of ambient sounds does, holds a reference to it meanwhile. Nothing
    // else may stop or unload a name that is in use, and unused ones can go.
    virtual void AddRef(Name name) { ++references[name]; }
    virtual void Release(Name name);
    virtual void UnloadIfUnused(Name name);
    virtual void UnloadAllUnused();
    bool IsUsed(Name name) const;

private:
    std::map<std::string, int> references;
};

// Fades over a time, at 100 updates a second; 0 seconds is at once.
void FadeInSound(AbstractSoundSystem& system, const std::string& name, float seconds);
void FadeOutSound(AbstractSoundSystem& system, const std::string& name, float seconds);
