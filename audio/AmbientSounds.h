#pragma once
#include <memory>
#include <string>
#include <utility>
#include <vector>

class AbstractSoundSystem;

// The ambience of a screen: sounds that loop, and sounds that come back after random pauses.
class AmbientSounds {
public:
    // Each section of the settings file is a sound, `prefix` + section + ".ogg".
    AmbientSounds(const std::string& file, const std::string& prefix, AbstractSoundSystem& system);
    virtual ~AmbientSounds();
    AmbientSounds(const AmbientSounds&) = delete;
    AmbientSounds& operator=(const AmbientSounds&) = delete;

    void UpdateAll(float seconds);

    // Pauses nest. A resumed set starts its loops anew.
    void StopAll();
    void Resume();

    void Clear();  // what it has started stops

private:
    // Ranges to choose from: one of them first, then a value inside it.
    using Choices = std::vector<std::pair<float, float>>;

    struct AmbientSound {
        std::string name;
        Choices volume, delay, pause, loop, pan, fade;
        float elapsed = 0;
        float next = 0;
        bool started = false;  // it counts as a user of the name
        bool loopStarted = false;

        bool IsLooping() const { return !loop.empty() && loop.front().first != 0; }
    };

    static Choices ReadChoices(const std::string& file, const std::string& section, const char* key);
    static float Choose(const Choices& choices);
    void Update(AmbientSound& sound, float seconds);
    void PlayOnce(AmbientSound& sound);
    void Stop(AmbientSound& sound);

    std::vector<AmbientSound> sounds;
    AbstractSoundSystem& system;
    int pauseCount = 0;
};

// The set "environmental/NAME.ini" with the sounds of "ambients/"; null for an empty name.
std::unique_ptr<AmbientSounds> LoadAmbientSet(const std::string& name, AbstractSoundSystem& system);
