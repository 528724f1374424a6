#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "game/graphic/nodes/Graphic.h"
#include "game/graphic/particles/ParticlesAutoStopWrapper.h"

namespace ispy {

// Counts clicks on nothing in quick succession, and marks them on the screen.
class WrongClicks {
public:
    void Add(Point at);
    void Mark(Point at);  // without counting
    void Reset() { count = 0; }
    int GetCount() const { return count; }

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

    int limit = 3;  // after this many the count starts over
    std::unique_ptr<ParticlesAutoStopWrapper> particles;
    Lumo::Ref<Lumo::Image> penaltyImage;

private:
    void ShowPenalty(Point at);

    int count = 0;
    uint32_t lastTime = 0;
    std::vector<Lumo::Ref<graphic::Graphic>> penalties;
};

}
