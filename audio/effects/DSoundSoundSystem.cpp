#include "audio/effects/DSoundSoundSystem.h"

#include <algorithm>
#include <mutex>

#include "audio/effects/DSoundManager.h"
#include "audio/effects/GameLog.h"
#include "audio/music/MusicController.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "platform/files/Files.h"
#include "platform/system/Threads.h"

namespace {
constexpr char cLogName[] = "DSoundSoundSystem";
constexpr size_t cExtensionLength = 4;
constexpr float cSameVolume = 1e-6f;

int ManagerPan(float pan) { return int(std::clamp(pan * 100, -10000.0f, 10000.0f)); }

bool IsSounding(Lumo::SoundInstance* instance) { return instance && instance->IsPlaying() && !instance->IsReleased(); }
}

DSoundSoundSystem::DSoundSoundSystem(Lumo::DSoundManager* manager, MusicController* music)
    : manager(manager), music(music), lock(manager ? manager->GetLock() : ownLock) {
    if (manager) manager->SetDeletedHandler(this);
}

DSoundSoundSystem::~DSoundSoundSystem() {
    if (manager) manager->SetDeletedHandler(nullptr);
}

bool DSoundSoundSystem::LoadSound(const std::string& path, Name name) {
    {
        std::lock_guard guard(lock);
        const auto [entry, isNew] = sounds.try_emplace(name);
        if (!isNew) {
            if (platform::IsMainThread()) Stop(name);
            entry->second.looping = false;
            entry->second.resetWaits = true;
            ResetIfDue(entry->second);
            return !entry->second.failed;
        }
    }
    const int id = manager->LoadNewSound(path.substr(0, path.size() - std::min(path.size(), cExtensionLength)));
    LoadParams(path + ".xml", name);
    std::lock_guard guard(lock);
    if (id < 0 && !path.empty()) TellProblem(path, "the sound cannot be loaded");
    if (id < 0)
        GameLog().WriteRow(cLogName, Lumo::Logger::Error, "could not load sound \"%s\" by path \"%s\"", name.c_str(),
                           path.c_str());
    sounds[name].id = id;
    sounds[name].failed = id < 0;
    return id >= 0;
}

void DSoundSoundSystem::ResetIfDue(Sound& sound) {
    if (!sound.resetWaits || IsSounding(sound.instance)) return;
    sound.resetWaits = false;
    sound.volume = sound.target = 1;
    sound.step = 0;
}

void DSoundSoundSystem::LoadParams(const std::string& path, Name name) {
    if (!platform::FileExists(path)) return;
    XmlFile file(path);
    if (!file.IsLoaded()) return;
    const XmlNode node = file.GetChild("params");
    std::lock_guard guard(lock);
    params[name] = {node.GetFloat("v") / 100, node.GetFloat("m") / 100, node.GetFloat("t")};
}

bool DSoundSoundSystem::IsLoaded(Name name) {
    std::lock_guard guard(lock);
    return Find(name) != nullptr;
}

void DSoundSoundSystem::Play(Name name) {
    if (name.empty()) return;
    std::lock_guard guard(lock);
    Sound* sound = Find(name);
    if (!sound) TellProblem(name, "no sound of this name has been loaded");
    if (!sound || sound->id < 0) return;
    const auto param = params.find(name);
    if (param != params.end() && param->second.duckFraction != 0 && music && !manager->IsTurnedOff())
        music->DuckMusic(param->second.duckFraction, param->second.duckSeconds);
    ForgetFinished();
    Lumo::SoundInstance* instance = NewInstance(sound->id);
    GameLog().WriteRow(cLogName, Lumo::Logger::Debug, "got new sound instance at %p, for sound %s",
                       static_cast<void*>(instance), name.c_str());
    if (!instance) return;
    instance->SetVolume(sound->volume);
    if (param != params.end()) instance->SetBaseVolume(param->second.baseVolume);
    instance->SetPan(ManagerPan(sound->pan));
    instance->Play(sound->looping, true);
    sound->instance = instance;
}

Lumo::SoundInstance* DSoundSoundSystem::NewInstance(int id) {
    Lumo::SoundInstance* instance = manager->GetSoundInstance(id);
    if (instance) return instance;
    manager->StealQuietestChannel();
    return manager->GetSoundInstance(id);
}

// Nobody else knows the instance, so its channel is given back as well.
void DSoundSoundSystem::Stop(Name name) {
    std::lock_guard guard(lock);
    Sound* sound = Find(name);
    if (!sound) return;
    if (IsSounding(sound->instance)) sound->instance->Release();
    sound->instance = nullptr;
}

void DSoundSoundSystem::StopAll() {
    std::lock_guard guard(lock);
    for (const auto& [name, sound] : sounds) Stop(name);
    if (manager) manager->StopAllSounds();
}

bool DSoundSoundSystem::IsSoundPlaying(Name name) {
    std::lock_guard guard(lock);
    const Sound* sound = Find(name);
    return sound && sound->instance && sound->instance->IsPlaying();
}

void DSoundSoundSystem::SetLooping(Name name, bool looping) {
    std::lock_guard guard(lock);
    if (Sound* sound = Find(name)) sound->looping = looping;
}

void DSoundSoundSystem::SetVolume(Name name, float volume) {
    std::lock_guard guard(lock);
    Sound* sound = Find(name);
    if (!sound) return;
    sound->volume = sound->target = volume;
    sound->step = 0;  // a fade under way ends here
    if (sound->instance && sound->instance->IsPlaying()) sound->instance->SetVolume(volume);
}

void DSoundSoundSystem::SetPan(Name name, float pan) {
    std::lock_guard guard(lock);
    Sound* sound = Find(name);
    if (!sound) return;
    sound->pan = pan;
    if (sound->instance && sound->instance->IsPlaying()) sound->instance->SetPan(ManagerPan(pan));
}

float DSoundSoundSystem::GetVolume(Name name) {
    std::lock_guard guard(lock);
    const Sound* sound = Find(name);
    return sound ? sound->volume : 0;
}

void DSoundSoundSystem::FadeIn(Name name, float step) {
    std::lock_guard guard(lock);
    Sound* sound = Find(name);
    if (!sound) return;
    const float target = sound->volume;
    SetVolume(name, 0);
    sound->target = target;
    sound->step = step;
    sound->fadingIn = true;
}

void DSoundSoundSystem::FadeOut(Name name, float step) {
    std::lock_guard guard(lock);
    if (Sound* sound = Find(name)) {
        sound->target = 0;
        sound->step = -step;
        sound->fadingIn = false;
    }
}

// A fade ends with the first step past its target.
void DSoundSoundSystem::Update(float) {
    std::lock_guard guard(lock);
    ForgetFinished();
    for (auto& [name, sound] : sounds) {
        if (!sound.instance || sound.step == 0) continue;
        if (sound.fadingIn ? sound.volume < sound.target + cSameVolume : sound.volume > sound.target - cSameVolume) {
            sound.volume += sound.step;
            sound.instance->SetVolume(sound.volume);
        }
    }
}

void DSoundSoundSystem::InstanceDeleted(Lumo::DSoundInstance* instance) {
    std::lock_guard guard(lock);
    for (auto& [name, sound] : sounds)
        if (sound.instance == instance) sound.instance = nullptr;
}

DSoundSoundSystem::Sound* DSoundSoundSystem::Find(Name name) {
    const auto entry = sounds.find(name);
    if (entry == sounds.end()) return nullptr;
    ResetIfDue(entry->second);  // before anybody reads or sets something
    return &entry->second;
}

void DSoundSoundSystem::ForgetFinished() {
    for (auto& [name, sound] : sounds)
        if (!IsSounding(sound.instance)) sound.instance = nullptr;
}
