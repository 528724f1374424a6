#pragma once
#include "game/graphic/particles/TParticlesWrapperVector.h"
#include "game/minigames/grid/GridDrawer.h"
#include "game/minigames/match3/elements/Match3ElementFactory.h"

namespace GameMatch3 {

// The element that the player has picked, in a frame and with the particles of its type.
class Match3Selection {
public:
    Match3Selection(const XmlNode& node, const GridDrawer& cells, const Match3ElementFactory& factory);

    void Select(Match3Element& element);
    Match3Element* GetSelected() const { return selected; }
    void Clear();
    void Forget(const Match3Element& element);  // for when an element is taken out of the grid

    void Draw(Lumo::Graphics& graphics) const;

private:
    const GridDrawer& cells;
    const Match3ElementFactory& factory;
    Point frameSize;
    Lumo::Ref<Lumo::Image> frame;
    ParticlesWrapperVector models;  // in the order of the types
    Match3Element* selected = nullptr;
};

}
