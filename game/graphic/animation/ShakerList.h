#pragma once
#include <vector>

#include "game/graphic/animation/Shaker.h"

// The swaying pictures of a scene, from the "Shaker" children of an element.
class ShakerList {
public:
    void Load(const XmlNode& element, float offsetX, float offsetY);
    bool IsEmpty() const { return shakers.empty(); }
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

private:
    std::vector<Shaker> shakers;
};
