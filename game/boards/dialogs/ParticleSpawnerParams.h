#pragma once
#include "game/graphic/particles/TParticlesWrapperVector.h"

// Fireworks behind a dialog: copies of its "particle" children go off at random places and times.
class ParticleSpawnerParams {
public:
    void Load(const XmlNode& element);  // without it there are no fireworks

    void Update(float seconds, bool ending = false);  // when ending, none start and the others hurry
    void Draw(Lumo::Graphics& graphics) const { live.Draw(graphics); }
    int CountAlive() const { return int(live.wrappers.size()); }

private:
    void Spawn();

    ParticlesWrapperVector models, live;
    float randomTime = 0, constantTime = 0;  // of the wait between two
    int most = 0;                            // at once
    float wait = 0;
    int sinceSound = 0;
};
