#include <set>

#include "game/minigames/cards/fortunes/DivinationBoard.h"
#include "tests/tiles/OneLevel.h"

namespace {

class Fortunes : public OneLevel<DivinationBoard> {
protected:
    static constexpr const char* cRoom = "minigames/fortunes.xml";
    static constexpr int cLongAgo = -100;

    Fortunes() : OneLevel("Tea Leaves") {}

    // The room is built before its places are earned.
    void ComeAsAFriend() {
        if (!player) Start();
        auto room = player->App().Factory->LoadLevel(level);
        for (const char* opener : {"Tea House", "Ilka's Tiles", "Patience"}) Profile().MarkLevelCompleted(opener);
        player->App().ShowBoard(level, false, std::move(room));
        ASSERT_TRUE(ClickThrough(*player));
    }
    const FortuneView& View() { return *Board().GetView(); }
    Point MiddleOfPlace(FortunePlace place) { return MiddleOf(Board().GetRoom().GetRect(place)); }
    std::string Text(const char* id) { return player->App().TextTable->Get(id); }
};

TEST(FortuneRule, MoreThanFiveMinutesMustPass) {
    const std::tuple<int, int, bool> cases[] = {{600, 600, false}, {605, 600, false}, {606, 600, true},
                                                {599, 600, true},  {5, 0, false},     {600, -2147483647, true}};
    for (const auto& [now, last, allowed] : cases)
        EXPECT_EQ(IsFortuneAllowed(now, last), allowed) << now << " " << last;
}

TEST_F(Fortunes, ALockedPlaceSaysOnceWhatOpensIt) {
    Sit();
    player->Click({20, 300});
    EXPECT_FALSE(Board().IsTeaching());
    for (FortunePlace place : {FortunePlace::Stars, FortunePlace::Cards, FortunePlace::Crystal}) {
        player->Click(MiddleOfPlace(place));
        EXPECT_TRUE(Board().IsTeaching());
        ASSERT_TRUE(ClickThrough(*player));
        player->Click(MiddleOfPlace(place));
        EXPECT_FALSE(Board().IsTeaching());
        EXPECT_FALSE(Board().GetView());
    }
    player->Wait(3);
    player->KeepFrame("fortunes_locked");
    EXPECT_EQ(player->TimesHeard("mirela"), 1);
    player->Wait(90);
    EXPECT_EQ(player->TimesHeard("mirela"), 2);
    EXPECT_EQ(player->TakeErrors(), "");
    ASSERT_TRUE(ClickButton(*player, "BUTTON_MAIN_MENU"));
    EXPECT_TRUE(player->WaitUntil([&] { return !player->Screen<DivinationBoard>(); }));
}

TEST_F(Fortunes, ALeftClickAnywhereEntersThePlaceThatIsDescribed) {
    ComeAsAFriend();
    const int stamp = Profile().lastDivination;
    player->Move(MiddleOfPlace(FortunePlace::Cards));
    player->Click({20, 300}, Player::Right);
    ASSERT_FALSE(Board().GetView());
    player->Click({20, 300});
    ASSERT_TRUE(Board().GetView());
    player->Wait(1);
    player->KeepFrame("fortunes_welcome");
    EXPECT_THAT(View().painting.text, testing::StartsWith(Text("FTROOM_INSIDE_CARDS")));
    EXPECT_EQ(Profile().lastDivination, stamp) << "looking in does not count";
}

TEST_F(Fortunes, EachPlaceTellsAFortuneAndLeadsToTheMenu) {
    for (FortunePlace place : {FortunePlace::Stars, FortunePlace::Cards, FortunePlace::Crystal}) {
        ComeAsAFriend();
        Profile().lastDivination = cLongAgo;
        ASSERT_TRUE(HearFortune(*player, place));
        player->KeepFrame("fortunes_" + std::to_string(int(place)));
        EXPECT_THAT(View().painting.text, testing::StartsWith(Text(InfoOf(place).resultText)));
        EXPECT_THAT(View().divination.text, testing::EndsWith("."));
        std::set<const graphic::Graphic*> omens;
        for (const auto& picture : View().GetFortune().pictures)
            if (picture->color == Color::White) omens.insert(picture.Get());
        EXPECT_EQ(omens.size(), place == FortunePlace::Cards ? 3u : 1u);
        EXPECT_FALSE(ClickButton(*player, "BUTTON_FTROOM_NEXT"));
        ASSERT_TRUE(ClickButton(*player, "BUTTON_FTROOM_WALLPAPER"));
        EXPECT_TRUE(player->WaitUntil([&] { return !player->Screen<DivinationBoard>(); }));
        player->Wait(3);
        EXPECT_FALSE(IsCompleted());
    }
}

TEST_F(Fortunes, WhoAsksAgainAtOnceIsTurnedAwayEvenAfterARestart) {
    ComeAsAFriend();
    Profile().lastDivination = cLongAgo;
    ASSERT_TRUE(HearFortune(*player, FortunePlace::Cards));
    const int asked = Profile().lastDivination;
    for (FortunePlace place : {FortunePlace::Stars, FortunePlace::Crystal}) {
        Start();
        ASSERT_TRUE(HearFortune(*player, place));
        if (asked == 24 * 60 - 1) GTEST_SKIP() << "the day may have changed";
        EXPECT_EQ(View().painting.text, Text("FTROOM_VERY_OFTEN"));
        EXPECT_EQ(View().divination.text, "");
        EXPECT_EQ(Profile().lastDivination, asked);
    }
}

TEST_F(Fortunes, OnlyTheMainMenuButtonLeavesWhileThePicturesEmerge) {
    for (FortunePlace place : {FortunePlace::Stars, FortunePlace::Cards, FortunePlace::Crystal}) {
        ComeAsAFriend();
        player->Click(MiddleOfPlace(place));
        ASSERT_TRUE(ClickButton(*player, "BUTTON_FTROOM_NEXT"));
        player->Wait(1.1f);
        EXPECT_LT(View().GetFortune().pictures.front()->color.alpha, 50);
        ASSERT_TRUE(ClickButton(*player, "BUTTON_FTROOM_WALLPAPER"));
        player->Wait(1);
        ASSERT_TRUE(player->Screen<DivinationBoard>());
        ASSERT_TRUE(ClickButton(*player, "BUTTON_MAIN_MENU"));
        EXPECT_TRUE(player->WaitUntil([&] { return !player->Screen<DivinationBoard>(); }, 0.3f));
    }
}

TEST_F(Fortunes, WhatTheFileLacksIsLeftOut) {
    ReplaceAll(cRoom, "(</?)(StarSet|card|Divination|Shaker|Effect|Room_back)\\b", "$1Other");
    for (FortunePlace place : {FortunePlace::Stars, FortunePlace::Cards, FortunePlace::Crystal}) {
        ComeAsAFriend();
        Profile().lastDivination = cLongAgo;
        EXPECT_TRUE(HearFortune(*player, place));
        player->Look();
    }
    EXPECT_THAT(player->TakeErrors(), testing::HasSubstr("no \"Effect\""));
    game.Remove(cRoom);
    ExpectToLeaveWithoutWin();
}

TEST_F(Fortunes, WildNumbersDoNoHarm) {
    ExpectToSurviveWildNumbers(cRoom, [&] { player->Click({500, 500}); });
}

}
