#pragma once
#include <optional>
#include <utility>
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "game/graphic/particles/TParticlesWrapperVector.h"

namespace ispy {
class Layer;
class Level;
}

// Layers of a scene that were mixed up. The player swaps them, two at a time, until each is at home.
class SwapBlocks {
public:
    struct Cell {
        ispy::Layer* layer;
        ispy::Layer* inPlaceLayer;  // takes over once the block has come home
        FloatPoint home;
        FloatPoint position;  // of a block that glides: where it will stop
        bool glides = false, inPlace = false;

        bool BelongsAt(FloatPoint place) const;
        bool IsHome() const { return BelongsAt(position); }
    };

    SwapBlocks(const XmlNode& element, const ispy::Level& scene);  // shuffled

    bool Click(const ispy::Layer* layer);  // true when that starts a swap
    bool Update(float seconds);            // true when a block has come into place since the last call
    void Draw(Lumo::Graphics& graphics) const;
    void ShowAssembled();

    bool IsAssembled() const;
    std::optional<std::pair<const Cell*, const Cell*>> FindGoodSwap() const;  // it takes the second one home
    const std::vector<Cell>& GetCells() const { return cells; }
    bool IsBlock(const ispy::Layer* layer) const;
    const Cell* GetSelected() const { return selected; }

private:
    void LoadCell(const XmlNode& swap, const XmlNode& element, const ispy::Level& scene);
    void Shuffle();
    void Select(Cell& cell);
    void Deselect();
    void PlaceThoseAtHome();

    std::vector<Cell> cells;
    Cell* selected = nullptr;
    bool newlyPlaced = false;
    ParticlesWrapper selectionModel;
    ParticlesWrapperVector selectionParticles;  // all but the selected block's are dying down
};
