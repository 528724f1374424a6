#include "game/graphic/particles/TDifferentParticlesWrapperVector.h"

TDifferentParticlesWrapperVector::TDifferentParticlesWrapperVector(const XmlNode& node,
                                                                   const std::vector<std::string>& typeNames)
    : typeNames(typeNames) {
    for (XmlNode child = node.GetChild("explosion"); child.IsValid(); child.Next())
        Add(std::make_unique<ParticlesAutoStopWrapper>(child.GetString("path"), child.GetFloat("autostop")));
}

std::unique_ptr<ParticlesAutoStopWrapper> TDifferentParticlesWrapperVector::SpawnFor(const std::string& typeName,
                                                                                     float x, float y) const {
    if (wrappers.empty()) return std::make_unique<ParticlesAutoStopWrapper>("", 0.0f);
    size_t index = std::find(typeNames.begin(), typeNames.end(), typeName) - typeNames.begin();
    bool hasOwn = index < typeNames.size() && index < wrappers.size();
    auto spawned = std::make_unique<ParticlesAutoStopWrapper>(*wrappers[hasOwn ? index : 0]);
    spawned->MoveTo(x, y);
    return spawned;
}
