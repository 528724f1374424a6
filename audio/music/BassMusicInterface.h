#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>

#include "audio/music/MusicFade.h"
#include "framework/app/sound/MusicInterface.h"

namespace platform {
class Window;
}

namespace Lumo {

class BASS_INSTANCE;

// One piece of music: a stream or a tracker piece of the library.
struct BassMusicInfo : MusicFade {
    uint32_t music = 0;  // a tracker piece
    uint32_t stream = 0;

    uint32_t Channel() const { return music ? music : stream; }
};

// Music through the library that is bound at run time.
class BassMusicInterface : public MusicInterface {
public:
    explicit BassMusicInterface(platform::Window* window);
    ~BassMusicInterface() override;

    bool LoadMusic(int id, const std::string& file) override;
    void UnloadMusic(int id) override;
    void UnloadAllMusic() override;

    void PlayMusic(int id, int offset = 0, bool noLoop = false) override;
    void StopMusic(int id) override;
    void StopAllMusic() override;
    void PauseMusic(int id) override;
    void PauseAllMusic() override;
    void ResumeMusic(int id) override;
    void MoveMusic(int id, float seconds) override;  // streams only
    void ResumeAllMusic() override;
    bool IsPlaying(int id) override;

    void FadeIn(int id, int offset = -1, double step = 0.002, bool noLoop = false) override;
    void FadeOut(int id, bool stopWhenFaded = true, double step = 0.004) override;
    void FadeOutAll(bool stopWhenFaded = true, double step = 0.004) override;
    void Update() override;

    void SetVolume(double volume) override;
    void SetSongVolume(int id, double volume) override;
    void SetSongMaxVolume(int id, double maxVolume) override;
    void SetMusicAmplify(int id, double amplify) override;

private:
    BassMusicInfo* Find(int id);
    void ApplyVolume(const BassMusicInfo& info);
    void Start(const BassMusicInfo& info, int offset, bool noLoop, uint32_t trackerFlags);
    void Stop(BassMusicInfo& info);
    void Free(const BassMusicInfo& info);

    std::shared_ptr<BASS_INSTANCE> bass;
    bool hasDevice = false;  // without one, not even a good file loads
    std::map<int, BassMusicInfo> pieces;
};

}
