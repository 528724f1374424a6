#include <set>

#include "game/boards/AreaHintEffect.h"
#include "game/boards/dialogs/ClueDialog.h"
#include "game/minigames/swaps/picture/ShufflePuzzle.h"
#include "game/minigames/swaps/picture/SwapPuzzleBoard.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/Swaps.h"
#include "tests/swaps/Seeds.h"

TEST(Dealing, GivesEachTileOnceAndPlacesAsManyAsAsked) {
    const struct {
        int columns, rows, asked, placed;
    } cases[] = {{2, 2, 0, 0}, {4, 4, 3, 3}, {3, 2, 6, 6}, {3, 2, 2000000000, 6}, {5, 1, -1, 0}, {0, 3, 1, 0}};
    for (const auto& [columns, rows, asked, placed] : cases) {
        for (int deal = 0; deal < 50; ++deal) {
            SwapPuzzleGrid grid(columns, rows);
            ShufflePuzzle(grid, asked);
            std::set<std::pair<int, int>> homes;
            for (const SwapPuzzleElement* tile : grid.GetAll()) homes.insert({tile->home.x, tile->home.y});
            EXPECT_EQ(int(homes.size()), columns * rows);
            EXPECT_THAT(std::ranges::count_if(grid.GetAll(), &SwapPuzzleElement::IsInPlace),
                        testing::AnyOf(placed, placed + 1));
        }
    }
}

class PictureSwap : public testing::TestWithParam<unsigned> {
protected:
    static constexpr const char* cFile = "minigames/loose_panes.xml";
    static constexpr Point cHintButton{236, 575};

    void Begin(unsigned seed = 1) {
        player = std::make_unique<Player>(game, Sitting{.level = "Loose Panes", .seed = seed, .drawEvery = 400});
        ASSERT_TRUE(ClickThrough(*player));
        player->Wait(2.5f);
        player->KeepFrame("panes tutorial");
        ASSERT_TRUE(ClickThrough(*player));
        board = player->Screen<SwapPuzzleBoard>();
    }
    void Click(Point cell) { ClickPlace(*player, board->GetDrawer().GetCells().CellCentre(cell)); }
    std::vector<SwapPuzzleElement*> Tiles() const { return board->GetGrid().GetAll(); }
    int HintsAfterAsking() {
        player->Click(cHintButton);
        return board->result.hintsUsed;
    }
    bool IsWon() { return player->App().Profiles->GetCurrent().IsLevelCompleted("Loose Panes"); }

    SampleGame game;
    std::unique_ptr<Player> player;
    SwapPuzzleBoard* board = nullptr;
};

TEST_P(PictureSwap, IsWonAfterWildClicksWhileTilesGlide) {
    Begin(GetParam());
    for (int click = 0; click < 150; ++click) {
        const Point place = Rand(20) ? Point{310 + Rand(700), 130 + Rand(470)} : cHintButton;
        player->Click(place, Rand(5) ? Player::Left : Player::Right);
        player->Wait(0.05f);
    }
    EXPECT_TRUE(WinPictureSwap(*player));
    EXPECT_TRUE(IsWon());
    EXPECT_EQ(player->TakeErrors(), "");
}

INSTANTIATE_TEST_SUITE_P(Seed, PictureSwap, Seeds());

TEST_F(PictureSwap, ChoosesSwapsAndScores) {
    game.Replace(cFile, R"(count="0")", R"(count="3")");
    Begin();
    EXPECT_EQ(board->GetItems().GetDigits(), "00/32");
    EXPECT_EQ(player->TimesHeard("puzzlematch"), 0);
    const int astray = int(Tiles().size()), scoreBefore = board->GetScorePanel()->GetScore();
    EXPECT_THAT(astray, testing::AnyOf(28, 29));

    const SwapPuzzleElement tile = *Tiles()[10];
    const std::optional<Point>& chosen = board->GetSelection().cell;
    player->Click({350, 170}, Player::Right);
    EXPECT_FALSE(chosen);
    Click(tile.cell);
    EXPECT_EQ(chosen, tile.cell);
    player->Wait(0.5f);
    player->KeepFrame("panes chosen");
    Click(tile.cell);
    EXPECT_FALSE(chosen);

    Click(tile.cell);
    Click(tile.home);
    Click(Tiles()[0]->cell);
    EXPECT_FALSE(chosen);
    player->Wait(0.6f);
    Click(Tiles()[0]->cell);
    Click(tile.home);
    EXPECT_FALSE(chosen || board->IsSwapping());
    const int heardBefore = player->TimesHeard("puzzlematch");

    int swaps = 0, saved = 0;
    const std::atomic<int>& playersScore = player->App().Profiles->GetCurrent().score;
    for (; swaps < 40 && !Tiles().empty(); ++swaps) {
        SwapOneTile(*player);
        saved = playersScore;
        player->Wait(0.3f);
        if (swaps == 14) player->KeepFrame("panes half done");
        player->Wait(0.2f);
        ASSERT_EQ(player->TimesHeard("puzzlematch"), heardBefore + swaps + 1) << "also when two come home at once";
    }
    EXPECT_EQ(board->GetItems().found, astray);
    EXPECT_LT(swaps, astray);
    EXPECT_EQ(board->GetScorePanel()->GetScore(), scoreBefore + 300 * astray);
    EXPECT_GT(saved, 0);
    EXPECT_EQ(playersScore, saved) << "the last two count before they arrive";
    EXPECT_EQ(player->Find<ClueDialog>(), nullptr);  // the last two still fade
    player->Wait(2);
    player->KeepFrame("panes clue");
    EXPECT_NE(player->Find<ClueDialog>(), nullptr);
}

TEST_F(PictureSwap, GivesThreeHintsOneAfterAnother) {
    Begin();
    for (int hint = 1; hint <= 3; ++hint) {
        EXPECT_EQ(HintsAfterAsking(), hint);
        EXPECT_EQ(HintsAfterAsking(), hint);
        const std::vector<Rect>& shown = board->GetAreaHintEffect().GetRects();
        ASSERT_EQ(shown.size(), 2u);
        const SwapPuzzleElement* tile =
            board->GetGrid().Get(board->GetDrawer().GetCells().CellAt({shown[0].x, shown[0].y}));
        ASSERT_NE(tile, nullptr);
        EXPECT_EQ(shown[1], board->GetDrawer().GetCellRect(tile->home));
        player->Wait(1);
        player->KeepFrame("panes hint");
        player->Wait(2.1f);
    }
    EXPECT_EQ(HintsAfterAsking(), 3);
}

TEST_F(PictureSwap, RefusesAHintDuringTheLastSwapAndAfterIt) {
    game.Replace(cFile, R"(width="8" height="4")", R"(width="2" height="1")");
    Begin();
    SwapOneTile(*player);
    ASSERT_TRUE(board->IsSwapping());
    EXPECT_EQ(HintsAfterAsking(), 0);
    player->Wait(0.5f);
    EXPECT_EQ(HintsAfterAsking(), 0);
    EXPECT_TRUE(SeeOut(*player) && IsWon());
}

TEST_F(PictureSwap, LeavesWithoutAWinWhenItsFileMakesNoSense) {
    std::string text = game.Read(cFile);
    const Mistake mistakes[] = {
        {R"(width="8")", R"(width="0")", "1 to 64"},
        {R"(height="4")", R"(height="-1")", "1 to 64"},
        {"loose_panes/window", "loose_panes/none", "cannot be cut"},
        {"<Grid ", "<Grid <", "loose_panes.xml"},
    };
    for (const Mistake& mistake : mistakes) {
        game.Write(cFile, text = "\n" + text);  // the same problem on the same line is reported only once
        game.Replace(cFile, mistake.text, mistake.by);
        player.reset();
        player = std::make_unique<Player>(game, Sitting{.level = "Loose Panes"});
        player->Wait(4);
        EXPECT_EQ(player->Screen<SwapPuzzleBoard>(), nullptr) << mistake.by;
        EXPECT_FALSE(IsWon());
        EXPECT_THAT(player->TakeErrors(), testing::HasSubstr(mistake.told));
    }
}
