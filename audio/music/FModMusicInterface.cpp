#include "audio/music/FModMusicInterface.h"

#include <algorithm>

#include "audio/effects/SoundFiles.h"
#include "audio/music/FMOD_INSTANCE.h"
#include "framework/app/basics/Helpers.h"
#include "platform/files/Files.h"

namespace Lumo {

namespace {
constexpr int cAnyIndex = -1, cFullVolume = 100;

uint32_t LoopMode(bool loops) { return loops ? platform::SampleLoops : platform::SampleOnce; }
}

FModMusicInterface::FModMusicInterface() : fmod(AcquireFmodLibrary()) {}

bool FModMusicInterface::LoadMusic(int id, const std::string& file) {
    return Enter({{}, id, fmod->FMUSIC_LoadSong(file.c_str())});
}

bool FModMusicInterface::LoadMusicWithIntro(int id, const std::string& introName, const std::string& loopName,
                                            bool sampleLoops) {
    const uint32_t intro = LoadCachedSample(introName), loop = LoadCachedSample(loopName);
    const uint32_t joined = intro && loop ? Join(intro, loop) : 0;
    for (const uint32_t part : {intro, loop})
        if (part) fmod->FSOUND_Sample_Free(part);
    return Enter({{}, id, 0, joined, sampleLoops});
}

bool FModMusicInterface::LoadSample(int id, const std::string& name, bool sampleLoops) {
    return Enter({{}, id, 0, LoadCachedSample(name), sampleLoops});
}

void FModMusicInterface::PlayMusic(int id, int offset, bool noLoop) {
    Piece* piece = Find(id);
    if (!piece) return;
    piece->volume = piece->volumeCap;
    piece->volumeAdd = 0;
    Start(*piece, offset, noLoop, true);
}

void FModMusicInterface::StopMusic(int id) {
    Piece* piece = Find(id);
    if (!piece) return;
    piece->volume = 0;
    Stop(*piece);
}

void FModMusicInterface::StopAllMusic() {
    for (const auto& [id, piece] : pieces) StopMusic(id);
}

bool FModMusicInterface::IsPlaying(int id) {
    const Piece* piece = Find(id);
    return piece && piece->song && fmod->FMUSIC_IsPlaying(piece->song);
}

void FModMusicInterface::FadeIn(int id, int offset, double step, bool noLoop) {
    Piece* piece = Find(id);
    if (!piece) return;
    piece->volumeAdd = step;
    Start(*piece, offset, noLoop, piece->song ? !fmod->FMUSIC_IsPlaying(piece->song) : !fmod->FSOUND_IsPlaying(id));
}

void FModMusicInterface::FadeOut(int id, bool stopWhenFaded, double step) {
    if (Piece* piece = Find(id)) piece->FadeOut(stopWhenFaded, step);
}

void FModMusicInterface::FadeOutAll(bool stopWhenFaded, double step) {
    for (auto& [id, piece] : pieces) piece.FadeOut(stopWhenFaded, step);
}

void FModMusicInterface::Update() {
    for (auto& [id, piece] : pieces) {
        if (piece.volumeAdd == 0) continue;
        if (piece.Step()) Stop(piece);
        ApplyVolume(piece);
    }
}

void FModMusicInterface::SetVolume(double volume) {
    masterVolume = volume;
    for (const auto& [id, piece] : pieces) ApplyVolume(piece);
}

void FModMusicInterface::SetSongVolume(int id, double volume) {
    Piece* piece = Find(id);
    if (!piece) return;
    piece->volume = volume;
    ApplyVolume(*piece);
}

uint32_t FModMusicInterface::LoadCachedSample(const std::string& name) {
    const std::string cache = SoundCachePath(name, "fmod\\");
    if (const uint32_t cached = cache.empty() ? 0 : fmod->FSOUND_Sample_Load(cAnyIndex, cache.c_str(), 0, 0))
        return cached;
    const uint32_t sample = fmod->FSOUND_Sample_Load(cAnyIndex, (name + ".ogg").c_str(), 0, 0);
    if (std::string bytes; sample && !cache.empty() && fmod->Read(sample, bytes)) {
        MakeDirectories(GetFileDir(cache));
        platform::WriteWholeFile(cache, MakeWaveFile(fmod->FormatOf(sample), bytes));
    }
    return sample;
}

// One sample that repeats only its second part; 0 when the two do not fit together.
uint32_t FModMusicInterface::Join(uint32_t intro, uint32_t loop) {
    const uint32_t mode = fmod->FSOUND_Sample_GetMode(intro);
    const int rate = fmod->FormatOf(intro).rate;
    std::string introBytes, loopBytes;
    if (mode != fmod->FSOUND_Sample_GetMode(loop) || rate != fmod->FormatOf(loop).rate) return 0;
    if (!fmod->Read(intro, introBytes) || !fmod->Read(loop, loopBytes)) return 0;
    const int introLength = fmod->FSOUND_Sample_GetLength(intro), loopLength = fmod->FSOUND_Sample_GetLength(loop);
    const uint32_t joined =
        fmod->FSOUND_Sample_Alloc(cAnyIndex, introLength + loopLength, mode | platform::SampleLoops, rate, 255, 128, 0);
    fmod->Write(joined, introBytes + loopBytes);
    fmod->FSOUND_Sample_SetLoopPoints(joined, introLength, loopLength);
    return joined;
}

bool FModMusicInterface::Enter(const Piece& piece) {
    if (!piece.song && !piece.sample) return false;
    if (!pieces.emplace(piece.id, piece).second && piece.sample) fmod->FSOUND_Sample_Free(piece.sample);
    return true;
}

FModMusicInterface::Piece* FModMusicInterface::Find(int id) {
    const auto entry = pieces.find(id);
    return entry == pieces.end() ? nullptr : &entry->second;
}

void FModMusicInterface::Start(const Piece& piece, int offset, bool noLoop, bool anew) {
    if (!piece.song && anew) {
        fmod->FSOUND_PlaySound(piece.id, piece.sample);
        fmod->FSOUND_SetLoopMode(piece.id, LoopMode(piece.sampleLoops));
    }
    ApplyVolume(piece);
    if (!piece.song) return;
    fmod->FMUSIC_SetLooping(piece.song, LoopMode(!noLoop));
    if (anew) fmod->FMUSIC_PlaySong(piece.song);
    if (offset != -1) fmod->FMUSIC_SetOrder(piece.song, offset);
}

void FModMusicInterface::Stop(const Piece& piece) {
    if (piece.song) fmod->FMUSIC_StopSong(piece.song);
    else fmod->FSOUND_StopSound(piece.id);
}

void FModMusicInterface::SetPaused(int id, bool paused) {
    const Piece* piece = Find(id);
    if (piece && piece->song) fmod->FMUSIC_SetPaused(piece->song, paused);
    else if (piece) fmod->FSOUND_SetPaused(id, paused);
}

void FModMusicInterface::ApplyVolume(const Piece& piece) {
    const int volume = int(std::clamp(piece.volume * masterVolume, 0.0, 1.0) * cFullVolume);
    if (piece.song) fmod->FMUSIC_SetMasterVolume(piece.song, volume);
    else fmod->FSOUND_SetVolume(piece.id, volume);
}

}
