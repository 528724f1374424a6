#include "audio/effects/DSoundManager.h"

#include <algorithm>
#include <cstdlib>
#include <mutex>

#include "audio/effects/GameLog.h"
#include "audio/effects/SoundFiles.h"
#include "audio/music/FMOD_INSTANCE.h"
#include "platform/sound/SoundModules.h"
#include "platform/system/Modules.h"
#include "platform/system/ResultCodes.h"
#include "platform/system/Time.h"
#include "platform/window/Boxes.h"

namespace Lumo {

namespace {
[[maybe_unused]] const bool soundOffered = platform::OfferSoundDevice();

constexpr char cLogName[] = "DSoundManager";
constexpr uint32_t cReleaseInterval = 1000;
constexpr double cFullMixerVolume = 65535;

const char* ErrorName(platform::Result error) {
    switch (error) {
    case platform::DSERR_INVALIDPARAM: return "DSERR_INVALIDPARAM";
    case platform::DSERR_OUTOFMEMORY: return "DSERR_OUTOFMEMORY";
    case platform::DSERR_ALLOCATED: return "DSERR_ALLOCATED";
    case platform::DSERR_INVALIDCALL: return "DSERR_INVALIDCALL";
    case platform::DSERR_UNINITIALIZED: return "DSERR_UNINITIALIZED";
    default: return nullptr;
    }
}
}

DSoundManager::DSoundManager(platform::Window* window, bool useFmod) {
    if (!window) return;
    const auto create = reinterpret_cast<platform::CreateSoundDevice>(
        platform::GetSymbol(platform::LoadModule("dsound.dll"), "DirectSoundCreate"));
    if (!create || platform::Failed(create(device))) return;
    if (useFmod) {
        fmod = AcquireFmodLibrary();
        fmod->FSOUND_SetHWND(window);
        fmod->FSOUND_SetBufferSize(200);
        fmod->FSOUND_Init(44100, 64, 2);
    }
    if (platform::Failed(device->SetCooperativeLevel(window, true))) device->SetCooperativeLevel(window, false);
    else device->SetOutputFormat({2, 44100, 16});
}

DSoundManager::~DSoundManager() {
    ReleaseChannels();
    ReleaseSounds();
    if (fmod) fmod->FSOUND_Close();
}

void DSoundManager::SetCooperativeWindow(platform::Window* window, bool) {
    if (device) device->SetCooperativeLevel(window, false);
}

// Decoding takes its time, so it runs without the lock; until it is done the id counts as taken.
bool DSoundManager::LoadSound(int id, const std::string& file) { return Reserve(id, file) && LoadReserved(id, file); }

int DSoundManager::LoadNewSound(const std::string& file) {
    int id;
    {
        std::lock_guard guard(lock);
        id = GetFreeSoundId();
        if (!Reserve(id, file)) return -1;
    }
    return LoadReserved(id, file) ? id : -1;
}

bool DSoundManager::Reserve(int id, const std::string& file) {
    std::lock_guard guard(lock);
    if (!IsSoundId(id)) return false;
    ReleaseSound(id);
    if (device) {
        sounds[id].file = file;
        sounds[id].loading = true;
    }
    return true;
}

bool DSoundManager::LoadReserved(int id, const std::string& file) {
    if (!device) return true;
    auto buffer = ReadSound(*device, file, fmod.get());
    std::lock_guard guard(lock);
    sounds[id].buffer = std::move(buffer);
    sounds[id].loading = false;
    return sounds[id].buffer != nullptr;
}

int DSoundManager::FindOrLoadSound(const std::string& file) {
    int id = cSounds - 1;
    {
        std::lock_guard guard(lock);
        for (int known = 0; known < cSounds; ++known)
            if (sounds[known].buffer && sounds[known].file == file) return known;
        while (id >= 0 && !sounds[id].IsFree()) --id;
        if (!Reserve(id, file)) return -1;
    }
    return LoadReserved(id, file) ? id : -1;
}

void DSoundManager::ReleaseSound(int id) {
    std::lock_guard guard(lock);
    if (!IsSoundId(id)) return;
    sounds[id].buffer = nullptr;
    sounds[id].file.clear();
}

void DSoundManager::ReleaseSounds() {
    std::lock_guard guard(lock);
    for (Sound& sound : sounds) sound.buffer = nullptr;
}

int DSoundManager::GetFreeSoundId() {
    std::lock_guard guard(lock);
    for (int id = 0; id < cSounds; ++id)
        if (sounds[id].IsFree()) return id;
    return -1;
}

int DSoundManager::GetLoadedSoundCount() {
    std::lock_guard guard(lock);
    return int(std::count_if(sounds.begin(), sounds.end(), [](const Sound& sound) { return sound.buffer != nullptr; }));
}

bool DSoundManager::SetBaseVolume(int id, double volume) {
    std::lock_guard guard(lock);
    if (!IsSoundId(id)) return false;
    sounds[id].baseVolume = volume;
    return true;
}

bool DSoundManager::SetBasePan(int id, int pan) {
    std::lock_guard guard(lock);
    if (!IsSoundId(id)) return false;
    sounds[id].basePan = pan;
    return true;
}

SoundInstance* DSoundManager::GetSoundInstance(int id) {
    std::lock_guard guard(lock);
    if (!IsSoundId(id)) return nullptr;
    const int channel = FindFreeChannel();
    Sound& sound = sounds[id];
    if (channel < 0 || (device && !sound.buffer)) return nullptr;
    auto buffer = device ? Duplicate(*sound.buffer) : nullptr;
    DSoundInstance* instance =
        (channels[channel] = std::make_unique<DSoundInstance>(std::move(buffer), masterVolume)).get();
    GameLog().WriteRow(cLogName, Logger::Debug, "created instance at %p, from GetSoundInstance(%d)",
                       static_cast<void*>(instance), id);
    instance->SetBasePan(sound.basePan);
    instance->SetBaseVolume(sound.baseVolume);
    return instance;
}

platform::SoundBufferPointer DSoundManager::Duplicate(platform::SoundBuffer& source) {
    platform::SoundBufferPointer buffer;
    const platform::Result result = device->DuplicateSoundBuffer(source, buffer);
    if (platform::Failed(result)) {
        if (const char* name = ErrorName(result)) platform::MessageBox(nullptr, name, "Hey", platform::BoxOk);
        std::exit(0);
    }
    return buffer;
}

int DSoundManager::FindFreeChannel() {
    const uint32_t now = platform::Milliseconds();
    if (now - lastReleaseTick > cReleaseInterval) {
        ReleaseFreeChannels();
        lastReleaseTick = now;
    }
    for (int channel = 0; channel < cChannels; ++channel) {
        if (channels[channel] && channels[channel]->IsReleased())
            DeleteInstance(channels[channel], ", from FindFreeChannel()");
        if (!channels[channel]) return channel;
    }
    return -1;
}

void DSoundManager::ReleaseFreeChannels() {
    for (auto& channel : channels)
        if (channel && channel->IsReleased()) DeleteInstance(channel, ", from ReleaseFreeChannels()");
}

void DSoundManager::DeleteInstance(std::unique_ptr<DSoundInstance>& channel, const char* from) {
    GameLog().WriteRow(cLogName, Logger::Debug, "deleted instance at %p%s", static_cast<void*>(channel.get()), from);
    if (deletedHandler) deletedHandler->InstanceDeleted(channel.get());
    channel = nullptr;
}

void DSoundManager::ReleaseChannels() {
    std::lock_guard guard(lock);
    for (auto& channel : channels)
        if (channel) DeleteInstance(channel, "");
}

void DSoundManager::ReleaseLoopingChannels() {
    std::lock_guard guard(lock);
    for (auto& channel : channels)
        if (channel && !channel->IsReleased() && channel->IsLooping()) channel->Release();
    ReleaseFreeChannels();
}

void DSoundManager::StealQuietestChannel() {
    std::lock_guard guard(lock);
    if (FindFreeChannel() < 0) {
        DSoundInstance* quietest = nullptr;
        for (const auto& channel : channels)
            if (!channel->IsLooping() && channel->GetVolume() <= (quietest ? quietest->GetVolume() : 1.0))
                quietest = channel.get();
        if (quietest) quietest->Release();
    }
    ReleaseFreeChannels();
}

void DSoundManager::StopAllSounds() {
    std::lock_guard guard(lock);
    for (const auto& channel : channels)
        if (channel) channel->Halt();
}

void DSoundManager::SetDeletedHandler(DSoundInstanceDeletedHandler* handler) {
    std::lock_guard guard(lock);
    deletedHandler = handler;
}

void DSoundManager::SetMasterVolume(double volume) {
    std::lock_guard guard(lock);
    masterVolume = volume;
    for (const auto& channel : channels)
        if (channel) channel->SetMasterVolume(volume);
}

double DSoundManager::GetMixerVolume() {
    int volume = 0;
    return platform::GetWaveVolume(volume) ? volume / cFullMixerVolume : 1;
}

void DSoundManager::SetMixerVolume(double volume) {
    platform::SetWaveVolume(int(std::clamp(volume, 0.0, 1.0) * cFullMixerVolume));
}

}
