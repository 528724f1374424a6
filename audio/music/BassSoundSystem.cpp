#include "audio/music/BassSoundSystem.h"

#include "framework/app/sound/MusicInterface.h"

bool BassSoundSystem::LoadMusic(const std::string& path, Name name) {
    if (IsLoaded(name)) return true;
    const int id = lastId + 1;
    if (!music || !music->LoadMusic(id, path)) return false;
    lastId = id;
    ids[name] = id;
    loops[name] = false;
    volumes[name] = 1;
    return true;
}

void BassSoundSystem::Unload(Name name) {
    const int id = FindId(name);
    if (!id) return;
    music->UnloadMusic(id);
    ids.erase(name);
    loops.erase(name);
    volumes.erase(name);
}

void BassSoundSystem::Play(Name name) {
    if (const int id = FindId(name)) {
        music->PlayMusic(id, 0, !loops[name]);
        SetVolume(name, volumes[name]);
    }
}

void BassSoundSystem::Stop(Name name) {
    if (const int id = FindId(name)) music->StopMusic(id);
}

bool BassSoundSystem::IsMusicPlaying(Name name) {
    const int id = FindId(name);
    return id && music->IsPlaying(id);
}

void BassSoundSystem::SetVolume(Name name, float volume) {
    if (const int id = FindId(name)) {
        music->SetSongVolume(id, volume);
        volumes[name] = volume;
    }
}

void BassSoundSystem::Pause(Name name) {
    if (const int id = FindId(name)) music->PauseMusic(id);
}

void BassSoundSystem::Resume(Name name) {
    if (const int id = FindId(name)) music->ResumeMusic(id);
}

void BassSoundSystem::MoveTo(Name name, float seconds) {
    if (const int id = FindId(name)) music->MoveMusic(id, seconds);
}

void BassSoundSystem::FadeIn(Name name, float step) {
    if (const int id = FindId(name)) music->FadeIn(id, -1, step, false);
}

void BassSoundSystem::FadeOut(Name name, float step) {
    if (const int id = FindId(name)) music->FadeOut(id, true, step);
}

void BassSoundSystem::SetMusicVolume(float volume) {
    musicVolume = volume;
    ApplyMusicVolume();
}

void BassSoundSystem::ApplyMusicVolume() {
    if (music) music->SetVolume(ducking.GetShare() * musicVolume);
}

void BassSoundSystem::DuckMusic(float fraction, float seconds) {
    ducking.Start(fraction, seconds);
    ApplyMusicVolume();
}

void BassSoundSystem::Update(float seconds) {
    if (ducking.Update(seconds)) ApplyMusicVolume();
}

int BassSoundSystem::FindId(Name name) const {
    const auto entry = ids.find(name);
    return entry == ids.end() ? 0 : entry->second;
}
