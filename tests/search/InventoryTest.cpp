#include "game/frame/buttons/IFaceButton.h"
#include "game/frame/buttons/TabButton.h"
#include "game/frame/panels/K7Goal.h"
#include "game/search/panels/K7Inventory.h"
#include "game/search/tasks/K7TaskShowerBase.h"
#include "tests/search/SquaresLevel.h"

using testing::ElementsAre;

class Satchel : public SquaresLevel {
protected:
    K7Inventory& Panel() { return board->GetInventory(); }
    std::optional<Rect> SlotOf(const std::string& name) { return Panel().FindSlot(Get(name)); }
    void Take(const std::string& name) { ASSERT_TRUE(TakeIntoHand(*player, Get(name))); }
    std::string Held() {
        EXPECT_EQ(Panel().GetHeldObject(), board->GetInterface().GetHeldItem());
        return Panel().GetHeldObject() ? Panel().GetHeldObject()->name : "";
    }
    std::vector<std::string> Carried() {
        std::vector<std::string> names;
        for (const ispy::Object* item : Panel().GetObjects()) names.push_back(item->name);
        return names;
    }
    IFaceButton& Arrow(int id) {
        return *player->Find<IFaceButton>([id](IFaceButton& button) { return button.id == id; });
    }

    const std::string takesAll = R"(<Apply><Object name=""><Action name="changeflag" set="fed"/></Object></Apply>)";
};

TEST_F(Satchel, ItemsOfAGroupShareASlotAndAreUsedOneAfterAnother) {
    Add("coin1", R"(<Inventory group="coin" present="1"/>)");
    Add("coin2", R"(<Inventory group="coin"/>)");
    Add("rare", R"(<Inventory group="coin" single_slot="1"/>)");
    Add("box", takesAll);
    Start();
    for (const char* name : {"coin2", "rare"}) {
        Click(name);
        player->Wait(4);
    }
    EXPECT_THAT(Carried(), ElementsAre("coin1", "coin2", "rare"));
    EXPECT_EQ(SlotOf("coin1"), SlotOf("coin2"));
    EXPECT_NE(SlotOf("coin1"), SlotOf("rare"));
    Take("coin1");
    Click("box");
    EXPECT_EQ(Held(), "coin2");
    Click("box");
    EXPECT_EQ(Held(), "");
    EXPECT_THAT(Carried(), ElementsAre("rare"));
}

TEST_F(Satchel, AnItemCarriedFromTheStartCastsNoShadowInTheScene) {
    Add("shade", "");
    layers += R"(<Layer name="lamp" path="square" x="600" y="400"/>)";
    meta += R"(<Object name="lamp" shadow="shade"><Inventory present="1"/></Object>)";
    Start();
    EXPECT_FALSE(board->GetLevel().FindLayer("lamp")->visible || board->GetLevel().FindLayer("shade")->visible);
}

TEST_F(Satchel, ItShowsTheNewestAndScrollsNoFurtherThanItsEnds) {
    for (const char* name : {"a", "b", "c", "d", "e", "f", "g", "h"}) Add(name, R"(<Inventory present="1"/>)");
    Add("box", takesAll);
    Start();
    player->Click(*Panel().tab);
    IFaceButton &left = Arrow(301), &right = Arrow(302);
    EXPECT_TRUE(!SlotOf("b") && SlotOf("c") && SlotOf("h") && right.disabled && !left.disabled);
    for (int click = 0; click < 3; ++click) player->Click(left);
    EXPECT_TRUE(SlotOf("a") && !SlotOf("g") && left.disabled && !right.disabled);
    for (int click = 0; click < 3; ++click) player->Click(right);
    Take("h");
    Click("box");
    EXPECT_TRUE(!SlotOf("a") && SlotOf("b") && SlotOf("g") && right.disabled);
    const Rect last = *SlotOf("g");
    EXPECT_EQ(Panel().GetTargetPoint(Get("h")),
              FloatPoint(Panel().x + last.x + last.width / 2.0f, Panel().y + last.y + last.height / 2.0f));
}

TEST_F(Satchel, AnItemThatDoesNotFitStaysInTheHandAndCostsNoWrongClick) {
    Add("key", R"(<Inventory present="1"/>)");
    Add("door", R"(<Apply object="crowbar" action="changeflag" set="open"/>)");
    Start();
    Take("key");
    Click("door");
    EXPECT_EQ(Held(), "key");
    EXPECT_FALSE(Holds("open"));
    EXPECT_NE(board->GetInterface().smallHints->GetText(), "");
    EXPECT_EQ(player->TimesHeard("wrong_click"), 0);
    player->Click({500, 400}, Player::Right);
    EXPECT_EQ(Held(), "");
    EXPECT_THAT(Carried(), ElementsAre("key"));
}

TEST_F(Satchel, AToolGoesBackToItsSlotAndAScriptMayTakeItFromTheHand) {
    Add("knife", R"(<Inventory present="1" no_remove="1"/>)");
    Add("box", takesAll);
    Add("thief", R"(<Apply object="knife" action="inventory" add="0" target="knife"/>)");
    Start();
    Take("knife");
    const Rect slot = *SlotOf("knife");
    Click("box");
    EXPECT_TRUE(Holds("fed"));
    EXPECT_EQ(Held(), "");
    Take("knife");
    Click("thief");
    EXPECT_THAT(Carried(), ElementsAre());
    EXPECT_FALSE(Panel().visible);
    player->Click(*Panel().tab);
    player->Click({Panel().x + slot.x + 5, Panel().y + slot.y + 5});
    EXPECT_EQ(Held(), "");
}

TEST_F(Satchel, AnItemWhoseUseCompletesATaskIsUsedUp) {
    for (const char* coin : {"coin1", "coin2"}) Add(coin, R"(<Inventory group="coin" present="1"/>)");
    Add("slot", R"(<Apply object="*coin" action="completetask" task="pay"/>)");
    meta += "<Task name='pay'/>";
    Start();
    Take("coin1");
    Click("slot");
    EXPECT_THAT(Carried(), ElementsAre("coin2"));
    EXPECT_EQ(Held(), "");
}

TEST_F(Satchel, AFindThatLandsLeavesTheHandAlone) {
    Add("key", R"(<Inventory present="1"/>)");
    Add("cup", "<Tarvik/>");
    Start();
    Click("cup");
    Take("key");
    player->Wait(3);
    EXPECT_FALSE(board->GetTaskPanel().FindTask("cup"));
    EXPECT_EQ(Held(), "key");
}

TEST_F(Satchel, ItStaysUpWhileTheGoalOfAClosedCloseUpIsWipedAway) {
    Add("drawer", R"(<Click action="sublocation" location="near"/>)");
    Add("inside", "");
    meta +=
        R"(<SubLocation name="near" type="embedded_ispy"><Goal id="BUTTON_YES"/><Layer name="inside"/></SubLocation>)";
    Start();
    Click("drawer");
    player->Wait(2);
    player->Click({500, 400});
    ASSERT_TRUE(player->WaitUntil([&] { return !board->GetInterface().LastSubLocation(); }));
    player->Click(*Panel().tab);
    player->Wait(2);
    EXPECT_TRUE(Panel().visible);
}

// A frame may be drawn between a click and the next step.
TEST_F(Satchel, ItGivesWayAtOnceToTheGoalOfTheCloseUpThatItsLastItemOpens) {
    Add("key", R"(<Inventory present="1"/>)");
    Add("drawer", R"(<Apply object="key" action="sublocation" location="near"/>)");
    Add("inside", "");
    meta +=
        R"(<SubLocation name="near" type="embedded_ispy"><Goal id="BUTTON_YES"/><Layer name="inside"/></SubLocation>)";
    Start();
    player->Click(*Panel().tab);
    Take("key");
    const Point drawer = FindPointOn(*player, Get("drawer")).value();
    player->Move(drawer);
    ASSERT_TRUE(Panel().visible);
    player->App().widgetManager->MouseDown(drawer.x, drawer.y, 1);
    EXPECT_THAT(Carried(), ElementsAre());
    EXPECT_TRUE(player->Find<K7Goal>());
    EXPECT_FALSE(board->GetTaskPanel().visible);
}

TEST_F(Satchel, AnItemIsDroppedWithTheLastOfItsTasks) {
    Add("oil", R"(<Inventory present="1"><Task name="bell"/><Task name="saw"/></Inventory>)");
    Add("key", R"(<Inventory present="1"/>)");
    Add("box", takesAll);
    for (const std::string name : {"bell", "saw"}) {
        Add(name, R"(<Apply object="oil" action="completetask" task=")" + name + "\"/>");
        meta += "<Task name='" + name + "'/>";
    }
    Start();
    Take("oil");
    Click("box");
    EXPECT_EQ(Held(), "oil");
    Click("bell");
    EXPECT_THAT(Carried(), ElementsAre("oil", "key"));
    Take("oil");
    Click("saw");
    EXPECT_THAT(Carried(), ElementsAre("key"));
    EXPECT_EQ(Held(), "");
}

using HungryCat = SquaresLevel;

TEST_F(HungryCat, IsFoundByTheClickThatEndsTheLastOfItsChores) {
    const std::string feed = R"(<Action name="completetask" task="feed")",
                      feedOnce = feed + R"( condition="![feed_completed]"/>)",
                      putAway = R"(<Action name="objectstate" active="0" visible="0"/>)",
                      task = R"(<Task name="feed" object="cat"/>)",
                      afterFood = R"(<Dependency task="cat" tasks="feed"/>)" + task;
    const struct {
        std::string click, more, meta;
        int clicks;
    } cases[] = {
        {feed + R"( condition="fish"/><Action name="changeflag" set="fish"/>)", "", afterFood, 2},
        {feed + "/>" + putAway, "", afterFood, 1},
        {feed + "/>", R"(<FlagChanged state="[feed_completed]">)" + putAway + "</FlagChanged>", afterFood, 1},
        {feed + "/>", "", task + afterFood, 2},
        {R"(<Action name="completetask" task="wash" condition="[feed_completed]"/>)" + feedOnce, "",
         task + R"(<Task name="wash" object="cat"/><Dependency task="wash" tasks="feed"/>
            <Dependency task="cat" tasks="wash"/>)",
         2},
        {feed + R"(/><Action name="objectstate" visible="0"/>)", "",
         task + R"(<Task name="wash"/><Dependency task="cat" tasks="wash"/>)", 1},
    };
    Add("cat", "");
    for (const auto& [click, more, tasks, clicks] : cases) {
        meta = R"(<Object name="cat"><Tarvik/><Click>)" + click + "</Click>" + more + "</Object>" + tasks;
        Start();
        for (int before = 0; before < clicks; ++before) {
            EXPECT_FALSE(Get("cat").found) << meta << before;
            Click("cat");
            player->Wait(1);
        }
        EXPECT_TRUE(player->WaitUntil([&] { return !board->GetTaskPanel().FindTask("cat"); }, 5)) << meta;
    }
}

using Ladder = SquaresLevel;

TEST_F(Ladder, IsTakenOnlyAfterTheLampWhereverItWasDropped) {
    Add("lamp", "");
    Add("ladder", "");
    for (const std::string rest : {"", R"(<Action name="objectstate" active="0"/>)"}) {
        meta = R"(<Object name="lamp"><Tarvik/></Object><Object name="ladder" special_find="1"><Tarvik/>
            <Click action="findobject" condition="[lamp_completed]"/>
            <Drag drop_area="400,300,200,200" destination="450,350"><Action name="completetask" task="lean"/>)" +
               rest + R"(</Drag><FlagChanged state="[lamp_completed]" action="objectstate" active="1"/></Object>
            <Task name="lean" object="ladder"/>)";
        Start();
        for (const Point place : {Point{700, 250}, Point{500, 400}}) {
            player->Drag(FindPointOn(*player, Get("ladder")).value(), place);
            player->Wait(1);
            EXPECT_FALSE(Get("ladder").found) << rest;
        }
        EXPECT_FALSE(board->GetTaskPanel().FindTask("lean")) << rest;
        Click("lamp");
        ASSERT_TRUE(player->WaitUntil([&] { return !board->GetTaskPanel().FindTask("lamp"); }));
        player->Wait(0.1f);
        Click("ladder");
        EXPECT_TRUE(Get("ladder").found) << rest;
    }
}

using HastyPlayer = SquaresLevel;

TEST_F(HastyPlayer, UsesNoItemOnWhatHeHasJustDropped) {
    Add("key", R"(<Inventory present="1"/>)");
    Add("crate", R"(<Tarvik/><Drag drop_area="400,300,200,200" destination="450,350" action="changeflag" set="put"/>
        <Apply object="key" action="changeflag" set="used"/>)");
    Start();
    player->Click(*board->GetInventory().tab);
    player->Drag(FindPointOn(*player, Get("crate")).value(), {500, 400});
    ASSERT_FALSE(Holds("put"));
    ASSERT_TRUE(TakeIntoHand(*player, Get("key")));
    player->Wait(1);
    EXPECT_TRUE(Holds("put & !used") && Get("crate").found);
    EXPECT_EQ(board->GetInterface().GetHeldItem(), &Get("key"));
}
