#pragma once
#include <string>

#include "audio/music/BassSoundSystem.h"

// The music behind the screens: tracks fade into each other, and give way to the story's own track while a story is
// told. Main thread only.
class MusicChannels {
public:
    explicit MusicChannels(Lumo::MusicInterface* music) : system(music) {}

    // A change of music is FadeOutMusic and then PlayMusic, both with the new track; if that is already playing, it
    // continues.
    void FadeOutMusic(const std::string& track);
    void PlayMusic(const std::string& track);

    // Keep the track in step with its film, when that stands still or jumps.
    void Hold(bool on);
    void MoveTo(float seconds);

    bool LoadStoryMusic(const std::string& path);
    void StartStory();  // stories nest
    void StopStory();

    BassSoundSystem& GetSoundSystem() { return system; }

private:
    BassSoundSystem system;
    std::string currentTrack;
    std::string currentChannel = "bg_music1";
    int storyCount = 0;
    bool held = false;
};
