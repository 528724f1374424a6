#include <gmock/gmock.h>

#include "game/boards/tips/ToolTipFrameDialog.h"
#include "game/search/generic/ISpyRiddleBoard.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/Search.h"

class Slots : public testing::Test {
protected:
    void Start(const std::string& level) {
        player.emplace(game, Sitting{.level = level});
        board = player->WaitFor<ISpySlotBoard>();
        player->Wait(4);
        ASSERT_TRUE(board && ClickThrough(*player));
    }
    const ISpyObjectShower& Panel() { return board->GetPanel(); }
    Point MiddleOfSlot(int slot) {
        const Rect rect = Panel().GetSlotRect(slot);
        return {rect.x + rect.width / 2, rect.y + rect.height / 2};
    }
    int SlotOf(const std::string& task) {
        return Panel().FindSlot(board->GetInterface().taskShower->FindTask(task)).value();
    }
    std::string Label(int slot) { return dynamic_cast<const ISpyNames&>(Panel()).GetLabel(slot).GetText(); }
    // Gives where it was seen last on its flight.
    FloatPoint Find(const std::string& object) {
        const ispy::Object& thing = *board->GetLevel().FindObject(object);
        FloatPoint place;
        player->Click(FindPointOn(*player, thing).value());
        EXPECT_TRUE(player->WaitUntil([&] {
            if (board->GetInterface().IsIdle()) return true;
            place = thing.CurrentStateLayer()->GetPosition();
            return false;
        }));
        return place;
    }

    SampleGame game;
    std::optional<Player> player;
    ISpySlotBoard* board = nullptr;
};

TEST_F(Slots, ANameCountsDownRollsAwayAndMakesRoomForTheNext) {
    game.Append("levels/chart_room_names_meta.xml",
                R"(<Dependency task="shell" priority="1" next="comb"/><Dependency task="comb" tasks="shell"/>)");
    Start("Tidying Up");
    const int slot = SlotOf("shell");
    EXPECT_EQ(Label(slot), "Seashell : 3");
    EXPECT_FALSE(FindPointOn(*player, *board->GetLevel().FindObject("comb")));
    const FloatPoint landed = Find("shell_2");
    EXPECT_EQ(Label(slot), "Seashell : 2");
    EXPECT_NEAR(landed.x, MiddleOfSlot(slot).x, 20);
    EXPECT_NEAR(landed.y, MiddleOfSlot(slot).y, 20);
    Find("shell_1");
    EXPECT_EQ(Label(slot), "Seashell");
    Find("shell_3");
    EXPECT_EQ(Label(slot), "");
    EXPECT_TRUE(player->WaitUntil([&] { return Panel().IsIdle(); }));
    EXPECT_EQ(Label(slot), "Comb");
    EXPECT_EQ(player->TimesHeard("object_land"), 3);
}

TEST_F(Slots, ATaskThatIsSetFreeAfterAllOthersIsStillAskedFor) {
    game.Append("levels/boat_outlines_meta.xml", R"(<Dependency task="bell" flags="oiled"/>
        <Object name="oil_can"><Click action="changeflag" set="oiled"/></Object>)");
    Start("Oswin's Sketches");
    for (int move = 0; move < 7; ++move) MakeSearchMove(*player);
    ASSERT_EQ(board->GetInterface().taskShower->CountRemaining(), 1);
    EXPECT_FALSE(Panel().FindSlot(board->GetInterface().taskShower->FindTask("bell")));
    EXPECT_TRUE(WinSearch(*player));
}

TEST_F(Slots, OnlyTheOpenSlotTellsItsRiddle) {
    game.Replace("level_names.xml", "puzzle_mask_riddle", "unused");
    game.Append("levels/rafters_riddles_meta.xml", R"(<Dependency task="puzzle_bat" priority="1"/>)");
    Start("Attic Riddles");
    const auto& riddles = dynamic_cast<ISpyRiddleBoard&>(*board);
    player->Move(MiddleOfSlot(SlotOf("puzzle_nest")));
    EXPECT_FALSE(player->Find<ToolTipFrameDialog>());
    player->Move(MiddleOfSlot(0));
    EXPECT_THAT(riddles.GetShownRiddle(), testing::HasSubstr("upside down"));

    player->Click(MiddleOfSlot(SlotOf("puzzle_mask")));
    player->Click(MiddleOfSlot(SlotOf("puzzle_nest")), Player::Right);
    EXPECT_EQ(riddles.GetOpenSlot(), 0);
    player->Click(MiddleOfSlot(SlotOf("puzzle_nest")));
    EXPECT_THAT(riddles.GetShownRiddle(), testing::HasSubstr("without hands"));
    player->Wait(2);
    player->KeepFrame("riddle");
    EXPECT_TRUE(player->Find<ToolTipFrameDialog>());
    player->Move({500, 300});
    player->Wait(1);
    EXPECT_FALSE(player->Find<ToolTipFrameDialog>());
    EXPECT_EQ(player->TimesHeard("wrong_click"), 0);
}

TEST_F(Slots, APictureSoundsLikeItsThingUntilThatIsFound) {
    Start("Night Noises");
    const Point frog = MiddleOfSlot(SlotOf("frog"));
    player->Click(frog);
    player->Click(frog, Player::Right);
    Find("frog");
    player->Click(frog);
    EXPECT_EQ(player->TimesHeard("frog"), 1);
    EXPECT_EQ(player->TimesHeard("owl"), 0);
}

TEST_F(Slots, ALevelWithoutThemIsLeftUnwon) {
    game.Remove("interface/classic.xml");
    player.emplace(game, Sitting{.level = "Tidying Up"});
    EXPECT_TRUE(player->WaitUntil([&] { return player->App().GetCurrentLevelName() == "Main Menu"; }));
    EXPECT_FALSE(player->App().Profiles->GetCurrent().IsLevelCompleted("Tidying Up"));
    EXPECT_THAT(player->TakeErrors(), testing::HasSubstr("no slots"));
}
