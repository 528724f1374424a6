#pragma once
#include <memory>

#include "game/graphic/nodes/Graphic.h"
#include "game/graphic/particles/ParticlesWrapper.h"

namespace graphic {

// Shows a particle effect of its own. Placing it moves the effect; the node's centre stays as it is.
class ParticleGraphic : public Graphic {
public:
    explicit ParticleGraphic(const std::string& path) : particles(new ParticlesWrapper(path)) {}
    ParticleGraphic(const ParticleGraphic& other) : Graphic(other), particles(other.particles->Clone()) {}

    void Update(float seconds) override {
        particles->Update(seconds);
        UpdateEffectors(seconds);
    }
    void SetCenter(float x, float y) override { particles->MoveTo(x, y); }
    void Draw(Lumo::Graphics& graphics) override { particles->Draw(graphics); }

    std::unique_ptr<ParticlesWrapper> particles;
};

}
