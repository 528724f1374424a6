#include <regex>

#include "game/ispy/wide/MultiScreenLevel.h"
#include "tests/scenes/EverythingScene.h"
#include "tests/scenes/SceneTest.h"

using BrokenScenes = SceneTest;

TEST_F(BrokenScenes, WhatIsWrongIsToldWithItsPlaceAndTheScriptGoesOn) {
    const std::pair<const char*, const char*> faults[] = {
        {R"(name="dance")", R"(no action "dance")"},
        {R"(name="starteffect" effect="melt")", R"(no effect "melt")"},
        {R"(name="starteffect" effect="move" target_layer="x")", R"(no layer "x")"},
        {R"(name="layerstate" layer="x")", R"(no layer "x")"},
        {R"(name="zorder" layer="x" order="after")", R"(no layer "x")"},
        {R"(name="findobject" target="x")", R"(no object "x")"},
        {R"(name="switchlayer" layer="x")", R"(no object "x")"},
        {R"(name="function" func="x")", R"(no function "x")"},
        {R"(name="sublocation" location="x")", R"(no close-up "x")"},
        {R"(name="sound" condition="a b | !c")", "cannot be read"},
        {R"(name="changeflag" set="a, b c")", R"(the flag "b c")"},
        {R"(name="zoom" source="1,1,0,0")", "source"}};
    Load();
    int dings = 0;
    for (const auto& [attributes, told] : faults) {
        Do(std::string("\n<Action ") + attributes + R"(/><Action name="sound" sound="ding"/>)");
        EXPECT_THAT(player.TakeErrors(), testing::AllOf(HasSubstr(told), HasSubstr(".xml:2"))) << attributes;
        EXPECT_EQ(Dings(), ++dings) << attributes;
    }
}

TEST_F(BrokenScenes, WhatTheFilesNameInVainIsToldAndLeftOut) {
    Load(
        R"(<Object name="a" shadow="n1"><Highlight type="n2"/></Object><Group><Layer name="n3"/></Group><Task object="n4"/>
        <SubLocation type="TrafficJam"/><SubLocation type="embedded_ispy"><Layer name="n5"/><Object name="n6"/></SubLocation>
        <LayerText layer="n7"/><Effect layer="n8" effect="shake"/>)",
        cLayers + R"(<Layer path="n9"/>)");
    const std::string told = player.TakeErrors();
    for (const char* name : {"n1", "n2", "n3", "n4", "n5", "n6", "n7", "n8", "n9", "TrafficJam"})
        EXPECT_THAT(told, HasSubstr(name));
    EXPECT_EQ(HitAt(110, 110), "a");
}

TEST_F(BrokenScenes, WithoutItsMetaFileASceneDoesNotLoad) {
    ispy::MultiScreenLevel pages;
    XmlFile meta;
    const std::string name = WriteXml(cLayers);
    EXPECT_FALSE(pages.Load(name + ".xml", meta));
    EXPECT_THAT(player.TakeErrors(), HasSubstr(name + "_meta.xml"));
    EXPECT_TRUE(pages.drawOrder.empty() && !pages.ScrollToNextPage(0));
}

// These two are mainly for the address sanitizer.

TEST_F(BrokenScenes, ASceneEndsCleanlyInTheMiddleOfEverything) {
    StirScene(Load(cEverythingScene, cEverythingScene), host.level);
    EXPECT_NE(host.level, level.get());
}

TEST_F(BrokenScenes, NoNumberDoesHarm) {
    const std::regex number(R"((-?[0-9.]+)(?=[",]))");
    std::string scene = cEverythingScene;
    scene.replace(scene.find("<Use "), 4, "<Unused");  // opening the close-up would take most of the time
    for (auto found = std::sregex_iterator(scene.begin(), scene.end(), number); found != std::sregex_iterator();
         ++found) {
        for (const char* wild : {"0", "-1", "2000000000"}) {
            const std::string changed = std::string(scene).replace(found->position(), found->length(), wild);
            StirScene(*wild == '0' ? Load<ispy::MultiScreenLevel>(changed, changed) : Load(changed, changed),
                      host.level);
        }
    }
    player.TakeErrors();
}
