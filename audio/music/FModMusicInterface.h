#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>

#include "audio/music/MusicFade.h"
#include "framework/app/sound/MusicInterface.h"

namespace Lumo {

class FMOD_INSTANCE;

// Music through the second library: tracker pieces, and samples, which play on the channel of their id (0 to 63).
// The effect manager starts that library and, when it ends, frees everything loaded.
class FModMusicInterface : public MusicInterface {
public:
    FModMusicInterface();

    // An id keeps what was loaded into it first. Samples are OGG files, named without their extension.
    bool LoadMusic(int id, const std::string& file) override;
    virtual bool LoadMusicWithIntro(int id, const std::string& intro, const std::string& loop, bool sampleLoops);
    virtual bool LoadSample(int id, const std::string& name, bool sampleLoops);

    void PlayMusic(int id, int offset = 0, bool noLoop = false) override;
    void StopMusic(int id) override;
    void StopAllMusic() override;
    void PauseMusic(int id) override { SetPaused(id, true); }
    void ResumeMusic(int id) override { SetPaused(id, false); }
    bool IsPlaying(int id) override;  // tracker pieces only

    void FadeIn(int id, int offset = -1, double step = 0.002, bool noLoop = false) override;
    void FadeOut(int id, bool stopWhenFaded = true, double step = 0.004) override;
    void FadeOutAll(bool stopWhenFaded = true, double step = 0.004) override;
    void Update() override;

    void SetVolume(double volume) override;
    void SetSongVolume(int id, double volume) override;

private:
    struct Piece : MusicFade {
        int id = 0;
        uint32_t song = 0, sample = 0;
        bool sampleLoops = false;
    };

    uint32_t LoadCachedSample(const std::string& name);
    uint32_t Join(uint32_t intro, uint32_t loop);
    bool Enter(const Piece& piece);
    Piece* Find(int id);
    void Start(const Piece& piece, int offset, bool noLoop, bool anew);
    void Stop(const Piece& piece);
    void SetPaused(int id, bool paused);
    void ApplyVolume(const Piece& piece);

    std::shared_ptr<FMOD_INSTANCE> fmod;
    std::map<int, Piece> pieces;
    double masterVolume = 1;
};

}
