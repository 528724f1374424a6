#include "audio/AmbientSounds.h"

#include <algorithm>
#include <cstdlib>

#include "audio/AbstractSoundSystem.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/basics/TextUtils.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "platform/files/Ini.h"

namespace {
constexpr float cDefaultPause = 15, cLeastPause = 0.5f;  // shorter pauses would take the channels of all other sounds
}

AmbientSounds::AmbientSounds(const std::string& file, const std::string& prefix, AbstractSoundSystem& system)
    : system(system) {
    for (const std::string& section : platform::IniSections(file)) {
        AmbientSound sound;
        sound.name = prefix + section;
        system.LoadSound(sound.name + ".ogg", sound.name);
        sound.volume = ReadChoices(file, section, "volume");
        if (sound.volume.empty() || sound.volume.front().second <= 0)
            TellProblem(file, "[" + section + "] is silent without a \"volume\"");
        sound.delay = ReadChoices(file, section, "delay");
        sound.pause = ReadChoices(file, section, "pause");
        sound.loop = ReadChoices(file, section, "loop");
        sound.pan = ReadChoices(file, section, "pan");
        sound.fade = ReadChoices(file, section, "fade");
        if (!sound.IsLooping() && sound.pause.empty()) sound.pause = {{cDefaultPause, cDefaultPause}};
        sound.next = Choose(sound.delay);
        sounds.push_back(std::move(sound));
    }
}

AmbientSounds::~AmbientSounds() { Clear(); }

void AmbientSounds::Clear() {
    for (AmbientSound& sound : sounds)
        if (sound.started) {
            Stop(sound);
            system.UnloadIfUnused(sound.name);
        }
    sounds.clear();
}

// "0.3/0.6, 0.9" is a value between 0.3 and 0.6, or 0.9.
AmbientSounds::Choices AmbientSounds::ReadChoices(const std::string& file, const std::string& section,
                                                  const char* key) {
    std::string text;
    platform::ReadIni(file, section, key, text);
    std::vector<std::string> alternatives;
    Tokenize(alternatives, text, ",");
    Choices choices;
    for (const std::string& alternative : alternatives) {
        std::vector<std::string> ends;
        Tokenize(ends, alternative, "/");
        if (ends.empty()) continue;
        const float first = std::strtof(ends.front().c_str(), nullptr);
        choices.emplace_back(first, ends.size() == 2 ? std::strtof(ends.back().c_str(), nullptr) : first);
    }
    return choices;
}

float AmbientSounds::Choose(const Choices& choices) {
    if (choices.empty()) return 0;
    const auto [first, last] = choices[size_t(CRand()) % choices.size()];
    return first + float(CRand() % 10000) * (last - first) * 0.0001f;
}

void AmbientSounds::UpdateAll(float seconds) {
    if (pauseCount > 0) return;
    for (AmbientSound& sound : sounds) Update(sound, seconds);
}

void AmbientSounds::Update(AmbientSound& sound, float seconds) {
    if (!sound.started) system.AddRef(sound.name);
    if (sound.IsLooping()) {
        // Sets that share a loop share its one instance.
        if (!sound.loopStarted && !system.IsSoundPlaying(sound.name)) {
            PlayOnce(sound);
            sound.loopStarted = true;
        }
    } else if (sound.elapsed >= sound.next) {
        PlayOnce(sound);
        sound.elapsed = 0;
        sound.next = std::max(Choose(sound.pause), cLeastPause);
    }
    sound.started = true;
    sound.elapsed += seconds;
}

void AmbientSounds::PlayOnce(AmbientSound& sound) {
    system.SetLooping(sound.name, sound.IsLooping());
    system.SetVolume(sound.name, Choose(sound.volume));
    system.SetPan(sound.name, Choose(sound.pan));
    if (sound.IsLooping()) FadeInSound(system, sound.name, Choose(sound.fade));
    system.Play(sound.name);
}

void AmbientSounds::StopAll() {
    if (pauseCount < 1)
        for (AmbientSound& sound : sounds) Stop(sound);
    ++pauseCount;
}

void AmbientSounds::Resume() {
    if (pauseCount > 0) --pauseCount;
}

// Another screen's set may play the same sound by now; then it is no longer this one's to stop.
void AmbientSounds::Stop(AmbientSound& sound) {
    if (sound.started) {
        system.Release(sound.name);
        if (!system.IsUsed(sound.name)) system.Stop(sound.name);
    }
    sound.elapsed = 0;
    sound.started = sound.loopStarted = false;
}

std::unique_ptr<AmbientSounds> LoadAmbientSet(const std::string& name, AbstractSoundSystem& system) {
    return name.empty() ? nullptr
                        : std::make_unique<AmbientSounds>("environmental/" + name + ".ini", "ambients/", system);
}
