#include "DrillBoard.h"
#include "game/minigames/cards/board/K7Divination.h"
#include "game/minigames/match3/duel/K7Match3Turns.h"
#include "game/minigames/swaps/blocks/K7SwapBoard.h"
#include "game/search/dog/ISpyDogBoard.h"
#include "tests/player/plays/Divination.h"
#include "tests/player/plays/MatchThree.h"
#include "tests/player/plays/Swaps.h"
#include "tests/player/plays/TeaGames.h"

namespace {

void PlayCard(Player& player) {
    if (const auto click = NextCardClick(player.Screen<K7Divination>()->GetGame())) player.Click(*click);
}

void MoveStone(Player& player) {
    const K7SwapBoard& board = *player.Screen<K7SwapBoard>();
    if (board.GetStage() == K7SwapBoard::Stage::Swapping) SwapOneBlock(player);
    if (board.GetStage() == K7SwapBoard::Stage::Clicking)
        ClickPlace(player, board.GetClickOrder().GetNext()->layer->GetPosition());
}

void Duel(Player& player) {
    if (player.Screen<K7Match3Turns>()->IsPlayersMove()) MakeDuelMove(player, Effort::Best);
}

void CallTheDog(Player& player) {
    if (!player.Screen<ISpyDogBoard>()->IsDogHidden()) player.Click({512, 300});
}

struct Game {
    const char* level;
    void (*move)(Player&);
    int journalPage = 0;
};

class WinsTest : public testing::TestWithParam<Game> {
protected:
    void Sit(const std::string& level) {
        player.reset();
        player = std::make_unique<Player>(game, Sitting{.level = level, .drawEvery = 400});
    }
    PlayerProfile& Profile() { return player->App().Profiles->GetCurrent(); }
    bool IsWon() { return Profile().IsLevelCompleted(GetParam().level); }

    SampleGame game;
    std::unique_ptr<Player> player;
};

}

TEST_P(WinsTest, CountWithTheLastClickAlsoForWhoeverThenClosesTheWindow) {
    constexpr int mostMoves = 5000;
    Sit(GetParam().level);
    for (int moves = 0; moves < mostMoves; ++moves) {
        ASSERT_TRUE(ClickThrough(*player));
        ASSERT_FALSE(IsWon()) << "not by the last click, unless the last piece fell into place by luck";
        GetParam().move(*player);
        if (IsWon()) break;
        player->Wait(0.1f);
    }
    InterfaceScore* panel = player->Screen<BaseBoard>()->GetScorePanel();
    const int earned = panel ? panel->GetScore() : 0, score = Profile().score;
    EXPECT_GE(score, earned);
    Sit("Main Menu");
    EXPECT_TRUE(IsWon());
    EXPECT_EQ(Profile().score, score);
    EXPECT_EQ(Profile().journalValue, GetParam().journalPage);
}

INSTANTIATE_TEST_SUITE_P(OfEachKind, WinsTest,
                         testing::Values(Game{"Tide Pools", [](Player& player) { MakeMatchThreeMove(player); }},
                                         Game{"Low Tide", [](Player& player) { MakeMatchThreeMove(player); }},
                                         Game{"Ferry Landing", Duel, 9}, Game{"Loose Panes", SwapOneTile},
                                         Game{"Chapel Window", MoveStone, 8}, Game{"Ilka's Tiles", TakeTilePair, 7},
                                         Game{"Patience", MakeSolitaireMove}, Game{"Tea House", PlayCard, 6},
                                         Game{"Four Corners", PlayCard}, Game{"The Fairway", PlayCard},
                                         Game{"House of Cards", PlayCard}, Game{"Where Is Quillan", CallTheDog}));
