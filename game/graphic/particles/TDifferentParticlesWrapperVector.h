#pragma once
#include <string>

#include "game/graphic/particles/TParticlesWrapperVector.h"

// One explosion for each type of game piece, in the order of the types: models that are copied where a piece vanishes.
// Unlike its base, and despite the T, it is a plain class.
class TDifferentParticlesWrapperVector : public ParticlesAutoStopWrapperVector {
public:
    // From the "explosion" children, with "path" and "autostop".
    TDifferentParticlesWrapperVector(const XmlNode& node, const std::vector<std::string>& typeNames);

    // The first model serves types that are not listed or have none.
    std::unique_ptr<ParticlesAutoStopWrapper> SpawnFor(const std::string& typeName, float x, float y) const;

private:
    std::vector<std::string> typeNames;
};
