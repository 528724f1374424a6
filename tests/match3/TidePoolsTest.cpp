#include "game/boards/dialogs/StatsDialog.h"
#include "game/minigames/match3/plain/Match3ManyBoard.h"
#include "game/minigames/match3/rules/Move.h"
#include "tests/match3/AtTheShore.h"
#include "tests/match3/TextGrid.h"

using namespace GameMatch3;

class TidePools : public AtTheShore {
protected:
    static constexpr const char* cFile = "minigames/tide_pools.xml";
    static constexpr Point cShuffle{237, 577};
};

TEST_F(TidePools, BothGamesAreWonByMouse) {
    for (unsigned seed = 1; seed <= CountSeeds(); ++seed) {
        for (const char* name : {"Tide Pools", "Low Tide"}) {
            Sit(name, seed);
            ASSERT_EQ(player->TakeErrors(), "");
            ASSERT_TRUE(WinMatchThree(*player)) << name << ", seed " << seed;
            EXPECT_TRUE(IsCompleted());
        }
    }
}

TEST_F(TidePools, WildClicksLeaveNoHoleAndLoseNoKeyPiece) {
    for (const char* name : {"Tide Pools", "Low Tide"}) {
        Match3Board& board = Begin<Match3Board>(name, 3);
        ClickWildly(board.GetField(), [&] { return board.GetItems().found + 1 < board.GetItems().total; });
        EXPECT_GT(player->TimesHeard("match3"), 2);
        EXPECT_TRUE(WinMatchThree(*player));
    }
}

TEST_F(TidePools, TheWinLeadsThroughSheetAndPicturesToTheTalk) {
    Sit("Tide Pools");
    player->Wait(3);
    player->KeepFrame("pools talk");
    ASSERT_TRUE(ClickThrough(*player));
    player->Wait(2.5f);
    player->KeepFrame("pools tutorial");
    Match3Board& board = *player->Screen<Match3Board>();
    ASSERT_TRUE(MakeMatchThreeMove(*player));
    ASSERT_TRUE(player->WaitUntil([&] { return board.IsTeaching(); })) << "the first key piece is explained";
    player->Wait(1);
    player->KeepFrame("pools first piece");
    while (board.GetItems().found < 2) ASSERT_TRUE(MakeMatchThreeMove(*player));
    player->Wait(0.3f);
    player->KeepFrame("pools flight");
    ASSERT_TRUE(PlayMatchThreeToItsGoal(*player));
    EXPECT_EQ(player->TimesHeard("match_key"), 6);
    EXPECT_GT(player->TimesHeard("object_fly"), 0);

    const ShowingPictures& pictures = board.GetEndPictures();
    ASSERT_TRUE(player->WaitFor<StatsDialog>());
    EXPECT_FALSE(pictures.IsShowing());
    ASSERT_TRUE(ClickThrough(*player));
    constexpr int middleOfPane = 340 * 1024 + 156;
    EXPECT_GT(Color(player->Look()->GetBits()[middleOfPane]).red, 200) << "the lantern stays whole";
    player->Wait(0.1f);
    player->Click({512, 300});
    EXPECT_EQ(pictures.GetIndex(), 0) << "a click only ends the fade";
    player->KeepFrame("pools end picture");
    player->Click({512, 300});
    player->TakeFocus();
    player->GiveFocus();
    player->Wait(2);
    EXPECT_EQ(pictures.GetIndex(), 1);
    EXPECT_FALSE(board.IsTalking());
    player->Click({512, 300});
    player->Wait(3);
    EXPECT_TRUE(board.IsTalking());
    player->KeepFrame("pools end talk");
    EXPECT_TRUE(SeeOut(*player));
}

TEST_F(TidePools, ALineScoresAndAClickFarAwayOnlyLetsGo) {
    Match3Board& board = Begin<Match3Board>("Low Tide");
    const Match3Field& field = board.GetField();
    player->Click(At(field, {0, 0}));
    player->Click(At(field, {1, 1}));
    EXPECT_EQ(field.selection.GetSelected(), nullptr);
    player->Click(At(field, {0, 0}), Player::Right);
    EXPECT_EQ(field.selection.GetSelected(), nullptr);
    ASSERT_TRUE(ClickThrough(*player));

    ASSERT_TRUE(MakeMatchThreeMove(*player));
    ASSERT_TRUE(player->WaitUntil([&] { return board.GetItems().found > 0; }));
    EXPECT_EQ(board.GetScorePanel()->GetScore(), 100 * board.GetItems().found);
    while (board.GetItems().found < 60) ASSERT_TRUE(MakeMatchThreeMove(*player));
    player->Wait(0.45f);
    player->KeepFrame("low tide");
}

TEST_F(TidePools, AWinThatCountsIsNotTakenBackByAShuffle) {
    for (const char* name : {"Tide Pools", "Low Tide"}) {
        const Match3Board& board = Begin<Match3Board>(name);
        while (!IsCompleted()) ASSERT_TRUE(MakeMatchThreeMove(*player));
        EXPECT_LT(board.GetItems().found, board.GetItems().total) << "the last swap still glides";
        player->Click(cShuffle);
        EXPECT_TRUE(player->WaitUntil([&] { return board.GetItems().found == board.GetItems().total; }, 1)) << name;
    }
}

TEST_F(TidePools, ASwapThatTheEndOfTheLevelCutsShortEarnsNothing) {
    Match3Board& board = Begin<Match3Board>("Tide Pools");
    const Match3Field& field = board.GetField();
    while (board.GetItems().found < board.GetItems().total) ASSERT_TRUE(MakeMatchThreeMove(*player));
    player->Wait(1.8f);  // the last piece flies for two seconds
    ASSERT_TRUE(field.IsAtRest());
    const Move move = ListMoves(field.grid.GetTypes()).at(0);
    for (Point cell : {move.first, move.second}) player->Click(At(field, cell));
    ASSERT_TRUE(player->WaitUntil([&] { return board.IsLevelFinished(); }, 1));
    ASSERT_TRUE(field.swapper.IsActive());
    ASSERT_TRUE(player->WaitFor<StatsDialog>());
    EXPECT_EQ(board.GetScoreSheet().start, board.GetScorePanel()->GetScore());
    EXPECT_EQ(player->App().Profiles->GetCurrent().score, board.GetScoreSheet().GetTotal());
}

TEST_F(TidePools, TheCounterIsRightBeforeTheBoardHasMoved) {
    Sit("Tide Pools");
    for (const char* name : {"Tide Pools", "Low Tide"}) {
        const auto board = player->App().Factory->LoadLevel(name);
        EXPECT_GT(dynamic_cast<Match3Board&>(*board).GetItems().total, 0) << name;
    }
}

TEST_F(TidePools, ThreeShufflesAreThereForAFieldAtRest) {
    Match3Board& board = Begin<Match3Board>("Tide Pools");
    const Match3Field& field = board.GetField();
    for (int shuffles = 1; shuffles <= 4; ++shuffles) {
        const std::string before = PrintGrid(field.grid.GetTypes());
        player->Click(cShuffle);
        player->Click(cShuffle);
        player->Wait(1.3f);
        player->Click(cShuffle);
        ASSERT_TRUE(player->WaitUntil([&] { return field.IsAtRest(); }));
        EXPECT_EQ(PrintGrid(field.grid.GetTypes()) != before, shuffles <= 3);
        EXPECT_EQ(board.GetStatistic(0), std::max(3 - shuffles, 0));
        EXPECT_LE(player->TimesHeard("collide"), 8 * shuffles) << "a row lands with one sound";
    }
}

TEST_F(TidePools, WithoutAMoveAndAShuffleTheNextOneIsFree) {
    game.Replace("minigames/low_tide.xml", "<Grid width=\"9\" height=\"8\"", "<Grid width=\"4\" height=\"3\"");
    Match3Board& board = Begin<Match3Board>("Low Tide");
    const Match3Field& field = board.GetField();
    const auto isAtRest = [&] { return field.IsAtRest() && board.IsReadyForInput(); };
    while (board.GetStatistic(0) > 0) {
        player->Click(cShuffle);
        ASSERT_TRUE(player->WaitUntil([&] { return isAtRest() || board.IsTeaching(); }));
    }
    int gifts = 0;
    for (int moves = 0; moves < 10;) {
        ASSERT_TRUE(player->WaitUntil([&] { return isAtRest() || board.IsTeaching(); }));
        if (board.IsTeaching()) {
            player->Wait(1);
            if (gifts++ == 0) player->KeepFrame("low tide free shuffle");
            ASSERT_TRUE(ClickThrough(*player));
        } else {
            ASSERT_FALSE(ListMoves(field.grid.GetTypes()).empty());
            ASSERT_TRUE(MakeMatchThreeMove(*player));
            ++moves;
        }
    }
    EXPECT_GT(gifts, 0);
}

TEST_F(TidePools, TheShuffleIsExplainedAfterAMinute) {
    Match3Board& board = Begin<Match3Board>("Tide Pools");
    player->Wait(55);
    EXPECT_FALSE(board.IsTeaching());
    EXPECT_TRUE(player->WaitUntil([&] { return board.IsTeaching(); }, 5));
    player->Wait(1);
    player->KeepFrame("pools shuffle help");
}

TEST_F(TidePools, NothingIsSeenToFallThroughTheSky) {
    Match3Board& board = Begin<Match3Board>("Tide Pools");
    const auto sky = [&] {  // over the field
        const auto screen = player->Look();
        const uint32_t* row = screen->GetBits() + 100 * 1024;
        return std::vector(row + 366, row + 978);
    };
    player->Wait(0.5f);  // until the tutorial's shade has gone, too
    const auto before = sky();
    player->Click(cShuffle);
    do {
        player->Wait(0.1f);
        ASSERT_EQ(sky(), before);
    } while (!board.GetField().IsAtRest());
}

TEST_F(TidePools, AFileThatMakesNoSenseIsToldAndLeft) {
    const std::string intact = game.Read(cFile);
    const std::array<const char*, 3> faults[] = {
        {"<Grid width=\"9\"", "<Grid width=\"2000000000\"", "1 to 64"},
        {"<Grid width=\"9\" height=\"8\"", "<Grid width=\"1\" height=\"3\"", "too small"},
        {"cel_height=\"68\"", "", "no size"},
        {"max_speed=\"900\"", "", "no speed"},
        {"max_at_a_time=\"1\"", "", "max_at_a_time"},
        {"</KeyPieces>", "", "tide_pools.xml"},
    };
    for (const auto& [text, by, told] : faults) {
        game.Write(cFile, intact);
        game.Replace(cFile, text, by);
        ExpectToBeLeftWithoutAWin("Tide Pools", told);
    }
    game.Write(cFile, intact);
    game.Replace(cFile, "<Element type=\"2\"", "<!-- <Element");
    game.Replace(cFile, "<Grid", "--> <Grid");
    ExpectToBeLeftWithoutAWin("Tide Pools", "at least two \"Element\"");
    game.Replace("minigames/low_tide.xml", "type=\"6\" coeff=\"1\"", "type=\"6\" coeff=\"0\"");
    ExpectToBeLeftWithoutAWin("Low Tide", "has the type \"6\"");
    game.Replace("minigames/low_tide.xml", "<place type=\"2\"", "<place type=\"whale\"");
    ExpectToBeLeftWithoutAWin("Low Tide", "whale");
    game.Remove("minigames/low_tide.xml");
    ExpectToBeLeftWithoutAWin("Low Tide", "low_tide.xml");
}
