#include "game/boards/AreaHintEffect.h"
#include "game/frame/FrameCommand.h"
#include "game/frame/buttons/IFaceButton.h"
#include "game/graphic/pictures/RenderTarget.h"
#include "game/search/charge/HintButton.h"
#include "game/search/tasks/K7TaskShowerBase.h"
#include "tests/search/SquaresLevel.h"

// What becomes of hints, marks and flights when something else begins.
class Interruptions : public SquaresLevel {
protected:
    Interruptions() {
        game.Replace("pellan2/globals.xml", "<Mana ", R"(<Mana start="5000" max="9000" grow="1"/><Unused )");
        Add("cup", "<Tarvik/>");
    }
    void StartWithBox() {
        Add("door", R"(<Click action="sublocation" location="box"/>)");
        meta += R"(<SubLocation name="box" type="embedded_ispy"><Layer name="cup"/><Object name="cup"/></SubLocation>)";
        Start();
    }
    void StepBack() { player->Click(*board->FindButton(CommandCloseSubLocation)); }
    float Mana() { return player->App().Mana; }

    static constexpr const char* types[] = {"ShowObject", "ShowArea", "MagicWand", "SphereObject", "SphereContours"};
};

TEST_F(Interruptions, AHintEndsWithTheCloseUpThatItPointsInto) {
    StartWithBox();
    for (const char* type : types) {
        Click("door");
        player->Wait(2.5f);
        ASSERT_TRUE(BuyHint(*player, type, 0)) << type;
        player->Wait(1.5f);
        StepBack();
        player->Wait(0.3f);
        const float before = Mana();
        EXPECT_FALSE(BuyHint(*player, type, 0)) << type;  // it would point into the close-up that is fading out
        player->Wait(2);
        EXPECT_EQ(board->GetRunningHintType(), "") << type;
        EXPECT_GT(Mana(), before) << type;
    }
}

TEST_F(Interruptions, AClickWhileACloseUpFadesIsNoWrongOne) {
    StartWithBox();
    const Point door = FindPointOn(*player, Get("door")).value();
    for (int click = 0; click < 5; ++click) player->Click(door);
    player->Wait(2.5f);
    StepBack();
    for (int click = 0; click < 5; ++click) player->Click({500, 500});
    EXPECT_EQ(player->TimesHeard("wrong_click"), 0);
}

TEST_F(Interruptions, AHintWaitsWhileThePlayerIsAway) {
    Start();
    for (const std::string type : types) {
        ASSERT_TRUE(BuyHint(*player, type, 0)) << type;
        player->Wait(2);
        player->TakeFocus();
        player->Wait(20);
        player->GiveFocus();
        ASSERT_TRUE(ClickThrough(*player));
        player->Wait(0.3f);
        EXPECT_EQ(board->GetRunningHintType(), type);
        const bool ends = player->WaitUntil([&] { return board->GetRunningHintType().empty(); }, 20);
        EXPECT_EQ(ends, type != "MagicWand") << type;
    }
}

TEST_F(Interruptions, AZoomEndsTheHintAndHidesWhatFlies) {
    Add("lens",
        R"(<Highlight type="hand_point_mask"/><Click action="zoom" source="500,500,100,60" dest="0,0,1024,700" time="0.1" delay="2"/>)");
    Start();
    const auto zoom = [&] {
        Click("lens");
        player->Wait(1);
        ASSERT_TRUE(board->IsZooming());
    };
    ASSERT_TRUE(BuyHint(*player, "ShowArea", 0));
    player->Wait(2);
    ASSERT_TRUE(board->GetAreaHintEffect().IsShown());
    zoom();
    EXPECT_FALSE(board->GetInterface().GetActiveHint());
    EXPECT_FALSE(board->GetAreaHintEffect().IsShown());
    player->Wait(3);

    Click("cup");
    player->Move(*FindPointOn(*player, Get("lens")));
    player->Wait(0.5f);
    zoom();
    const Lumo::Ref<Lumo::DDImage> screen = player->Look();
    for (int y = 50; y < 500; ++y)
        for (int x = 50; x < 700; ++x) ASSERT_EQ(screen->GetBits()[y * 1024 + x] & 0xFFFFFF, 0u) << x << ' ' << y;
    EXPECT_TRUE(player->WaitUntil([&] { return !board->GetTaskPanel().FindTask("cup"); }, 5));
}

// Each case ends with the scene in play. "key" lies in the close-up "box", which "door" opens.
TEST_F(Interruptions, NothingFallsBetweenASceneAndItsCloseUp) {
    const std::string open = R"(<Action name="sublocation" location="box"/>)",
                      close = R"(<Action name="sublocation" location="box" show="0"/>)";
    const struct {
        std::string door, key, box;
        std::vector<std::string> clicks;  // "": the button that closes it
        const char* holds;
    } cases[] = {
        {R"(<Click action="changeflag" set="a"/><FlagChanged state="a" auto_remove="1">)" + open + "</FlagChanged>",
         "",
         "",
         {"door", "", "door", ""},
         "!a"},
        {"<Click>" + open + "</Click>",
         R"(<Click action="changeflag" set="a"/><FlagChanged state="a" auto_remove="1">)" + close + "</FlagChanged>",
         "",
         {"door", "key", "door", "key"},
         "!a"},
        {R"(<Click action="changeflag" set="a"/><FlagChanged><Flags state="a" once="1">)" + open +
             R"(</Flags><Flags state="a" once="1" action="changeflag" set="b"/></FlagChanged>)",
         "",
         "",
         {"door", ""},
         "a & b"},
        {"<Click>" + open + "</Click>",
         R"(<Click action="changeflag" set="a">)" + close +
             R"(</Click><FlagChanged state="a" once="1" action="changeflag" set="b"/>)",
         "",
         {"door", "key"},
         "a & b"},
        {"<Click>" + open + "</Click>",
         R"(<Click action="changeflag" condition="a" set="b"/>)",
         R"(<StartActions action="changeflag" set="a"/>)",
         {"door", "key", ""},
         "a & b"},
        {"<Click>" + open + "</Click>",
         "<Click>" + close + R"(<Action name="sublocation" location="tin"/></Click>)",
         "",
         {"door", "key", ""},
         "tin_seen"},
    };
    Add("door", "");
    Add("key", "");
    const std::string tin =
        R"(<SubLocation name="tin" type="embedded_ispy"><OpenActions action="changeflag" set="tin_seen"/></SubLocation>)";
    for (const auto& [doorScript, keyScript, boxScript, clicks, holds] : cases) {
        for (const char* fade : {"", R"( no_fade="1")"}) {
            meta = "<Object name='door'>" + doorScript + "</Object><Object name='key'>" + keyScript +
                   "</Object><SubLocation name='box' type='embedded_ispy'" + fade +
                   "><Layer name='key'/><Object name='key'/>" + boxScript + "</SubLocation>" + tin;
            Start();
            for (const std::string& thing : clicks) {
                thing.empty() ? StepBack() : Click(thing);
                player->Wait(2.5f);
            }
            EXPECT_EQ(board->GetInterface().LastSubLocation(), nullptr) << doorScript << keyScript << fade;
            EXPECT_TRUE(Holds(holds)) << doorScript << keyScript << boxScript << fade;
        }
    }
}

TEST_F(Interruptions, WhatIsDraggedLandsInItsOwnScene) {
    const std::string place =
        R"(<Drag drop_area="500,400,100,100" destination="510,410" action="changeflag" set="placed"/>)";
    const auto dragToPlace = [&](const std::string& thing) {
        player->Press(FindPointOn(*player, Get(thing)).value());
        player->Move({550, 450});
    };
    Add("door", R"(<Click action="sublocation" location="box"/>)");
    Add("key", place);
    Add("crate", place);
    Add("bell",
        R"(<Click action="timer" id="ring" time="1"/><OnTimer timer_id="ring" action="sublocation" location="box"/>)");
    Add("clock", R"(<Click action="timer" id="tick" time="0.5"/>
        <OnTimer timer_id="tick" action="sublocation" location="box" show="0"/>)");
    for (const std::string fade : {"", R"( no_fade="1")"}) {
        const std::string scene = std::exchange(meta, meta + "<SubLocation name='box' type='embedded_ispy'" + fade +
                                                          "><Layer name='key'/><Object name='key'/></SubLocation>");
        Start();
        Click("door");
        player->Wait(2);
        dragToPlace("key");
        player->Release({550, 450});
        StepBack();  // while the key still glides
        player->Wait(2);
        EXPECT_TRUE(Holds("placed")) << fade;

        Start();
        Click("clock");
        dragToPlace("crate");
        player->Wait(0.8f);
        player->Move({700, 450});
        EXPECT_GT(Get("crate").CurrentStateLayer()->GetRect().x, 600) << "no close-up was open";

        Start();
        Click("bell");
        dragToPlace("crate");
        player->Wait(3);
        EXPECT_TRUE(board->GetInterface().LastSubLocation()) << fade;
        player->Release({550, 450});
        StepBack();
        player->Wait(2);
        EXPECT_TRUE(Holds("placed")) << fade;
        EXPECT_EQ(Get("crate").CurrentStateLayer()->GetRect().x, 510) << fade;
        meta = scene;
    }
}

TEST_F(Interruptions, MarksAndMessagesRunOutDuringTalk) {
    player.emplace(game, Sitting{.level = "Chart Room"});
    ASSERT_TRUE(ClickThrough(*player));
    board = player->Screen<K7ISpyBoard>();
    for (int click = 0; click < 3; ++click) player->Click({500, 30});
    board->PlayDialogByName("Chart Room_END");
    board->GetInterface().ShowSmallHint(nullptr, "BUTTON_NO");
    player->Wait(1);
    player->KeepFrame("marks in talk");
    player->Wait(5);
    player->KeepFrame("marks in talk later");
    ASSERT_TRUE(board->IsTalking());
    const RenderTarget marks = RenderTarget::Create(1024, 768);
    board->GetInterface().wrongClicks.Draw(*marks.context);
    EXPECT_EQ(std::count(marks.image->GetBits(), marks.image->GetBits() + 1024 * 768, 0u), 1024 * 768);
    EXPECT_EQ(board->GetInterface().smallHints->GetText(), "");
}
