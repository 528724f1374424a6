#pragma once
#include "game/shell/levels/LevelFactory.h"

// Knows this game's own boards, and leaves all other types to the general factory.
class LevelFactory2 : public LevelFactory {
public:
    using LevelFactory::LevelFactory;
    Board CreateBoard(const LevelRecord& level) override;
};
