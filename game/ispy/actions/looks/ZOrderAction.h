#pragma once
#include "game/ispy/Level.h"

namespace ispy {

// Moves a layer below or above another one, or on top of all.
class ZOrderAction : public Action {
    void Read(const XmlNode& node) override {
        moved = node.GetString("src_layer");
        neighbour = node.GetString("layer");
        if (CompareNoCase(node.GetString("order"), "before") == 0) side = Level::Before;
        if (CompareNoCase(node.GetString("order"), "after") == 0) side = Level::After;
    }

    void Run() override {
        const bool hasNeighbour = side != Level::OnTop && GetLevel().FindLayerFor(place, neighbour);
        if (Layer* layer = GetTargetLayer(moved))
            GetLevel().ReorderLayer(*layer, neighbour, hasNeighbour ? side : Level::OnTop);
    }

    std::string moved, neighbour;
    Level::Place side = Level::OnTop;
};

}
