#include "game/graphic/pictures/ImagePixels.h"
#include "tests/talk/Stage.h"

class Tutorial : public Stage {
protected:
    void Teach(const std::string& sequences) {
        game.Append("texts.xml",
                    R"(<text id="A" value="Eight of them are burning. Point at a lantern to see it closer."/>
            <text id="B" value="This one is dark. Click on it."/><text id="C" value="The town."/>)");
        Open("<Help>" + sequences + "</Help>");
    }
    TutorialSequence& Help() { return *board->GetHelp(); }
    bool Play() { return Help().Play(0, board->manager, board); }
    int LightBesideTheSpot() { return GetImagePixel(player->Look().Get(), 900, 250).red; }
    void ExpectOver(const std::string& told) {
        player->Wait(1.5f);
        EXPECT_EQ(board->told, told);
        EXPECT_EQ(board->requestedLocks, 0u);
        EXPECT_FALSE(Help().parent || player->Find<PopUpBox>() || player->Find<ToolTipShadowWidget>());
    }

    const std::string tour = R"(<Sequence><Frames/>
        <Frames><spot x="360" y="400" w="200" h="190"/><Frame text="A" x="560" y="480" w="400" h="130" mirrored="1"/>
          <Frame text="C" y="40" w="300" h="110" vertical="1" mirrored="1" timed_only="1" event="tab=inv"/></Frames>
        <Frames><spot x="150" y="400" w="64" h="90"/>
          <Frame text="B" x="182" y="400" w="400" h="130" vertical="1" needSpotClick="1"/></Frames>
        <Frames><spot x="290" y="310" w="510" h="150"/>
          <Frame text="C" x="545" y="460" w="400" h="130" vertical="1" mirrored="1"/></Frames></Sequence>)";
};

TEST_F(Tutorial, GoesFromSpotToSpotByClicks) {
    Teach(tour);
    ASSERT_TRUE(Play());
    player->Wait(0.1f);
    player->Click({5, 5});  // ends only the typing
    EXPECT_EQ(board->told, "");
    ReadAndClick();
    player->Wait(1);
    player->KeepFrame("tutorial-chained");
    const auto screen = player->Look();
    const auto picture = LoadAppImageDefault("levels/chart_room/chart_room");
    const auto red = [](Lumo::DDImage& image, int x, int y) { return int(image.GetBits()[y * 1024 + x] >> 16 & 255); };
    EXPECT_NEAR(red(*screen, 460, 500), red(*picture, 460, 500), 8);
    EXPECT_LT(red(*screen, 900, 250), red(*picture, 900, 250) / 2);

    ReadAndClick();
    ReadAndClick({600, 600});
    player->KeepFrame("tutorial-click-the-spot");
    EXPECT_EQ(board->told, "10 tab=inv 11 ");
    player->Click({180, 405});  // on the arrow, where it reaches into the spot
    player->Wait(2);
    player->KeepFrame("tutorial-below");
    ReadAndClick();
    ExpectOver("10 tab=inv 11 20 30 end ");
    EXPECT_EQ(player->TakeErrors(), "");
}

TEST_F(Tutorial, SkipEndsAllGroupsAndFurtherTips) {
    Teach(tour);
    Play();
    ReadAndClick();
    ReadAndClick();
    ASSERT_TRUE(Button("Skip tips"));
    player->Click(*Button("Skip tips"));
    ExpectOver("10 tab=inv 11 30 end ");
    EXPECT_TRUE(board->tipsSuppressed);
}

TEST_F(Tutorial, TheDarkFadesAlsoForWhoeverClicksOnAndIsNotInTheWay) {
    Teach(R"(<Sequence><Frames><spot x="360" y="400" w="200" h="190"/><Frame text="C" w="300"/></Frames></Sequence>)");
    Play();
    ReadAndClick();
    player->Wait(0.1f);
    player->Click({512, 300});
    EXPECT_EQ(board->told, "00 end ");
    EXPECT_TRUE(player->Find<ToolTipShadowWidget>());
    EXPECT_EQ(board->manager->GetWidgetAt(512, 300), board);
    ExpectOver("00 end ");
}

TEST_F(Tutorial, ItStaysLightWhenTheDarkIsClickedAwayAtOnce) {
    Teach(tour);
    const int light = LightBesideTheSpot();
    Play();
    for (int i = 0; i < 4; ++i) player->Click({512, 300});
    EXPECT_NEAR(LightBesideTheSpot(), light, 3);
}

TEST_F(Tutorial, ItStaysDarkWhenOneLessonFollowsAnother) {
    Teach(R"(<Sequence><Frames><spot x="360" y="400" w="200" h="190"/><Frame text="C" w="300"/></Frames></Sequence>)");
    Play();
    ReadAndClick();
    player->Click({512, 300});
    const int dark = LightBesideTheSpot();
    Play();
    player->Wait(0.02f);
    EXPECT_NEAR(LightBesideTheSpot(), dark, 3);
    ReadAndClick();
    ExpectOver("00 end 00 end ");
}

TEST_F(Tutorial, ARelaxedPlayerIsNotToldAboutTime) {
    Teach(R"(<Sequence><Frames><Frame text="A" timed_only="1" event="clock"/></Frames></Sequence>)");
    player->App().Profiles->GetCurrent().relaxed = true;
    Play();
    ExpectOver("00 end ");
}

TEST_F(Tutorial, APendingNameChoosesTheLessonAlsoFromAFileThatNamesItself) {
    game.Write("common.xml", R"(<Tutorial><Sequence name="bag" path="common.xml" reset="1">
        <Frames><Frame text="C" w="300" needSpotClick="1"/></Frames></Sequence></Tutorial>)");
    Teach(tour + R"(<Sequence name="bag" path="common.xml"/>)");
    Help().pendingName = "no such lesson";
    EXPECT_FALSE(Play());
    Help().pendingName = "bag";
    ASSERT_TRUE(Play());
    for (int i = 0; i < 3; ++i) player->Click({512, 300});  // clicks meant for the game don't pass the lesson
    player->Wait(1.5f);
    EXPECT_EQ(Shown(), "The town.");
    EXPECT_EQ(Help().pendingName, "");
    EXPECT_FALSE(Button("Skip tips"));

    board->atEnd = [&] { Play(); };
    ReadAndClick();
    player->Wait(1);
    Help().GoToLastFrame();
    ExpectOver("00 end 30 end ");
}

TEST_F(Tutorial, DamagedStylesLeaveAWayOn) {
    for (const char* style : {"", R"(<spotlight image="interface/talk/spotlight" real_w="1" real_h="-1" anim_time="0"
                                                pulse_time="0" pulse_scale="2e9" particle_pulse_scale="2e9"/>)"}) {
        game.Write("interface/tutorial.xml", style);
        Teach(tour);
        Play();
        for (int i = 0; i < 4; ++i) {
            player->Wait(0.1f);
            player->Look();
            player->Click({180, 450});
        }
        ExpectOver("10 tab=inv 11 20 30 end ");
    }
}
