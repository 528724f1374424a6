#include <gmock/gmock.h>

#include "game/boards/FourStateButton.h"
#include "game/menus/dialogs/MessageDlg.h"
#include "tests/player/Player.h"

class MessageTest : public testing::Test {
protected:
    MessageTest() { game.Append("levels.xml", R"(<Level name="One" type="Maze"/><Level name="Two" type="Maze"/>)"); }

    static bool ClosesByItsButton(Player& player) {
        const auto* button = player.Find<FourStateButton>();
        if (!button) return false;
        player.Click(*button);
        return player.WaitUntil([&] { return !player.Find<MessageDlg>(); }, 2);
    }

    SampleGame game;
};

TEST_F(MessageTest, StaysAboveTheNextScreenAndOutlivesItsListener) {
    Player player(game, {.level = "One"});
    auto listener = std::make_unique<CommonMenuWidget>(player.App());
    ShowMessageDlgTo(player.App(), listener.get(), "Hello");
    listener.reset();
    player.App().SwitchToBoard("Two", false);
    player.Wait(4);
    ASSERT_EQ(player.App().GetCurrentLevelName(), "Two");
    EXPECT_TRUE(ClosesByItsButton(player));
}

TEST_F(MessageTest, GrowsWithItsTextAsFarAsTheScreenAllows) {
    Player player(game, {.level = "One"});
    int lastTop = 0;
    for (const int lines : {1, 9, 60}) {
        std::string text;
        for (int i = 1; i <= lines; ++i) text += "This is line " + std::to_string(i) + " of the message.\n";
        ShowMessageDlg(player.App(), text);
        player.Wait(1);
        player.KeepFrame("message-" + std::to_string(lines));
        const FourStateButton& button = *player.Find<FourStateButton>();
        EXPECT_GT(button.y, lastTop + 30) << lines;
        EXPECT_LE(button.y + button.height, player.App().height) << lines;
        lastTop = button.y;
        EXPECT_TRUE(ClosesByItsButton(player)) << lines;
    }
}

TEST_F(MessageTest, AButtonBeyondTheScreenCountsAsAbsent) {
    game.Replace("interface/msgbox.xml", R"(x="165")", R"(x="1650")");
    Player player(game, {.level = "One"});
    ShowMessageDlg(player.App(), "Hello");
    player.Wait(1);
    EXPECT_FALSE(player.Find<MessageDlg>());
    EXPECT_THAT(player.TakeErrors(), testing::HasSubstr("msgbox.xml:3: "));
}

TEST_F(MessageTest, IsDrawnWhateverPlaceItsTextHas) {
    for (const std::string number : {"2000000000", "-2000000000"}) {
        game.Write("far.xml", "<ok_button><path normal='interface/btn_normal'/></ok_button><QuestionText x='" + number +
                                  "' y='" + number + "' width='" + number + "' height='" + number + "'/>");
        Player player(game, {.level = "One"});
        ShowMessageDlg(player.App(), "Hello", "far.xml");
        player.Wait(1);
        player.Look();
        EXPECT_TRUE(ClosesByItsButton(player));
    }
}
