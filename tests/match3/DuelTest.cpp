#include "game/boards/talk/DialogSequence.h"
#include "game/frame/minigame/K7ProgressHintButton.h"
#include "game/ispy/Level.h"
#include "game/minigames/match3/duel/K7Match3Turns.h"
#include "tests/match3/AtTheShore.h"
#include "tests/match3/TextGrid.h"

using namespace GameMatch3;

class Duel : public AtTheShore {
protected:
    static constexpr const char* cFile = "minigames/ferry_landing_meta.xml";

    K7Match3Turns& BeginDuel(unsigned seed = 1) {
        K7Match3Turns& board = Begin<K7Match3Turns>("Ferry Landing", seed);
        EXPECT_TRUE(player->WaitUntil([&] { return board.IsPlayersMove(); }));
        return board;
    }
    K7Match3Turns& Lose() {
        game.Replace(cFile, "max=\"6\" limit=\"3\"", "max=\"1\" limit=\"1\"");
        for (unsigned seed = 1;; ++seed) {
            K7Match3Turns& board = BeginDuel(seed);
            if (!PlayDuel(*player, Effort::Worst)) throw std::runtime_error("the duel has stalled");
            if (board.GetRules().GetWinner() == DuelRules::Opponent) return board;
            player->App().Profiles->GetCurrent().SetLevelCompleted(level, false);
        }
    }
    void Answer(SpeechButtons::Id id) {
        auto find = [&] {
            return player->Find<Lumo::ButtonWidget>([&](Lumo::ButtonWidget& button) {
                return button.id == id && dynamic_cast<DialogSequence*>(button.listener);
            });
        };
        for (int clicks = 0; clicks < 20 && !player->WaitUntil(find, 2); ++clicks) player->Click({512, 30});
        ASSERT_TRUE(find());
        player->KeepFrame("duel lost");
        EXPECT_FALSE(IsCompleted());
        player->Click(*find());
    }
    void RemoveCharacters() {
        game.Replace(cFile, "<Characters>", "<Characters/><Nobody>");
        game.Replace(cFile, "</Characters>", "</Nobody>");
    }
};

TEST_F(Duel, IsWonByMouse) {
    for (unsigned seed = 1; seed <= CountSeeds(); ++seed) {
        Sit("Ferry Landing", seed);
        ASSERT_EQ(player->TakeErrors(), "");
        ASSERT_TRUE(WinDuel(*player)) << "seed " << seed;
        EXPECT_TRUE(IsCompleted());
    }
}

TEST_F(Duel, ThePursesShowTheCoinsWhateverIsClicked) {
    Sit("Ferry Landing");
    ASSERT_TRUE(ClickThrough(*player));
    player->Wait(4);
    player->KeepFrame("duel tutorial");
    ASSERT_TRUE(ClickThrough(*player));
    K7Match3Turns& board = *player->Screen<K7Match3Turns>();
    ClickWildly(board.GetField(), [&] { return !board.GetRules().GetWinner(); });
    ASSERT_TRUE(PlayDuel(*player, Effort::Best));
    player->KeepFrame("duel decided");
    for (int coin = 0; coin < 6; ++coin)
        for (const auto& [side, name] : {std::pair(DuelRules::Player, "left_"), {DuelRules::Opponent, "right_"}})
            EXPECT_EQ(board.scene->FindLayer(name + std::to_string(coin))->visible,
                      coin < board.GetRules().GetProgress(side));
}

TEST_F(Duel, ASwapWithoutALineCostsNothingAndADragSwapsToo) {
    K7Match3Turns& board = BeginDuel();
    const Match3Field& field = board.GetField();
    const std::string before = PrintGrid(field.grid.GetTypes());
    const std::vector<Move> moves = ListMoves(field.grid.GetTypes());
    Point idle;
    while (std::ranges::count(moves, idle, &Move::first)) ++idle.x;
    player->Click(At(field, {7, 7}));
    player->Click(At(field, idle));
    EXPECT_EQ(field.selection.GetSelected(), field.grid.Get(idle));
    player->Click(At(field, {idle.x, 1}));
    EXPECT_FALSE(board.IsPlayersMove());
    ASSERT_TRUE(player->WaitUntil([&] { return board.IsPlayersMove(); }, 1));
    EXPECT_EQ(PrintGrid(field.grid.GetTypes()), before);

    player->Drag(At(field, moves[0].first), At(field, moves[0].second));
    EXPECT_EQ(player->TimesHeard("swap"), 2);
}

TEST_F(Duel, AHintEndsAndChargesAgain) {
    K7Match3Turns& board = BeginDuel();
    for (int hints = 0; hints < 2; ++hints) {
        ASSERT_TRUE(player->WaitUntil([&] { return !board.hintButton->disabled; }));
        player->Click(*board.hintButton);
        player->Wait(1.5f);
        EXPECT_TRUE(board.hintButton->disabled);
        player->KeepFrame("duel hint");
    }
}

TEST_F(Duel, AHintIsNotSpentWhileNobodyCanFollowIt) {
    K7Match3Turns& board = BeginDuel();
    ASSERT_TRUE(player->WaitUntil([&] { return !board.hintButton->disabled; }));
    const Move move = ListMoves(board.GetField().grid.GetTypes())[0];
    player->Drag(At(board.GetField(), move.first), At(board.GetField(), move.second));
    player->Click(*board.hintButton);
    EXPECT_FALSE(board.IsPlayersMove() || board.IsHintShown());
    ASSERT_TRUE(player->WaitUntil([&] { return board.IsPlayersMove(); }));
    player->Click(*board.hintButton);
    EXPECT_TRUE(board.IsHintShown());
}

TEST_F(Duel, AfterALossNoGoesOnWithTheStory) {
    Lose();
    EXPECT_EQ(player->TimesHeard("level_failed"), 1);
    Answer(SpeechButtons::NoId);
    EXPECT_TRUE(SeeOut(*player));
    EXPECT_EQ(player->TimesHeard("level_failed"), 1);
    EXPECT_TRUE(IsCompleted());
}

TEST_F(Duel, AfterALossYesPlaysAgainAlsoWithoutCharacters) {
    RemoveCharacters();
    Lose();
    Answer(SpeechButtons::YesId);
    player->Wait(3);
    ASSERT_TRUE(ClickThrough(*player));
    ASSERT_TRUE(player->Screen<K7Match3Turns>());
    EXPECT_FALSE(player->Screen<K7Match3Turns>()->GetRules().GetWinner());
    EXPECT_FALSE(IsCompleted());
}

TEST_F(Duel, ALossWithoutItsDialogStillLeadsOn) {
    game.Replace(cFile, "Ferry Landing_LOST", "never written");
    EXPECT_TRUE(BeginDuel().DebugKey('F'));
    EXPECT_TRUE(SeeOut(*player));
    EXPECT_TRUE(IsCompleted());
}

// On so small a grid there is often no move, and the coins fly for longer than anything falls.
TEST_F(Duel, NeverStallsOnAGridThatKeepsRunningOutOfMoves) {
    game.Replace(cFile, "<Grid width=\"8\" height=\"8\"", "<Grid width=\"4\" height=\"3\"");
    game.Replace(cFile, "anim_time=\"0.3\"", "anim_time=\"0.7\"");
    game.Replace(cFile, "left=\"left_2\"", "left=\"nowhere\"");
    BeginDuel();
    EXPECT_THAT(player->TakeErrors(), testing::HasSubstr("nowhere"));
    EXPECT_TRUE(PlayDuel(*player, Effort::Best));
}

TEST_F(Duel, AFileThatMakesNoSenseIsToldAndLeft) {
    game.Replace(cFile, "type=\"6\" coeff=\"1.35\"", "type=\"6\" coeff=\"0\" start_coeff=\"1.35\"");
    ExpectToBeLeftWithoutAWin("Ferry Landing", "no coins");
    game.Replace(cFile, "<Grid ", "<Lattice ");
    ExpectToBeLeftWithoutAWin("Ferry Landing", "1 to 64");
    game.Remove("minigames/ferry_landing.xml");
    ExpectToBeLeftWithoutAWin("Ferry Landing", "ferry_landing.xml");
}
