#pragma once
#include "game/graphic/particles/TDifferentParticlesWrapperVector.h"
#include "game/minigames/match3/Match3Handler.h"
#include "game/minigames/match3/motion/Match3ElementsAdder.h"
#include "game/minigames/match3/motion/Match3ShuffleRemover.h"

namespace GameMatch3 {

// What all match-three boards play on: a filled grid, and the parts that swap, remove, drop and throw its elements.
class Match3Field {
public:
    // `startWeight` is the attribute that weights the random choice of the first elements.
    Match3Field(XmlFile& file, const std::string& startWeight, std::unique_ptr<Match3Remover> remover, Point screenSize,
                AbstractSoundSystem& sounds, Match3Handler& handler);
    bool CheckPlayable(XmlFile& file) const;  // reports what is wrong

    // The player's hand.
    Match3Element* ElementAt(Point point) const { return grid.Get(cells.CellAt(point)); }
    void Select(Match3Element& element);
    bool CanSwapWith(const Match3Element* target) const;  // whether the selected element can
    void StartSwap(const Match3Element& target);
    std::vector<const Match3Element*> GetComingMatches() const;  // of a swap that is all that moves, so they are sure

    // What a board does in response to the handler's calls.
    void Remove(Match3Element& matched);
    void CloseGaps();  // what can fall does, and new elements follow
    void StartShuffle();
    void DealAnew() { adder.Refill(startFactory); }

    void Update(float seconds);
    bool IsAtRest() const;  // the grid is full, and nothing moves

    // Drawing, from the bottom up; a board puts the remover and the explosions where it wants them.
    void DrawLying(Lumo::Graphics& graphics) const;
    void DrawFlying(Lumo::Graphics& graphics) const;
    void UpdateExplosions(float seconds);
    void DrawExplosions(Lumo::Graphics& graphics) const { explosions.Draw(graphics); }

    Match3Drawer images;
    Match3ElementFactory factory, startFactory;
    Match3Grid grid;
    const Match3GridDrawer cells;
    Match3Swapper swapper;
    Match3Selection selection;
    const std::unique_ptr<Match3Remover> remover;
    Match3FallingElements falling;
    Match3ShuffleRemover shuffle;

private:
    bool IsAnythingMoving() const;

    AbstractSoundSystem& sounds;
    Match3Handler& handler;
    Match3ElementsAdder adder{falling, grid, swapper};
    TDifferentParticlesWrapperVector explosionModels;
    ParticlesAutoStopWrapperVector explosions;
};

}
