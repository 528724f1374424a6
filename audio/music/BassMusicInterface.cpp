#include "audio/music/BassMusicInterface.h"

#include <algorithm>

#include "audio/music/BASS_INSTANCE.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/basics/TextUtils.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "platform/sound/SoundModules.h"

namespace Lumo {

namespace {
constexpr int cRate = 44100;
constexpr int cBufferMilliseconds = 2000;
constexpr int cOldMaxVolume = 40;
constexpr int cUnchangedRate = -1, cUnchangedPan = -101;
constexpr uint32_t cRampedTracker = 0x200, cResetTracker = 0x8000;

uint64_t OrderPosition(int order) { return uint64_t(int64_t(int32_t(0x80000000u | (uint32_t(order) & 0xFFFF)))); }

bool IsStream(const std::string& file) {
    const std::string extension = Lower(GetExtension(file));
    return extension == "wav" || extension == "ogg" || extension == "mp3";
}
}

BassMusicInterface::BassMusicInterface(platform::Window* window) : bass(AcquireBassLibrary()) {
    // Starting the library must not change the machine's overall volume.
    int volume = 0;
    const bool isKnown = platform::GetWaveVolume(volume);
    if (bass->isVersion2) {
        hasDevice = bass->BASS_Init(1, cRate, 0, window, nullptr);
        bass->BASS_SetConfig(platform::BufferMilliseconds, cBufferMilliseconds);
    } else {
        hasDevice = bass->BASS_InitOld(-1, cRate, 0, window);
    }
    if (isKnown) platform::SetWaveVolume(volume);
    bass->BASS_Start();
}

BassMusicInterface::~BassMusicInterface() {
    bass->BASS_Stop();
    bass->BASS_Free();
}

bool BassMusicInterface::LoadMusic(int id, const std::string& file) {
    BassMusicInfo info;
    if (IsStream(file)) info.stream = bass->BASS_StreamCreateFile(0, file.c_str(), 0, 0, 0);
    else if (bass->isVersion2)
        info.music = bass->BASS_MusicLoad(0, file.c_str(), 0, 0, platform::ChannelLoops | cRampedTracker, 0);
    else info.music = bass->BASS_MusicLoadOld(0, file.c_str(), 0, 0, platform::ChannelLoops);
    if (!info.Channel()) {
        if (hasDevice && !file.empty()) TellProblem(file, "the music cannot be loaded");
        return false;
    }
    if (!pieces.emplace(id, info).second) Free(info);
    return true;
}

void BassMusicInterface::UnloadMusic(int id) {
    if (BassMusicInfo* info = Find(id)) {
        Stop(*info);
        Free(*info);
        pieces.erase(id);
    }
}

void BassMusicInterface::UnloadAllMusic() {
    StopAllMusic();
    for (const auto& [id, info] : pieces) Free(info);
    pieces.clear();
}

void BassMusicInterface::PlayMusic(int id, int offset, bool noLoop) {
    BassMusicInfo* info = Find(id);
    if (!info) return;
    info->volume = info->volumeCap;
    info->volumeAdd = 0;
    info->stopOnFade = noLoop;
    ApplyVolume(*info);
    bass->BASS_ChannelStop(info->Channel());
    Start(*info, offset, noLoop, cRampedTracker | cResetTracker);
}

void BassMusicInterface::FadeIn(int id, int offset, double step, bool noLoop) {
    BassMusicInfo* info = Find(id);
    if (!info) return;
    info->volumeAdd = step;
    info->stopOnFade = noLoop;
    bass->BASS_ChannelStop(info->Channel());
    ApplyVolume(*info);
    if (info->music && offset == -1) bass->BASS_ChannelPlay(info->music, true);
    else Start(*info, offset, noLoop, cRampedTracker);
}

void BassMusicInterface::Start(const BassMusicInfo& info, int offset, bool noLoop, uint32_t trackerFlags) {
    const uint32_t channel = info.Channel();
    const uint32_t flags = noLoop ? 0 : uint32_t(platform::ChannelLoops);
    if (info.music) {
        bass->BASS_ChannelSetPosition(channel, OrderPosition(offset));
        bass->BASS_ChannelSetFlags(channel, flags | (bass->isVersion2 ? trackerFlags : 0));
        bass->BASS_ChannelPlay(channel, false);
        return;
    }
    bass->BASS_ChannelSetFlags(channel, flags);
    bass->BASS_ChannelPlay(channel, offset != -1);
    if (offset > 0) bass->BASS_ChannelSetPosition(channel, uint64_t(offset));
}

void BassMusicInterface::FadeOut(int id, bool stopWhenFaded, double step) {
    if (BassMusicInfo* info = Find(id)) info->FadeOut(stopWhenFaded, step);
}

void BassMusicInterface::FadeOutAll(bool stopWhenFaded, double step) {
    for (const auto& [id, info] : pieces) FadeOut(id, stopWhenFaded, step);
}

void BassMusicInterface::Update() {
    for (auto& [id, info] : pieces) {
        if (info.volumeAdd == 0) continue;
        if (info.Step()) bass->BASS_ChannelStop(info.Channel());
        ApplyVolume(info);
    }
}

void BassMusicInterface::StopMusic(int id) {
    if (BassMusicInfo* info = Find(id)) Stop(*info);
}

void BassMusicInterface::StopAllMusic() {
    for (auto& [id, info] : pieces) Stop(info);
}

void BassMusicInterface::PauseMusic(int id) {
    if (BassMusicInfo* info = Find(id)) bass->BASS_ChannelPause(info->Channel());
}

void BassMusicInterface::PauseAllMusic() {
    for (const auto& [id, info] : pieces)
        if (bass->BASS_ChannelIsActive(info.Channel()) == platform::ChannelPlaying)
            bass->BASS_ChannelPause(info.Channel());
}

void BassMusicInterface::ResumeMusic(int id) {
    if (BassMusicInfo* info = Find(id)) bass->BASS_ChannelPlay(info->Channel(), false);
}

void BassMusicInterface::MoveMusic(int id, float seconds) {
    const BassMusicInfo* info = Find(id);
    if (info && info->stream)
        bass->BASS_ChannelSetPosition(info->stream, platform::StreamPosition(info->stream, seconds));
}

void BassMusicInterface::ResumeAllMusic() {
    for (const auto& [id, info] : pieces)
        if (bass->BASS_ChannelIsActive(info.Channel()) == platform::ChannelPaused)
            bass->BASS_ChannelPlay(info.Channel(), false);
}

bool BassMusicInterface::IsPlaying(int id) {
    const BassMusicInfo* info = Find(id);
    return info && bass->BASS_ChannelIsActive(info->Channel()) == platform::ChannelPlaying;
}

void BassMusicInterface::SetVolume(double volume) {
    if (bass->isVersion2) {
        const auto percent = uint32_t(volume > 0 ? std::min(volume, 1.0) * 100 : 0);
        bass->BASS_SetConfig(platform::TrackerVolume, percent);
        bass->BASS_SetConfig(platform::StreamVolume, percent);
    } else if (bass->BASS_SetGlobalVolumes) {
        const int level = int(volume * cOldMaxVolume);
        bass->BASS_SetGlobalVolumes(level, level, level);
    }
}

void BassMusicInterface::SetSongVolume(int id, double volume) {
    if (BassMusicInfo* info = Find(id)) {
        info->volume = volume;
        ApplyVolume(*info);
    }
}

void BassMusicInterface::SetSongMaxVolume(int id, double maxVolume) {
    if (BassMusicInfo* info = Find(id)) {
        info->volumeCap = maxVolume;
        info->volume = std::min(maxVolume, info->volume);
        ApplyVolume(*info);
    }
}

void BassMusicInterface::SetMusicAmplify(int id, double amplify) {
    if (const BassMusicInfo* info = Find(id))
        bass->BASS_MusicSetAttribute(info->Channel(), 0, uint32_t(int(amplify * 100)));
}

BassMusicInfo* BassMusicInterface::Find(int id) {
    const auto entry = pieces.find(id);
    return entry == pieces.end() ? nullptr : &entry->second;
}

void BassMusicInterface::ApplyVolume(const BassMusicInfo& info) {
    bass->BASS_ChannelSetAttributes(info.Channel(), cUnchangedRate, int(info.volume * 100), cUnchangedPan);
}

void BassMusicInterface::Stop(BassMusicInfo& info) {
    info.volume = 0;
    bass->BASS_ChannelStop(info.Channel());
}

void BassMusicInterface::Free(const BassMusicInfo& info) {
    if (info.stream) bass->BASS_StreamFree(info.stream);
    else bass->BASS_MusicFree(info.music);
}

}
