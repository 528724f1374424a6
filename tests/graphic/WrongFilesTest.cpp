#include <gmock/gmock.h>

#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/animation/Animation.h"
#include "game/graphic/animation/NaturalCubicSpline.h"
#include "game/graphic/animation/Shaker.h"
#include "game/graphic/effectors/CompositeEffector.h"
#include "game/graphic/nodes/AnimatedImageGraphicEx.h"
#include "game/graphic/nodes/ScaledWhenNeededImageGraphic.h"
#include "game/graphic/particles/ParticleHollinAPI.h"
#include "game/graphic/particles/ParticlesWrapper.h"
#include "tests/graphic/SceneTest.h"
#include "tests/player/ErrorOutput.h"

class WrongFilesTest : public SceneTest {
protected:
    ErrorOutput errors;
};

// The sanitizer reports sums that overflow.
TEST_F(WrongFilesTest, NumbersAtTheEndsOfIntAreLimitedAndTold) {
    WritePicture("sheet.png", 8, 8, 0xFFFFFFFF);
    folder.Write("far.xml", R"(<sequence><img name="sheet.png"/><framelist>
            <frame x="2147483647" w="4" h="4"/><frame regx="2147483647" w="4" h="4"/><frame regx="-2147483647" w="4"/>
        </framelist></sequence>
        <Effects><Effect name="scale" src="1" dst="3e9" end="1"/></Effects>
        <Shaker x="2147483647" cx="2147483647"/>
        <NaturalCubicSpline><Point x="0" y="0"/><Point x="2147483647" y="0"/></NaturalCubicSpline>)");
    XmlFile file("far.xml");
    Stage stage(20, 20);

    graphic::AnimatedImageGraphicEx frames("./far.xml");
    frames.Draw(stage.graphics);
    graphic::CompositeEffector effects;
    effects.LoadEffect(file.GetChild("Effects"));
    const Lumo::Ref<graphic::Graphic> node = CreateImageGraphic("sheet.png");
    node->SetEffector(effects.Clone());
    node->UpdateEffectors(2);
    node->Draw(stage.graphics);
    Shaker(file.GetChild("Shaker"), MakePicture(4, 4, 0), 0, 0).DrawRotated(stage.graphics);
    NaturalCubicSpline path;
    path.Load(file.GetChild("NaturalCubicSpline"));

    EXPECT_EQ(path.GetBounds().width, cCoordinateLimit + 1);
    const std::string told = errors.Take();
    for (const char* place : {":2: \"x\"", ":2: \"regx\"", ":4: \"dst\"", ":5: \"x\"", ":5: \"cx\"", ":6: \"x\""})
        EXPECT_THAT(told, testing::HasSubstr(std::string("far.xml") + place + " is out of range"));
}

TEST_F(WrongFilesTest, ParticlesThatDoNotLoadAreTold) {
    folder.Write("half.xml", "<System>\n<ParticleEmitter/></System>");
    folder.Write("other.xml", "<System/>");
    const std::pair<const char*, const char*> cases[] = {{"", ""},
                                                         {"missing.xml", "missing.xml:0: Failed to open file\n"},
                                                         {"half.xml", "half.xml:2: the emitter lacks a section\n"},
                                                         {"other.xml", "other.xml: holds no particle emitter\n"}};
    for (const auto& [path, told] : cases) {
        ParticlesWrapper particles(path);
        EXPECT_EQ(errors.Take(), told);
    }
    for (const char* sprite : {"", "spark.png"}) ParticleHollinAPI().LoadImage(sprite);
    EXPECT_EQ(errors.Take(), "spark.png: the picture cannot be loaded\n");
}

TEST_F(WrongFilesTest, AnAnimationSaysWhichSequenceItCouldPlay) {
    folder.Write("book.xml", R"(<Sequences><Sequence name="turn" fps="10"><image idx="0"/></Sequence></Sequences>)");
    Animation book("book.xml");
    book.Play("unknown", true);
    EXPECT_EQ(book.GetCurrentSequence(), nullptr);
    EXPECT_FALSE(book.IsLooping());
    book.Play("turn", true);
    book.Update(0.25f);
    EXPECT_TRUE(book.IsLooping() && book.GetCurrentSequence()->IsFinished());
}
