#include "audio/AbstractSoundSystem.h"

namespace {
constexpr float cUpdatesPerSecond = 100;
}

// A name never added starts at 0, so that UnloadAllUnused finds it.
void AbstractSoundSystem::Release(Name name) {
    const auto [entry, isNew] = references.try_emplace(name, 0);
    if (!isNew) --entry->second;
}

void AbstractSoundSystem::UnloadIfUnused(Name name) {
    if (references[name] < 1) Unload(name);
}

void AbstractSoundSystem::UnloadAllUnused() {
    for (const auto& [name, count] : references) UnloadIfUnused(name);
}

bool AbstractSoundSystem::IsUsed(Name name) const {
    const auto entry = references.find(name);
    return entry != references.end() && entry->second > 0;
}

void FadeInSound(AbstractSoundSystem& system, const std::string& name, float seconds) {
    if (seconds > 0) system.FadeIn(name, system.GetVolume(name) / (seconds * cUpdatesPerSecond));
}

void FadeOutSound(AbstractSoundSystem& system, const std::string& name, float seconds) {
    if (seconds > 0) system.FadeOut(name, system.GetVolume(name) / (seconds * cUpdatesPerSecond));
    else system.SetVolume(name, 0);
}
