#pragma once
#include <string>

namespace Lumo {

// Music by number. This one is silent; the program runs with it where there is no sound.
class MusicInterface {
public:
    virtual ~MusicInterface() = default;
    virtual bool LoadMusic(int, const std::string&) { return false; }
    // Offset: -1 continues where the piece left off, 0 starts it over, anything above is a position in the piece.
    virtual void PlayMusic(int, int = 0, bool = false) {}
    virtual void StopMusic(int) {}
    virtual void PauseMusic(int) {}
    virtual void ResumeMusic(int) {}
    virtual void MoveMusic(int, float /*seconds*/) {}  // counted from its beginning
    virtual void StopAllMusic() {}
    virtual void UnloadMusic(int) {}
    virtual void UnloadAllMusic() {}
    virtual void PauseAllMusic() {}
    virtual void ResumeAllMusic() {}
    // Steps are the change of volume at every update.
    virtual void FadeIn(int, int = -1, double = 0.002, bool = false) {}
    virtual void FadeOut(int, bool = true, double = 0.004) {}
    virtual void FadeOutAll(bool = true, double = 0.004) {}
    virtual void SetSongVolume(int, double) {}
    virtual void SetSongMaxVolume(int, double) {}
    virtual bool IsPlaying(int) { return false; }
    virtual void SetVolume(double) {}
    virtual void SetMusicAmplify(int, double) {}
    virtual void Update() {}
};

}
