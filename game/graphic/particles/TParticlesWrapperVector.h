#pragma once
#include <algorithm>
#include <memory>
#include <vector>

#include "game/graphic/particles/ParticlesAutoStopWrapper.h"

// Particle effects that are stepped, drawn and placed together.
template <class Wrapper> class TParticlesWrapperVector {
public:
    virtual ~TParticlesWrapperVector() = default;

    void Add(std::unique_ptr<Wrapper> particles) { wrappers.push_back(std::move(particles)); }
    void AddCopy(const ParticlesWrapper& model, float x, float y) {
        Add(model.Clone());
        wrappers.back()->MoveTo(x, y);
    }
    void RemoveFinished() {
        std::erase_if(wrappers, [](const auto& particles) { return particles->IsFinished(); });
    }
    void Clear() { wrappers.clear(); }

    void Update(float seconds) {
        for (const auto& particles : wrappers) particles->Update(seconds);
    }
    void Draw(Lumo::Graphics& graphics) const {
        for (const auto& particles : wrappers) particles->Draw(graphics);
    }
    void MoveTo(float x, float y) {
        for (const auto& particles : wrappers) particles->MoveTo(x, y);
    }
    void Stop() {
        for (const auto& particles : wrappers) particles->Stop();
    }

    std::vector<std::unique_ptr<Wrapper>> wrappers;
};

using ParticlesWrapperVector = TParticlesWrapperVector<ParticlesWrapper>;
using ParticlesAutoStopWrapperVector = TParticlesWrapperVector<ParticlesAutoStopWrapper>;
