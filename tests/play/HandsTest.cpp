#include <gmock/gmock.h>

#include "framework/display/formats/ImageLib.h"
#include "game/search/boards/ISpyBaseBoard.h"
#include "platform/files/Files.h"
#include "tests/player/Player.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/Journal.h"

// Three squares of 40 pixels, at (100, 100), (300, 100) and (500, 100), on the plainest board.
class Hands : public testing::Test {
protected:
    Hands() {
        ImageLib::WritePngImage("square.png", {40, 40, std::vector<uint32_t>(1600, 0xFFFF0000)});
        game.Write("squares.xml", R"(<Layer name="a" path="square" x="100" y="100"/>
            <Layer name="b" path="square" x="300" y="100"/><Layer name="c" path="square" x="500" y="100"/>)");
        game.Write("interface/ispy_new.xml", R"(<WrongClick sound="sounds/select.ogg"/>)");
        game.Append("levels.xml",
                    R"(<Level name="Squares" type="ISpy_New_Test" xml_cfg_path="squares.xml" level_after="After"/>
            <Level name="After" type="Maze"/>)");
    }
    void Start(const std::string& meta) {
        game.Write("squares_meta.xml", meta);
        player.emplace(game, Sitting{.level = "Squares"});
        board = player->WaitFor<ISpyBaseBoard>();
        ASSERT_TRUE(board && player->WaitUntil([&] { return board->TakesInput(); }));
        player->Wait(3);
    }
    bool IsWon() { return player->App().Profiles->GetCurrent().IsLevelCompleted("Squares"); }
    int Remaining(const std::string& task) { return board->GetInterface().taskShower->FindTask(task)->remaining; }
    Point CornerOf(const std::string& layer) {
        const Rect rect = board->GetLevel().FindLayer(layer)->GetRect();
        return {rect.x, rect.y};
    }

    const std::string twoCups =
        R"(<Object name="b"><Tarvik task_name="cup"/></Object><Object name="c"><Tarvik task_name="cup"/></Object>)";
    const Point a{120, 120}, b{320, 120}, c{520, 120}, nothing{700, 400};
    SampleGame game;
    std::optional<Player> player;
    ISpyBaseBoard* board = nullptr;
};

TEST_F(Hands, AThingCountsWhenItHasLandedAndTheLastOneWins) {
    Start(twoCups);
    player->Click(b);
    player->Wait(2);
    EXPECT_EQ(Remaining("cup"), 2);
    player->Wait(0.3f);
    EXPECT_EQ(Remaining("cup"), 1);
    EXPECT_FALSE(IsWon());
    player->Click(c);
    EXPECT_TRUE(IsWon()) << "however the player leaves now";
    EXPECT_TRUE(player->WaitFor<K7Journal>() && PassJournal(*player));
    EXPECT_EQ(player->App().GetCurrentLevelName(), "After");
    EXPECT_TRUE(IsWon());
}

TEST_F(Hands, OnlyItsFlightMattersOnceAThingIsLifted) {
    game.Append("squares.xml", R"(<Layer name="d" path="square" x="100" y="300"/>)");
    for (
        const char* effects :
        {R"(<Idle timeout="0.1"><Effect name="shake" amp="0.1" speed="3"/><Effect name="alpha" src="255" dst="100" end="3"/></Idle>)",
         R"(<Idle><Group timeout="0.1"><Effect name="move" dst="9" end="0.7"/><Effect name="rotate" dst="30" end="5"/></Group></Idle>)",
         R"(<Idle effect="scroll" speed_x="1" to_x="900"/>)"}) {
        Start(twoCups + R"(<Object name="a"><Layer name="a" active="1"/><Layer name="d"/><Tarvik/>
            <OnTimer timer_id="blink" action="switchlayer"/><Effects>)" +
              effects + R"(</Effects></Object><StartActions action="timer" id="blink" time="3.5" multi="1"/>)");
        player->Click(a);
        player->Wait(2.3f);
        EXPECT_FALSE(board->GetInterface().taskShower->FindTask("a")) << effects;
        for (int look = 0; look < 8; ++look) {
            player->Wait(1);
            for (const char* state : {"a", "d"}) EXPECT_FALSE(board->GetLevel().FindLayer(state)->visible) << effects;
        }
    }
}

TEST_F(Hands, WhatAScriptPutsBackLiesWhereItWas) {
    Start(twoCups + R"(<Object name="a"><Tarvik/></Object>
        <Object name="[top]"><FlagChanged state="[a_completed]" once="1" action="objectstate" target="a" visible="1"/></Object>)");
    player->Click(a);
    player->Wait(4);
    EXPECT_EQ(CornerOf("a"), Point(100, 100));
    EXPECT_EQ(player->Look()->GetBits()[a.y * 1024 + a.x] & 0xFFFFFF, 0xFF0000u);
}

TEST_F(Hands, NeitherItsOwnScriptsNorItsGroupPutBackWhatWasTaken) {
    game.Append("squares.xml", R"(<Layer name="d" path="square" x="100" y="300"/>)");
    const std::string turn = R"(<Action name="function" target="a" function="turn"/>)";
    const std::pair<std::string, std::string> cases[] = {
        {turn, ""},
        {R"(<Action name="switchlayer" target="a"/>)", "d"},
        {R"(<Action name="layerstate" layer="a" visible="1"/>)" + turn, "d"},
        {R"(<Action name="objectstate" target="a" visible="1"/>)" + turn + turn, "a"},
        {R"(<Action name="layerstate" layer="pair" visible="0" fade_time="0"/><Action name="layerstate" layer="pair" visible="1" fade_time="0"/>)" +
             turn,
         ""},
    };
    for (const auto& [script, seen] : cases) {
        Start(twoCups + R"(<Group name="pair"><Layer name="a"/><Layer name="c"/></Group>
            <Object name="a"><Layer name="a" active="1"/><Layer name="d"/><Tarvik/>
            <Functions><Function name="turn" action="switchlayer"/></Functions></Object>
            <Object name="[top]"><FlagChanged state="[a_completed]" once="1">)" +
              script + "</FlagChanged></Object>");
        board->GetLevel().FindLayer("d")->visible = false;
        player->Click(a);
        player->Wait(4);
        for (const auto& [layer, place] : {std::pair("a", a), {"d", Point{120, 320}}}) {
            const ispy::Layer* hit = board->GetLevel().LayerAt(place.x, place.y);
            EXPECT_EQ(hit ? hit->name : "", seen == layer ? seen : "") << script;
        }
    }
}

TEST_F(Hands, ADrawerOpensWithoutWhatWasTakenOutOfIt) {
    game.Append("squares.xml", R"(<Layer name="shadow" path="square" x="110" y="110" transparent="1"/>)");
    const std::string fade = R"(<Action name="layerstate" layer="drawer" visible=")",
                      state = R"(<Action name="objectstate" target="drawer" fade_time="0.2" visible=")",
                      turn = R"(<Action name="switchlayer" target="drawer" fade_time="0.2"/>)";
    const std::pair<std::string, std::string> ways[] = {
        {fade + R"(0" fade_time="0"/>)", fade + R"(1" fade_time="0"/>)"},
        {fade + R"(0" fade_time="0.2"/>)", fade + R"(1" fade_time="0.2"/>)"},
        {state + R"(0"/>)", state + R"(1"/>)"},
        {turn, turn},
    };
    for (const auto& [shut, open] : ways) {
        Start(R"(<Group name="drawer"><Layer name="a"/><Layer name="shadow"/><Layer name="c"/></Group>
            <Object name="drawer"><Layer name="drawer" active="1"/><Layer name="b"/></Object>
            <Object name="a" shadow="shadow"><Tarvik/></Object><Object name="c"><Tarvik/></Object>
            <Object name="[top]"><FlagChanged><Flags state="shut">)" +
              shut + R"(</Flags><Flags state="open">)" + open +
              R"(</Flags><Flags state="back" action="objectstate" target="a" visible="1"/></FlagChanged></Object>)");
        const auto run = [this](const std::string& script) {
            board->GetLevel().flags.SetFlags(script);
            player->Wait(0.01f);
            board->GetLevel().flags.ClearFlags(script);
            player->Wait(1.1f);
        };
        const auto seen = [this] {
            std::string names;
            for (const std::string layer : {"a", "shadow", "c"})
                if (board->GetLevel().FindLayer(layer)->visible) names += layer + " ";
            return names;
        };
        player->Click(a);
        for (const char* moment : {"it flies", "it has landed"}) {
            run("shut");
            EXPECT_EQ(seen(), "") << moment << shut;
            run("open");
            EXPECT_EQ(seen(), "c ") << moment << open;
        }
        run("back");
        EXPECT_EQ(seen(), "a shadow c ") << open;
        run("shut");
        run("open");
        EXPECT_EQ(seen(), "a shadow c ") << open;
    }
}

TEST_F(Hands, AChoreThatWaitsForTheLastFindIsDoneHoweverThePlayerLeaves) {
    const std::string thing = R"(<Object name="a"><Tarvik/></Object>)",
                      tin = R"(<SubLocation name="tin" type="embedded_ispy"><Layer name="a"/><Object name="a"/>
            </SubLocation>)",
                      look = R"(<Object name="b">
            <FlagChanged state="[a_completed] and ![sublocation_box] and ![sublocation_tin]" once="1">
                <Action name="completetask" task="look"/>
                <Action name="sublocation" location="tin" sound="level_win"/><Action name="tutorialdialog" dialog="none"/>
            </FlagChanged></Object>)";
    for (const std::string& meta : {
             thing + look + R"(<SubLocation name="tin" type="embedded_ispy"/>)",
             thing + look + tin + R"(<StartActions action="sublocation" location="tin"/>)",
             thing + look + tin + R"(<SubLocation name="box" type="embedded_ispy" no_fade="1"/>
                 <StartActions action="sublocation" location="box">
                     <Action name="sublocation" location="tin"/></StartActions>)",
             thing + R"(<Object name="b"><Tarvik/><FlagChanged>
                 <Flags state="[a_completed]" once="1" action="findobject"/>
                 <Flags state="[b_completed]" once="1" action="completetask" task="look"/></FlagChanged></Object>)",
             std::string(R"(<Object name="a"><Tarvik/><Click action="sublocation" location="tin"/></Object>
                 <SubLocation name="tin" type="embedded_ispy">
                     <OpenActions action="completetask" task="look"/></SubLocation>)"),
         }) {
        Start(meta + R"(<Task name="look"/>)");
        player->App().Profiles->GetCurrent().SetLevelCompleted("Squares", false);
        player->Click(a);
        EXPECT_FALSE(IsWon());
        const auto heard = [&] { return player->TimesHeard("level_win") + player->TimesHeard("object_found"); };
        const int before = heard();
        player->App().GoToMainMenu();
        EXPECT_TRUE(IsWon()) << meta;
        EXPECT_EQ(heard(), before) << meta;
    }
}

TEST_F(Hands, WhatIsLetGoLandsBeforeThePlayerHasLeft) {
    const std::string place = R"(<Drag drop_area="600,300,100,100" destination="610,310")";
    for (const std::string& meta : {
             R"(<Task name="set" object="a"/><Object name="a">)" + place + R"( action="completetask" task="set"/>)",
             R"(<Object name="a"><Tarvik/>)" + place + "/>",
         }) {
        for (const Point to : {Point(650, 350), Point(700, 600)}) {
            Start(meta + "</Object>");
            player->App().Profiles->GetCurrent().SetLevelCompleted("Squares", false);
            player->Press(a);
            player->Move(to);
            player->Release(to);
            EXPECT_FALSE(IsWon());
            player->App().GoToMainMenu();
            EXPECT_EQ(IsWon(), to == Point(650, 350)) << meta;
        }
    }
}

TEST_F(Hands, APageThatTheLastFindWritesIsSavedWithTheWin) {
    const std::string thing = R"(<Object name="a"><Tarvik/></Object><Object name="b">)",
                      found = R"(<FlagChanged state="[a_completed])",
                      write = R"(<Action name="journal" level="4" show="1"/></FlagChanged></Object>)",
                      tin = R"(<SubLocation name="tin" type="embedded_ispy"><Layer name="a"/><Object name="a"/>
            </SubLocation><StartActions action="sublocation" location="tin"/>)";
    const struct {
        std::string meta;
        float page, atOnce;
    } cases[] = {
        {thing + found + "\">" + write, 4, 4},
        {thing + found + " and ![sublocation_tin]\">" + write + tin, 4, 2},
        {thing + found + "\">" + write +
             R"(<SubLocation name="shut" type="embedded_ispy"><Object name="b"/></SubLocation>)",
         2, 2},
        {thing + found + R"(" action="journal" sub_level="0.5"/></Object><FinishActions action="journal" level="3"/>)",
         3, 3},
        {thing + R"(<FlagChanged state="over">)" + write + R"(<FinishActions action="changeflag" set="over"/>)", 4, 2},
        {thing + found + R"(" action="completetask" task="look"/></Object><Task name="look"/><Object name="c">
            <FlagChanged state="[look_completed]">)" +
             write,
         4, 0},
    };
    for (const auto& [meta, page, atOnce] : cases) {
        Start(meta);
        GameProfiles& profiles = *player->App().Profiles;
        profiles.GetCurrent().SetLevelCompleted("Squares", false);
        profiles.GetCurrent().journalValue = 2;
        profiles.SaveCurrent();
        const auto savedPage = [&] {
            PlayerProfile saved;
            GameProfiles::ReadProfile(saved, profiles.GetFolder() + "0.profile");
            return saved.IsLevelCompleted("Squares") ? saved.journalValue.load() : 0;
        };
        player->Click(a);
        EXPECT_EQ(savedPage(), atOnce) << meta;
        player->App().GoToMainMenu();
        EXPECT_EQ(savedPage(), page) << meta;
        player->Wait(3);
        EXPECT_FALSE(player->Find<K7Journal>()) << meta;
    }
}

TEST_F(Hands, APageThatIsWrittenAgainIsNotSavedAgain) {
    Start(twoCups + R"(<Object name="a"><Click><Action name="changeflag" set="up"/></Click>
        <FlagChanged state="up" auto_remove="1" action="journal" level="4"/></Object>)");
    GameProfiles& profiles = *player->App().Profiles;
    const std::string file = profiles.GetFolder() + "0.profile";
    profiles.GetCurrent().SetLevelCompleted("Squares", true);
    for (const bool isNew : {true, false, false}) {
        platform::DeleteFile(file);
        player->Click(a);
        player->Wait(0.1f);
        EXPECT_EQ(platform::FileExists(file), isNew);
    }
}

TEST_F(Hands, TheWinWaitsUntilTheSceneHasComeToRest) {
    const struct {
        const char *meta, *fade;
        float atLeast, atMost;
    } cases[] = {
        {"", "3", 3, 3.1f},
        {"", "60", 9.9f, 10.1f},
        {R"(<SubLocation name="near" type="embedded_ispy" no_fade="1"><Layer name="b"/><Object name="b"/></SubLocation>
            <StartActions action="sublocation" location="near"/>)",
         "60", 0, 0.1f},
    };
    for (const auto& [meta, fade, atLeast, atMost] : cases) {
        Start(std::string(R"(<Object name="b"><Tarvik/></Object>
            <FinishActions action="layerstate" layer="a" visible="0" fade_time=")") +
              fade + "\"/>" + meta);
        player->Click(b);
        ASSERT_TRUE(player->WaitUntil([&] { return board->GetInterface().taskShower->AllTasksDone(); }));
        player->Wait(atLeast);
        EXPECT_FALSE(atLeast > 0 && board->IsLevelFinished()) << fade;
        player->Wait(atMost - atLeast);
        EXPECT_TRUE(board->IsLevelFinished()) << fade;
    }
}

// Scripts run once a frame, but the board may make two steps in one.
TEST_F(Hands, TheLastFindIsTalkedAboutBeforeTheLevelEndsWheneverItIsClicked) {
    game.Write("cast.xml", R"(<Characters><character name="Mirela" x="100" y="168"/></Characters>)");
    game.Write("story.txt", "Found\nMirela: That was the last one.\n");
    const std::string thing = R"(<Object name="a"><Tarvik/></Object>)",
                      found = R"(<Object name="b"><FlagChanged><Flags state="[a_completed]" once="1">)",
                      talk = R"(<Action name="tutorialdialog" dialog="Found"/></Flags></FlagChanged></Object>)",
                      plain = "ISpy_New_Test", mini = "K7ISpyMini", levels = game.Read("levels.xml");
    const std::pair<std::string, std::string> cases[] = {
        {mini, thing + found + talk},
        {plain,
         thing + found + R"(<Action name="changeflag" set="seen"/></Flags><Flags state="seen" once="1">)" + talk},
        {plain, thing + found + talk + R"(<StartActions action="sublocation" location="near"/>
            <SubLocation name="near" type="embedded_ispy" no_fade="1"><Layer name="a"/><Object name="a"/>
            <Object name="b"/></SubLocation>)"},
        {plain, R"(<Object name="a"><Tarvik/><Click action="timer" id="look" time="2.1"/>
            <OnTimer timer_id="look" action="zoom" source="0,0,512,384" dest="0,0,1024,768" time="0.5" delay="3"/>
            </Object>)" +
                    found + talk},
        {plain, thing + found + talk + R"(<Object name="c"><FlagChanged>
            <Flags state="[a_completed] and !tick" action="changeflag" set="tick"/>
            <Flags state="[a_completed] and tick" action="changeflag" clear="tick"/></FlagChanged></Object>)"},
    };
    for (const auto& [type, meta] : cases) {
        game.Write("levels.xml", levels);
        game.Replace("levels.xml", R"(type="ISpy_New_Test" xml_cfg_path="squares.xml")",
                     "type='" + type + "' xml_cfg_path='squares.xml' story_path='cast.xml'");
        for (const float moment : {0.0f, 0.01f, 0.02f}) {
            Start(meta);
            player->Wait(moment);
            player->Click(a);
            EXPECT_TRUE(player->WaitUntil([&] { return board->IsTalking() || board->IsLevelFinished(); }));
            EXPECT_FALSE(board->IsLevelFinished()) << meta << moment;
            EXPECT_TRUE(SeeOut(*player)) << meta;
        }
    }
}

TEST_F(Hands, TheWinWaitsUntilTheCloseUpHasGone) {
    Start(R"(<Object name="b"><Tarvik/></Object><StartActions action="sublocation" location="near"/>
        <SubLocation name="near" type="embedded_ispy"><Layer name="b"/><Object name="b"/></SubLocation>)");
    player->Click(b);
    player->Wait(1.5f);
    player->Click(nothing);  // beside its pictures
    ASSERT_TRUE(player->WaitUntil([&] { return board->IsLevelFinished(); }));
    EXPECT_EQ(board->GetInterface().level, &board->GetLevel());
}

TEST_F(Hands, AnInteractionCursorLiesOverWhatCanBeClickedButNotOverThingsToFind) {
    ImageLib::WritePngImage("green.png", {8, 8, std::vector<uint32_t>(64, 0xFF00FF00)});
    game.Write("interface/ispy_new.xml", R"(<InteractionCursor fps="5"><Image path="green"/></InteractionCursor>)");
    Start(twoCups + R"(<Object name="a"><Click action="changeflag" set="seen"/></Object>)");
    for (const auto& [at, color] : {std::pair(a, 0x00FF00), {b, 0xFF0000}, {nothing, 0}}) {
        player->Move(at);
        EXPECT_EQ(player->Look()->GetBits()[at.y * 1024 + at.x] & 0xFFFFFF, unsigned(color));
    }
}

TEST_F(Hands, AThingThatStaysCountsOnce) {
    Start(twoCups + R"(<Object name="a" noremove="1"><Tarvik task_name="cup"/><Click action="findobject"/></Object>)");
    for (float pause : {0.1f, 12.0f, 12.0f}) {
        player->Click(a);
        player->Wait(pause);
    }
    EXPECT_EQ(Remaining("cup"), 2);
    EXPECT_TRUE(board->GetLevel().FindLayer("a")->visible);
}

class TurnedThings : public Hands {
protected:
    TurnedThings() {
        ImageLib::WritePngImage("ladle.png", {40, 40, std::vector<uint32_t>(1600, 0xFF00FF00)});
        ImageLib::WritePngImage("wall.png", {1024, 768, std::vector<uint32_t>(1024 * 768, 0xFF000000)});
        game.Append("squares.xml", R"(<Layer name="wall" path="wall" transparent="1"/>
            <Layer name="ladle" path="ladle" x="380" y="380" by_transform="1" anchor_x="20" anchor_y="-60"/>)");
    }
    void Start(const std::string& meta) {
        Hands::Start(twoCups + meta);
        seen = SeeMiddle();
        player->Click({int(seen.x), int(seen.y)});
        ASSERT_TRUE(board->GetLevel().FindObject("ladle")->found);
    }
    FloatPoint SeeMiddle() {
        const auto screen = player->Look();
        int left = 1024, right = 0, top = 768, bottom = 0;
        for (int at = 0; at < 1024 * 768; ++at) {
            if ((screen->GetBits()[at] & 0xFFFFFF) != 0x00FF00) continue;
            left = std::min(left, at % 1024), right = std::max(right, at % 1024);
            top = std::min(top, at / 1024), bottom = std::max(bottom, at / 1024);
        }
        return {float(left + right) / 2, float(top + bottom) / 2};
    }
    float GetDistance(FloatPoint from) {
        const FloatPoint now = SeeMiddle();
        return std::hypot(now.x - from.x, now.y - from.y);
    }

    const FloatPoint hook{400, 320};  // 80 pixels above its middle
    FloatPoint seen;
};

TEST_F(TurnedThings, SwellWhereTheyAreSeen) {
    const std::string ladle = R"(<Object name="ladle" rotation="90"><Tarvik/></Object>)",
                      onATray = R"(<Group name="tray" anchor_x="400" anchor_y="320"><Layer name="ladle"/></Group>
            <Object name="tray" rotation="90"/><Object name="ladle"><Tarvik/></Object>)";
    for (const std::string& meta : {ladle, onATray}) {
        Start(meta);
        EXPECT_NEAR(std::abs(seen.x - hook.x), 80, 1) << meta;
        for (int look = 0; look < 14; ++look, player->Wait(0.1f)) EXPECT_LT(GetDistance(seen), 2) << meta << look;
        player->Wait(0.35f);
        EXPECT_GT(GetDistance(seen), 100) << meta;
    }
}

TEST_F(TurnedThings, SwingOnAboutTheirHookWhenTheyStay) {
    Start(
        R"(<Object name="ladle" noremove="1"><Tarvik/><Effects><Idle effect="shake" amp="0.2" speed="3"/></Effects></Object>)");
    float farthest = 0;
    for (int look = 0; look < 130; ++look, player->Wait(0.1f)) {
        EXPECT_NEAR(GetDistance(hook), 80, 2) << look;
        if (look > 110) farthest = std::max(farthest, GetDistance({400, 400}));
    }
    EXPECT_GT(farthest, 40);
}

TEST_F(Hands, TheDevelopersHintBeepsWhenItHasNothingToPointAt) {
    Start(R"(<Task name="chore"/>)");
    player->TakeErrors();
    board->DebugKey('H');
    EXPECT_EQ(player->TakeErrors(), "\a");
}

TEST_F(Hands, OnlyQuickWrongClicksAddUp) {
    Start(twoCups);
    const struct {
        float pause;
        Point at;
        int count;
    } clicks[] = {{0, nothing, 1}, {1.8f, a, 2}, {2.1f, nothing, 1}, {0, b, 0},
                  {0, nothing, 1}, {0, b, 2},    {0, nothing, 3},    {0, nothing, 1}};
    for (const auto& [pause, at, count] : clicks) {
        player->Wait(pause);
        player->Click(at);
        EXPECT_EQ(board->GetInterface().wrongClicks.GetCount(), count);
    }
    EXPECT_EQ(player->TimesHeard("wrong_click"), 7);
}

TEST_F(Hands, ARightClickIsNeverAWrongOne) {
    Start(twoCups);
    player->Click(nothing);
    for (int i = 0; i < 2; ++i) player->Click(nothing, Player::Right);
    EXPECT_EQ(player->TimesHeard("wrong_click"), 1);
    EXPECT_EQ(board->GetInterface().wrongClicks.GetCount(), 1);
}

TEST_F(Hands, ADraggedThingGoesBackOrToItsPlace) {
    Start(twoCups + R"(<Object name="a"><Drag drop_object="gone" drop_area="600,300,100,100" destination="610,310"
                        drag_area="0,0,800,500" by_rect="1" action="changeflag" set="placed"/></Object>)");
    player->Press(a);
    player->Move({1000, 700});
    EXPECT_EQ(CornerOf("a"), Point(760, 460));
    player->Release({690, 350});  // the picture sticks out
    EXPECT_GT(CornerOf("a").x, 500);
    player->Wait(0.3f);
    EXPECT_EQ(CornerOf("a"), Point(100, 100));
    EXPECT_FALSE(board->GetLevel().flags.Has("placed"));

    player->Press(a);
    player->Press(nothing);  // the release got lost
    player->Release(nothing);
    EXPECT_GT(CornerOf("a").x, 500);
    player->Wait(0.3f);
    EXPECT_EQ(CornerOf("a"), Point(100, 100));

    player->Drag(a, {650, 350});
    player->Wait(0.3f);
    EXPECT_EQ(CornerOf("a"), Point(610, 310));
    EXPECT_TRUE(board->GetLevel().flags.Has("placed"));
    EXPECT_TRUE(board->GetLevel().FindLayer("a")->visible);
    player->Drag({630, 330}, a);
    EXPECT_EQ(CornerOf("a"), Point(610, 310));
}

TEST_F(Hands, WhatCannotFollowTheMouseLandsWhereEitherOfThemIs) {
    const std::string lever = R"(drag_area="100,100,40,300" drop_area="90,340,60,70" destination="100,350")",
                      rope = R"(drag_area="100,100,40,100" drop_area="90,210,60,100" destination="100,150")";
    for (const auto& [areas, mouse, corner] :
         {std::tuple(lever, Point(240, 420), Point(100, 350)), {rope, Point(120, 260), Point(100, 150)}}) {
        for (const std::string reach : {"", R"( target="20,20")", R"( by_rect="1")"}) {
            Start(twoCups + R"(<Object name="a"><Drag action="changeflag" set="pulled" )" + areas + reach +
                  "/></Object>");
            player->Drag(a, mouse);
            player->Wait(0.3f);
            EXPECT_EQ(CornerOf("a"), corner) << reach;
            EXPECT_TRUE(board->GetLevel().flags.Has("pulled")) << areas << reach;
        }
    }
}

TEST_F(Hands, ADraggedThingStaysInTheHandWhateverElseMovesIt) {
    for (const char* effects :
         {R"(<Idle effect="rotate" dst="360" end="60"/>)", R"(<Idle effect="move" dst="30" end="30"/>)",
          R"(<Idle timeout="0.1" effect="alpha" dst="100" end="9"/>)",
          R"(<Idle effect="scroll" speed_x="1" speed_y="1" to_x="900" to_y="900"/>)"}) {
        Start(
            twoCups +
            R"(<Object name="a"><Drag drop_area="600,300,100,100" destination="610,310" action="changeflag" set="placed"/>
            <Effects>)" +
            effects + "</Effects></Object>");
        const Point before = CornerOf("a");
        player->Press(a);
        player->Move({650, 350});
        player->Wait(1);
        EXPECT_EQ(CornerOf("a"), Point(before.x + 530, before.y + 230)) << effects;
        player->Release({650, 350});
        player->Wait(0.3f);
        EXPECT_TRUE(board->GetLevel().flags.Has("placed")) << effects;
        player->Wait(3);
        EXPECT_NEAR(CornerOf("a").x, 615, 10) << effects;
        EXPECT_NEAR(CornerOf("a").y, 315, 10) << effects;
    }
}

TEST_F(Hands, ADroppedThingLandsAsItsFileSays) {
    const struct {
        const char* attributes;
        Point corner;
        const char* shown;
        bool isHit;
    } cases[] = {
        {R"(specify_x="1")", {630, 310}, "a", true},
        {R"(specify_y="1")", {610, 330}, "a", true},
        {R"(effect="switch")", {630, 330}, "d", true},
        {R"(effect="special")", {630, 330}, "", true},
        {R"(target="-40,0" stay_where_dragged="1")", {630, 330}, "a", false},
        {R"(target="39,39")", {610, 310}, "a", true},
    };
    game.Append("squares.xml", R"(<Layer name="d" path="square" x="100" y="300"/>)");
    for (const auto& [attributes, corner, shown, isHit] : cases) {
        Start(twoCups + R"(<Object name="a"><Layer name="a" active="1"/><Layer name="d"/>
            <Drag drop_area="600,300,100,100" destination="610,310" action="changeflag" set="placed" )" +
              attributes + "/></Object>");
        player->Drag(a, {650, 350});
        player->Wait(2);
        EXPECT_EQ(CornerOf("a"), corner) << attributes;
        EXPECT_EQ(board->GetLevel().flags.Has("placed"), isHit) << attributes;
        for (const std::string layer : {"a", "d"})
            EXPECT_EQ(board->GetLevel().FindLayer(layer)->visible, layer == shown) << attributes << layer;
    }
}

TEST_F(Hands, AThingIsFoundWhereItIsPutEvenIfItTakesNoClicksThere) {
    game.Append("squares.xml", R"(<Layer name="d" path="square" x="100" y="300"/>)");
    for (const auto& [effect, isFound] : {std::pair("fly", true), {"switch", false}, {"special", false}}) {
        Start(twoCups + R"(<Object name="a"><Layer name="a" active="1"/><Layer name="d"/><Tarvik/>
            <Drag drop_area="600,300,100,100" destination="610,310" action="objectstate" active="0" effect=")" +
              effect + R"("/></Object>)");
        player->Drag(a, {650, 350});
        player->Wait(0.3f);
        EXPECT_EQ(board->GetLevel().FindObject("a")->found, isFound) << effect;
    }
}

TEST_F(Hands, ALevelThatDoesNotLoadIsLeftWithoutAWin) {
    player.emplace(game, Sitting{.level = "Squares"});
    EXPECT_TRUE(player->WaitUntil([&] { return player->App().GetCurrentLevelName() == "Main Menu"; }));
    EXPECT_FALSE(IsWon());
    EXPECT_THAT(player->TakeErrors(), testing::HasSubstr("squares_meta.xml"));
}
