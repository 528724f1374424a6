#pragma once
#include "game/graphic/particles/ParticlesWrapper.h"

// A particle effect that stops by itself, a given number of seconds after its beginning.
class ParticlesAutoStopWrapper : public ParticlesWrapper {
public:
    ParticlesAutoStopWrapper(const std::string& path, float stopTime) : ParticlesWrapper(path), stopTime(stopTime) {}
    ParticlesAutoStopWrapper(const ParticlesWrapper& other, float stopTime)
        : ParticlesWrapper(other), stopTime(stopTime) {}
    std::unique_ptr<ParticlesWrapper> Clone() const override {
        return std::make_unique<ParticlesAutoStopWrapper>(*this);
    }

    void Update(float seconds) override {
        ParticlesWrapper::Update(seconds);
        if (stopTime <= time) Stop();
    }

    float stopTime;
};

// With the attributes "path" and "stop".
inline std::unique_ptr<ParticlesAutoStopWrapper> CreateAutoStopParticlesFromXml(const XmlNode& node) {
    return std::make_unique<ParticlesAutoStopWrapper>(node.GetString("path"), node.GetFloat("stop"));
}

inline std::unique_ptr<ParticlesAutoStopWrapper> CloneAutoStopParticles(const ParticlesAutoStopWrapper* model) {
    return model ? std::make_unique<ParticlesAutoStopWrapper>(*model) : nullptr;
}

// With the attributes "path" and "autostop".
inline std::unique_ptr<ParticlesAutoStopWrapper> LoadAutoStopParticles(const XmlNode& node) {
    return std::make_unique<ParticlesAutoStopWrapper>(node.GetString("path"), node.GetFloat("autostop"));
}
