#pragma once
#include <gmock/gmock.h>

#include <random>

#include "game/minigames/match3/Match3Field.h"
#include "game/minigames/match3/rules/Move.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/MatchThree.h"

// The sample's match-three levels. ORVESSA_SEEDS says with how many deals each is won.
class AtTheShore : public testing::Test {
protected:
    static unsigned CountSeeds() { return getenv("ORVESSA_SEEDS") ? unsigned(atoi(getenv("ORVESSA_SEEDS"))) : 2; }

    void Sit(const std::string& name, unsigned seed = 1) {
        level = name;
        player.reset();
        player.emplace(game, Sitting{.level = level, .seed = seed, .drawEvery = 400});
    }
    // Past its talk and its tutorial.
    template <class B> B& Begin(const std::string& name, unsigned seed = 1) {
        Sit(name, seed);
        EXPECT_TRUE(ClickThrough(*player));
        player->Wait(3);
        EXPECT_TRUE(ClickThrough(*player));
        return *player->Screen<B>();
    }
    bool IsCompleted() { return player->App().Profiles->GetCurrent().IsLevelCompleted(level); }

    static Point At(const GameMatch3::Match3Field& field, Point cell) {
        const FloatPoint centre = field.cells.CellCentre(cell);
        return {int(centre.x), int(centre.y)};
    }
    // Pairs of neighbours, good and bad, without waiting for anything.
    void ClickWildly(const GameMatch3::Match3Field& field, const std::function<bool()>& goesOn) {
        for (int pairs = 0; pairs < 300 && goesOn(); ++pairs) {
            const Point cell{int(random() % 8), int(random() % 7)};
            std::vector<GameMatch3::Move> moves = ListMoves(field.grid.GetTypes());
            moves.resize(2 * moves.size() + 1, {cell, {cell.x, cell.y + 1}, ""});
            const GameMatch3::Move move = moves[random() % moves.size()];
            player->Click(At(field, move.first));
            player->Click(At(field, move.second));
            if (random() % 3 == 0) player->Click(At(field, cell));
            if (pairs % 30 == 0) player->Look();
        }
    }
    void ExpectToBeLeftWithoutAWin(const std::string& name, const std::string& told) {
        Sit(name);
        player->Wait(3);
        EXPECT_NE(player->App().GetCurrentBoardName(), level) << told;
        EXPECT_FALSE(IsCompleted()) << told;
        EXPECT_THAT(player->TakeErrors(), testing::HasSubstr(told));
    }

    SampleGame game;
    std::optional<Player> player;
    std::string level;
    std::mt19937 random{7};
};
