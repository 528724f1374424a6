#pragma once
#include "game/graphic/particles/OrbitParticles.h"
#include "game/ispy/layers/Layer.h"
#include "game/ispy/objects/Object.h"
#include "game/search/feedback/FoundData.h"

namespace ispy {

// A found object that stays in the scene sparkles and pulses where it is.
class BlinkOnlyFoundData : public FoundData {
public:
    BlinkOnlyFoundData(Object& object, std::unique_ptr<ParticlesWrapper> particles, bool orbit) : FoundData(object) {
        sparkle.Start(std::move(particles), orbit, GetScreenPlace());
        // A lantern swings on about its hook; whatever has no anchor comes to rest.
        if (object.CurrentStateLayer()->GetGraphic()->pivot == FloatPoint()) Calm();
        AddPulse(0.75f);
    }

    void Update(float seconds) override {
        sparkle.Update(seconds);
        age += seconds;
    }
    void Draw(Lumo::Graphics& graphics) override { sparkle.Draw(graphics); }
    bool IsDone() const override { return !sparkle.particles || age > cLongestSparkle; }

private:
    static constexpr float cLongestSparkle = 10;  // whatever its file says, the task must be counted

    OrbitParticles sparkle;
    float age = 0;
};

}
