#pragma once
#include <array>
#include <vector>

#include "framework/app/basics/Ref.h"
#include "framework/app/xml/XmlNode.h"
#include "framework/display/Graphics.h"

namespace graphic {
class Graphic;
}

// What each slot showed and what it will show, as pictures: while it changes, each frame stretches both into
// rectangles of its own.
class ISpyObjectShowerPrerenders {
public:
    enum Side { Old, New };
    ISpyObjectShowerPrerenders(const XmlNode& element, int slotCount);

    void Render(graphic::Graphic& content, int slot, Side side);  // into the middle
    void DrawSlot(Lumo::Graphics& graphics, int slot, int frameIndex, int x, int y) const;

private:
    Point size;
    std::array<std::vector<Rect>, 2> frames;
    std::vector<std::array<Lumo::Ref<Lumo::Image>, 2>> pictures;
};
