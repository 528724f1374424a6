#include "tests/scenes/SceneTest.h"

using Objects = SceneTest;

static std::string Say(const std::string& text) { return R"(<Action name="message" message=")" + text + "\"/>"; }

TEST_F(Objects, ShowOnlyTheirActiveState) {
    Load(
        R"(<Object name="box"><Layer name="a"/><Layer name="b" active="1"/><Layer name="film"/></Object><Object name="none"/>)");
    EXPECT_EQ(HitAt(110, 110) + HitAt(210, 110) + HitAt(310, 110), "b");
    ispy::Object& box = Object("box");
    EXPECT_EQ(level->ObjectAt(210, 110), &box);
    box.NextState(false);
    box.NextState(false);
    EXPECT_EQ(box.CurrentStateLayer()->name, "film");
    box.NextState(true);
    EXPECT_EQ(box.CurrentStateLayer()->name, "a");
    box.active = false;
    EXPECT_EQ(level->ObjectAt(210, 110), nullptr);
    Object("none").NextState(false);
    EXPECT_FALSE(Object("none").CurrentStateLayer() || Object("none").HasHighlight());
}

TEST_F(Objects, ItemsAreMatchedByNameListOrTask) {
    Load(cObjects + R"(<Object name="film"><Apply object="a" action="message" message="name">
        <Object name="*bees">)" +
         Say("task") + R"(</Object><Object name=",a, b">)" + Say("list") + R"(</Object>
        <Object>)" +
         Say("any") + "</Object></Apply></Object>");
    Object("film").OnApply(&Object("a"));
    EXPECT_EQ(host.Take(), "say name; say list; say any");
    Object("film").OnApply(&Object("b"));
    EXPECT_EQ(host.Take(), "say task; say list; say any");
    Object("film").OnApply(nullptr);
    EXPECT_EQ(host.Take(), "say any");
}

TEST_F(Objects, AHeldItemReachesWhatAcceptsItemsUnderItsPicture) {
    Load(R"(<Object name="a"><Inventory/></Object><Object name="b"><Apply object="a"/></Object><Object name="lid"/>)",
         cLayers + R"(<Layer name="lid" path="blue" x="200" y="100"/>)");
    EXPECT_EQ(level->ObjectUnderItem(&Object("a"), 191, 110), &Object("b"));
    EXPECT_EQ(level->ObjectUnderItem(&Object("a"), 190, 110), nullptr);
    EXPECT_EQ(level->ObjectUnderItem(&Object("b"), 210, 110), nullptr);
}

TEST_F(Objects, SayTheFirstMessageThatFits) {
    Load(cObjects + R"(<Object name="film"><Messages><Click condition="never" message="no"/>
        <Click object="[none]" message="bare"/><Click object="!*bees" message="other"/><Click object="b" message="bee"/>
        </Messages></Object>)");
    for (ispy::Object* held : {(ispy::Object*)nullptr, &Object("a"), &Object("b")})
        Object("film").ShowMessage(true, held);
    EXPECT_EQ(host.Take(), "say bare film; say other film; say bee film");
    EXPECT_FALSE(Object("film").ShowMessage(false, nullptr));
}

TEST_F(Objects, ReactToChangedFlagsAtTheNextStep) {
    Load(R"(<Object name="a" initial_flags="early"><FlagChanged>
        <Flags state="second" once="1">)" +
         Say("second") + R"(</Flags>
        <Flags state="first" auto_remove="1" action="changeflag" set="second">)" +
         Say("first") + R"(</Flags>
        <Flags state="early" once="1">)" +
         Say("early") + "</Flags></FlagChanged></Object>");
    Run(0.1f);
    EXPECT_EQ(host.Take(), "");
    level->flags.SetFlags("first");
    Run(0.01f);
    EXPECT_EQ(host.Take(), "say first; say early");
    EXPECT_FALSE(Holds("first"));
    Run(0.1f);
    EXPECT_EQ(host.Take(), "say second");
    level->flags.SetFlags("first");
    Run(0.1f);
    EXPECT_EQ(host.Take(), "say first");
}

TEST_F(Objects, HoverRunsItsScriptAndItsEffects) {
    Load(R"(<Object name="a"><Hover object="" action="sound" sound="ding"/>
        <Effects><Hover effect="alpha" dst="55" end="0.1"/></Effects></Object>)");
    Object("a").OnHover(true, nullptr);
    Object("a").OnHover(false, nullptr);
    Run(0.2f);
    EXPECT_EQ(Dings(), 1);
    EXPECT_EQ(Picture().color.alpha, 55);
}

TEST_F(Objects, HintsWaitWhileAnEntryHolds) {
    Load(
        R"(<Object name="a"><Hint flags="!key" msg="KEY" unlocked="cheat"><Message flags="!oil" msg="OIL"/></Hint></Object>)");
    const ispy::Object& door = Object("a");
    EXPECT_TRUE(door.IsHintBlocked() && !door.IsHintForced());
    EXPECT_EQ(door.GetHintBlockMessage(), "KEY");
    level->flags.SetFlags("key");
    EXPECT_EQ(door.GetHintBlockMessage(), "OIL");
    level->flags.SetFlags("cheat");
    EXPECT_FALSE(door.IsHintBlocked() || door.IsHintForced());
    level->flags.SetFlags("oil");
    EXPECT_TRUE(door.IsHintForced());
}

TEST_F(Objects, ADragIsReadInTheLevelsCoordinatesAndDroppedOnce) {
    Load(R"(<Offset x="10" y="20"/><Object name="a">
        <Drag destination="1,2" drop_area="3,4,5,6" highlight="b" effect="other" action="sound" sound="ding"/></Object>)");
    const ispy::DragRecord& drag = *Object("a").drag;
    EXPECT_EQ(drag.destination, Point(11, 22));
    EXPECT_EQ(drag.dropArea, Rect(13, 24, 5, 6));
    EXPECT_EQ(drag.effect, ispy::DragRecord::Landing::Fly);
    EXPECT_FALSE(Layer("b").visible);
    EXPECT_TRUE(Object("a").OnDrop() && drag.dropped);
}

TEST_F(Objects, TheSceneRunsItsStartAndItsFinishOnce) {
    Load("<StartActions>" + Say("start") + "</StartActions><FinishActions>" + Say("end") + "</FinishActions>");
    level->Start();
    level->RunFinishActions(true);
    level->RunFinishActions(true);
    EXPECT_EQ(host.Take(), "say start; say end");
}
