#pragma once
#include <memory>

#include "framework/ui/Widget.h"
#include "game/boards/StepSeconds.h"
#include "game/graphic/particles/ParticlesAutoStopWrapper.h"

namespace runesTrick {

// A burst of sparks above a board's buttons, placed relative to the screen's centre. Its owner sets it off.
class ParticlesWidget : public Lumo::Widget {
public:
    explicit ParticlesWidget(const XmlNode& element) : particles(LoadAutoStopParticles(element)) {
        mouseVisible = false;
        CenterParticlesOnScreen(*particles);
        particles->Stop();
    }

    void Update() override { particles->Update(cStepSeconds); }
    void Draw(Lumo::Graphics& graphics) override { particles->Draw(graphics); }

    std::unique_ptr<ParticlesAutoStopWrapper> particles;
};

}
