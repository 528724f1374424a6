#pragma once
#include <algorithm>
#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "audio/AbstractSoundSystem.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "platform/files/Files.h"

// Sound effects that are over as soon as they begin. It notes the names of those that a player would have heard, and
// each fade-out as "fading " and the name.
class HeardEffects : public AbstractSoundSystem {
public:
    bool LoadSound(const std::string& path, Name name) override {
        std::lock_guard guard(lock);
        if (loaded.contains(name) || platform::FileExists(path)) loaded.insert(name);
        else TellProblem(path, "the sound cannot be loaded");
        return loaded.contains(name);
    }
    bool IsLoaded(Name name) override {
        std::lock_guard guard(lock);
        return loaded.contains(name);
    }
    void Play(Name name) override {
        if (name.empty()) return;
        std::lock_guard guard(lock);
        if (loaded.contains(name)) heard.push_back(name);
        else TellProblem(name, "no sound of this name has been loaded");
    }
    void FadeOut(Name name, float) override {
        std::lock_guard guard(lock);
        heard.push_back("fading " + name);
    }
    int Count(Name name) {
        std::lock_guard guard(lock);
        return int(std::ranges::count(heard, name));
    }

private:
    std::mutex lock;
    std::set<std::string> loaded;
    std::vector<std::string> heard;
};
