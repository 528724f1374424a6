#include "audio/music/MusicChannels.h"

namespace {
constexpr char cStory[] = "story";
constexpr float cStartVolume = 0.5f;
// Changes of volume at every update.
constexpr float cFadeOutStep = 0.01f, cFadeInStep = 0.002f, cStoryStep = 0.006f;
}

void MusicChannels::FadeOutMusic(const std::string& track) {
    if (track == currentTrack) return;
    system.FadeOut(currentChannel, cFadeOutStep);
    currentChannel = currentChannel == "bg_music1" ? "bg_music2" : "bg_music1";
    currentTrack.clear();
}

void MusicChannels::PlayMusic(const std::string& track) {
    if (track == currentTrack) return;
    system.Unload(currentChannel);
    system.LoadMusic(track, currentChannel);
    system.SetLooping(currentChannel, true);
    system.SetVolume(currentChannel, cStartVolume);
    if (storyCount <= 0) system.FadeIn(currentChannel, cFadeInStep);
    currentTrack = track;
}

// The end of a story starts the track again, so each call renews the hold.
void MusicChannels::Hold(bool on) {
    if (on) system.Pause(currentChannel);
    else if (held && storyCount <= 0) system.Resume(currentChannel);
    held = on;
}

// Holding fades the track out and in again around the jump, which would click otherwise.
void MusicChannels::MoveTo(float seconds) {
    const bool wasHeld = held;
    Hold(true);
    system.MoveTo(currentChannel, seconds);
    Hold(wasHeld);
}

bool MusicChannels::LoadStoryMusic(const std::string& path) {
    if (!system.LoadMusic(path, cStory)) return false;
    system.SetLooping(cStory, true);
    system.SetVolume(cStory, cStartVolume);
    return true;
}

void MusicChannels::StartStory() {
    if (!system.IsLoaded(cStory)) return;
    if (storyCount <= 0) {
        system.FadeOut(currentChannel, cStoryStep);
        system.FadeIn(cStory, cStoryStep);
    }
    ++storyCount;
}

void MusicChannels::StopStory() {
    if (!system.IsLoaded(cStory)) return;
    if (storyCount > 0) --storyCount;
    if (storyCount <= 0) {
        system.FadeOut(cStory, cStoryStep);
        system.FadeIn(currentChannel, cStoryStep);
    }
}
