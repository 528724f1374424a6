#include <gmock/gmock.h>

#include "game/graphic/pictures/ImagePixels.h"
#include "game/search/boards/K7ISpyBoard.h"
#include "game/search/charge/HintButton.h"
#include "game/search/charge/ManaFlask.h"
#include "game/search/panels/K7Inventory.h"
#include "game/search/tasks/K7TaskShowerBase.h"
#include "tests/search/SquaresLevel.h"

static const std::string cHintTypes[] = {"ShowObject", "ShowArea", "MagicWand", "SphereObject", "SphereContours"};

class Hints : public testing::Test {
protected:
    void Start(const std::string& mana) {
        game.Replace("pellan2/globals.xml", "<Mana ", "<Mana " + mana + "/><Unused ");
        player.emplace(game, Sitting{.level = "Chart Room"});
        ASSERT_TRUE(ClickThrough(*player));
        player->Wait(3);
        ASSERT_TRUE(ClickThrough(*player));
        board = player->Screen<K7ISpyBoard>();
    }
    int CellWithAThing() const {
        for (int cell = 0;; ++cell) {
            const ispy::Object* target = board->GetTaskPanel().PickHintTarget(cell);
            if (target && target->isTaskObject && !target->inventory && !target->RefusesHints()) return cell;
        }
    }
    float& Mana() { return player->App().Mana; }

    SampleGame game;
    std::optional<Player> player;
    K7ISpyBoard* board = nullptr;
};

TEST_F(Hints, EachCostsItsChargeAndReplacesAnyOther) {
    Start(R"(start="5000" max="5000")");
    for (const std::string& first : cHintTypes) {
        for (const std::string& type : {first, cHintTypes[0], first, cHintTypes[1], first, cHintTypes[2], first,
                                        cHintTypes[3], first, cHintTypes[4]}) {
            const float before = Mana();
            ASSERT_TRUE(BuyHint(*player, type, CellWithAThing())) << type;
            EXPECT_EQ(before - Mana(), player->App().HintCosts[type]);
            player->Wait(1.3f);
            EXPECT_EQ(board->GetRunningHintType(), type);
        }
    }
    EXPECT_EQ(board->result.hintsUsed, 50);
    for (const ispy::Layer* layer : board->GetLevel().drawOrder) EXPECT_EQ(layer->graphic->scaleX, 1) << layer->name;
    // The game ends with the last one still running.
}

TEST_F(Hints, EachEndsByItselfOrWithItsFind) {
    Start(R"(start="100" max="100" grow="4" bonus="5")");
    for (const std::string& type : cHintTypes) {
        ASSERT_TRUE(BuyHint(*player, type, CellWithAThing())) << type;
        const ispy::Object& target = board->GetInterface().GetActiveHint()->target;
        if (type == "MagicWand") player->Move(*FindPointOn(*player, target));
        player->Wait(1.7f);
        player->KeepFrame("hint " + type);
        if (type == "MagicWand") player->Click(*FindPointOn(*player, target));
        EXPECT_TRUE(player->WaitUntil([&] { return board->GetRunningHintType().empty(); })) << type;
    }
}

TEST_F(Hints, AButtonSparklesWhenTheChargeExceedsItsCost) {
    for (const auto& [most, sparkles] :
         {std::pair(R"(start="40" max="60" grow="1")", false), {R"(start="40" max="61" grow="1")", true}}) {
        Start(most);
        const auto* button = player->Find<HintButton>([](HintButton& each) { return each.hintType == "ShowObject"; });
        ASSERT_TRUE(player->WaitUntil([&] { return !button->disabled; }));
        EXPECT_EQ(button->sparks.IsEmitting(), sparkles);
        player->Move(Player::CenterOf(*button));
        player->Wait(2);
        player->KeepFrame("hint-tip");
    }
}

using RestingMouse = SquaresLevel;

TEST_F(RestingMouse, KeepsTheGlowOfWhatItRestsOn) {
    for (const char* name : {"lever", "door"}) Add(name, R"(<Highlight type="hand_point_mask"/>)");
    Start();
    player->Move(*FindPointOn(*player, Get("lever")));
    for (int second = 0; second < 12; ++second) {
        player->Wait(1);
        EXPECT_TRUE(board->GetInterface().hoverHighlight.ClaimsCursor()) << second;
    }
}

using SwollenThing = SquaresLevel;

TEST_F(SwollenThing, IsHitWhereItIsSeen) {
    layers += R"(<Layer name="cup" path="square" x="300" y="300"/>)";
    meta += R"(<Group name="set"><Layer name="cup"/></Group><Object name="set"><Tarvik/></Object>)";
    Start();
    ASSERT_TRUE(BuyHint(*player, "ShowObject", 0));
    const graphic::Graphic& cup = *board->GetLevel().FindLayer("cup")->graphic;
    ASSERT_TRUE(player->WaitUntil([&] { return cup.scaleX > 1.4f; }));
    const Rect seen = cup.GetRect();
    EXPECT_EQ(board->GetLevel().ObjectAt(seen.x + 2, seen.y + 2), &Get("set"));
    player->Click({seen.x + seen.width - 3, seen.y + seen.height - 3});
    EXPECT_TRUE(Get("set").found);
}

TEST_F(SwollenThing, StaysWhereItIsSeenWhateverItTurnsAbout) {
    layers += R"(<Layer name="ladle" path="square" x="300" y="300" anchor_x="20" anchor_y="-80"/>)";
    meta += R"(<Object name="ladle" rotation="90"><Tarvik/></Object>)";
    Start();
    graphic::Graphic& ladle = *board->GetLevel().FindLayer("ladle")->graphic;
    const auto seen = [&] { return ladle.GetTransform().GetMatrix().TransformPoint(0, 0); };
    const FloatPoint before = seen();
    ASSERT_TRUE(BuyHint(*player, "ShowObject", 0));
    float largest = 1;
    for (int look = 0; look < 40; ++look, player->Wait(0.1f)) {
        EXPECT_NEAR(seen().x, before.x, 0.01f) << look;
        EXPECT_NEAR(seen().y, before.y, 0.01f) << look;
        largest = std::max(largest, ladle.scaleX);
    }
    EXPECT_GT(largest, 1.4f);
}

using LitFloor = SquaresLevel;

TEST_F(LitFloor, StaysLitWhenWhatWasFoundBeforeReachesTheList) {
    ImageLib::WritePngImage("rug.png", {600, 40, std::vector<uint32_t>(24000, 0xFF00FF00)});
    Add("cup", "<Tarvik/>");
    layers += R"(<Layer name="rug" path="rug" x="200" y="530"/>)";
    meta += R"(<Object name="rug"><Tarvik/></Object>)";
    Start();
    Click("cup");
    ASSERT_TRUE(BuyHint(*player, "ShowArea", 0));
    ASSERT_TRUE(player->WaitUntil([&] { return !board->GetTaskPanel().FindTask("cup"); }, 5));
    player->Wait(0.5f);
    EXPECT_EQ(board->GetRunningHintType(), "ShowArea");
    Click("rug");
    EXPECT_EQ(board->GetRunningHintType(), "");
}

using TurnedFish = SquaresLevel;

TEST_F(TurnedFish, ShrinksEvenlyOnItsWayToTheList) {
    ImageLib::WritePngImage("long.png", {160, 40, std::vector<uint32_t>(6400, 0xFFFF0000)});
    layers += R"(<Layer name="fish" path="long" x="300" y="300" by_transform="1"/>)";
    meta += R"(<Object name="fish"><Tarvik/><Effects><Idle effect="scale" dst_x="-1" dst_y="1"/></Effects></Object>)";
    Start();
    const graphic::Graphic& fish = *board->GetLevel().FindLayer("fish")->graphic;
    ASSERT_EQ(fish.scaleX, -1);
    player->Click({380, 320});
    ASSERT_TRUE(Get("fish").found);
    for (int look = 0; look < 12; ++look, player->Wait(0.1f)) {
        EXPECT_GT(fish.scaleY, 0) << look;
        EXPECT_FLOAT_EQ(fish.scaleX, -fish.scaleY) << look;
    }
    EXPECT_NEAR(fish.scaleY, 50 / 160.0f, 0.01f);
}

class Refusals : public SquaresLevel {};

TEST_F(Refusals, AreExplainedAndCostNothing) {
    Add("key", R"(<Tarvik/><Hint><Message flags="!open" msg=":lvl:Locked away"/></Hint>)");
    Start();
    const float before = player->App().Mana;
    for (const std::string& type : cHintTypes) {
        player->Wait(6);
        EXPECT_EQ(board->GetInterface().smallHints->GetText(), "");
        EXPECT_FALSE(BuyHint(*player, type, 0)) << type;
        EXPECT_EQ(board->GetInterface().smallHints->GetText(), "Locked away") << type;
        EXPECT_GE(player->App().Mana, before) << type;
    }
}

TEST_F(Refusals, MeetWhatCannotBeSeen) {
    const std::string away = R"(<SubLocation name="box" type="embedded_ispy"><Layer name="key"/><Object name="key"/>
                                </SubLocation>)",
                      covered = R"(<SubLocation name="box" type="embedded_ispy" no_fade="1"><Layer name="lid"/>
                                   </SubLocation><StartActions action="sublocation" location="box"/>)";
    const std::string preferred = R"(><Tarvik/><Hint default="1"/></Object>)",
                      explained = R"(><Tarvik/><Hint><Message flags="!open" msg=":lvl:Locked away"/></Hint></Object>)";
    const struct {
        std::string key;
        bool isHinted;
        const char* answer;
    } cases[] = {
        {preferred, true, ""},
        {" active='0'" + preferred, true, ""},
        {preferred + away, false, "[^L].*"},
        {preferred + covered, false, "[^L].*"},
        {explained + away, false, "Locked away"},
    };
    for (const char* layer : {"key", "lid"}) Add(layer, "");
    for (const auto& [key, isHinted, answer] : cases) {
        meta = "<Object name='key'" + key;
        Start();
        const float before = player->App().Mana;
        EXPECT_EQ(BuyHint(*player, "ShowObject", 0), isHinted) << key;
        EXPECT_EQ(player->App().Mana < before, isHinted) << key;
        EXPECT_THAT(board->GetInterface().smallHints->GetText(), testing::MatchesRegex(answer)) << key;
    }
}

TEST_F(Refusals, WithNothingToPointAtNobodyIsAskedWhichOne) {
    for (const char* name : {"key", "cup"})
        Add(name, R"(<Tarvik/><Hint><Message flags="!open" msg="BUTTON_NO"/></Hint>)");
    Start();
    const float before = player->App().Mana;
    player->Wait(6);
    EXPECT_FALSE(BuyHint(*player, "SphereContours", 0));
    EXPECT_NE(board->GetInterface().smallHints->GetText(), "");
    EXPECT_GE(player->App().Mana, before);
    for (const char* name : {"key", "cup"}) Click(name);
    player->Wait(6);
    player->Click(*player->Find<HintButton>([](HintButton& each) { return each.hintType == "ShowArea"; }));
    EXPECT_FALSE(board->GetTaskPanel().IsInHintMode());
    EXPECT_NE(board->GetInterface().smallHints->GetText(), "");
}

TEST_F(Hints, ThoseTooExpensiveAreDarkFromTheFirstFrame) {
    player.emplace(game, Sitting{.level = "Shadows on the Chart"});
    Mana() = 0;
    player->App().ShowScreen(player->App().Loader->BuildNow("Chart Room"));
    EXPECT_FALSE(player->Find<HintButton>([](HintButton& each) { return !each.disabled; }));
}

TEST_F(Hints, TheRelaxedModeEndsWhenASearchIsShownNotWhenItIsBuilt) {
    player.emplace(game, Sitting{.level = "Shadows on the Chart"});
    std::atomic<bool>& relaxed = player->App().Profiles->GetCurrent().relaxed;
    relaxed = true;
    Board next = player->App().Loader->BuildNow("Chart Room");
    EXPECT_TRUE(relaxed);
    player->App().ShowScreen(std::move(next));
    EXPECT_FALSE(relaxed);
}

TEST_F(Hints, NoPanelComesUpForALessonThatIsNotWanted) {
    Start("");
    player->App().Profiles->GetCurrent().tipsOff = true;
    const ispy::Object& key = *board->GetLevel().FindObject("key");
    player->Click(*FindPointOn(*player, key));
    player->Wait(4);
    EXPECT_TRUE(board->GetInventory().FindSlot(key));
    EXPECT_FALSE(board->GetInventory().visible);
}

TEST_F(Hints, TheFlaskIsFilledWhileTheSearchIsStillRipplingIn) {
    Start(R"(start="100" max="100")");
    const auto oilAt = [&](Point place) { return GetImagePixel(player->Look().Get(), place.x, place.y).red; };
    const Point flask{40, 730};
    player->Wait(1);  // until the lesson's dark has gone
    const int usual = oilAt(flask);
    player->App().ShowScreen(player->App().Loader->BuildNow("Chart Room"));
    EXPECT_NEAR(oilAt(flask), usual, 30);
}

TEST_F(Hints, AFindStillFillsTheFlaskAfterAWeekOfPlay) {
    Start(R"(start="50" max="100" bonus="5" grow="0")");
    XmlFile frame(K7ISpyBoard::cInterfacePath);
    ManaFlask flask(player->App(), frame.GetChild("Kolba"));
    for (int day = 0; day < 7; ++day) flask.Update(24 * 60 * 60);
    flask.GiveBonus({500, 700});
    for (int step = 0; step < 150; ++step) flask.Update(0.01f);
    EXPECT_EQ(Mana(), 55);
}

TEST_F(Hints, AFindFillsTheFlaskAndWildClicksEmptyIt) {
    Start(R"(start="50" max="100" bonus="5.7" penalty="10")");
    const ispy::Object& thing = *board->GetTaskPanel().PickHintTarget(CellWithAThing());
    const int toFind = board->GetTaskPanel().FindTask(thing.taskName)->remaining;
    player->Click(*FindPointOn(*player, thing));
    player->Wait(1.1f);
    player->KeepFrame("flight");
    player->Wait(3);
    const float earned = toFind == 1 ? 55 : 50;
    EXPECT_EQ(Mana(), earned);

    for (int click = 1; click <= 6; ++click) {
        ASSERT_TRUE(ClickThrough(*player));
        player->Click({500, 30});
        EXPECT_EQ(Mana(), click < 4 ? earned : earned - 10) << click;
        if (board->IsTeaching()) break;
    }
    ASSERT_TRUE(ClickThrough(*player));
    player->Wait(3);
    for (int click = 1; click <= 6; ++click) player->Click({500, 30});
    EXPECT_EQ(player->App().CursorPinCount, 1);
    player->Wait(2);
    EXPECT_EQ(player->App().CursorPinCount, 0);
    EXPECT_EQ(board->result.penaltyCount, 2);
}
