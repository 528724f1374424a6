#include <cmath>
#include <functional>

#include "framework/app/basics/Helpers.h"
#include "game/graphic/characters/AnimatedCharacter.h"
#include "tests/graphic/SceneTest.h"

namespace {

class CharacterTest : public SceneTest {
protected:
    // A person of 60 x 100: head and coat, and a mouth that is open or shut.
    void WritePerson(const std::string& path, uint32_t mouth) {
        WritePicture(path, 60, 100, [mouth](int x, int y) -> uint32_t {
            if (std::abs(x - 30) < 8 && std::abs(y - 32) < 3) return mouth;
            if (std::hypot(x - 30, y - 25) < 20) return 0xFFF0C090;
            return y > 45 && std::abs(x - 30) < 10 + (y - 45) / 3 ? 0xFFC27A5E : 0;
        });
    }
    void Place(BaseCharacter& person) {
        person.hiddenPos = {-100, 100};
        person.shownPos = {200, 100};
        person.inactiveScaleX = person.inactiveScaleY = 0.8f;
        person.inactiveColor = {100, 100, 160};
        person.Reset();
    }
    // One step more than asked for, since the steps add up to a little less.
    void Run(BaseCharacter& person, float seconds) {
        for (int step = 0; step <= std::lround(seconds * 100); ++step) person.Update(0.01f);
    }
};

}

TEST_F(CharacterTest, EntersTalksStepsBackAndLeaves) {
    WritePerson("mirela.png", 0xFF6B3F4B);
    Character mirela("mirela.png", 1);
    Place(mirela);
    Stage stage(400, 200);
    auto film = [&](float seconds) {
        mirela.Update(seconds);
        mirela.Draw(stage.graphics);
    };

    mirela.Appear();
    EXPECT_TRUE(mirela.IsAppearing());
    film(0.25f);
    float eased = std::sin(float(M_PI) / 8);
    EXPECT_EQ(mirela.still->color.alpha, 127);
    EXPECT_NEAR(mirela.still->scaleX, 0.5f + 0.5f * eased, 1e-4);
    EXPECT_NEAR(mirela.still->center.x, -100 + 300 * eased, 1e-2);
    film(0.25f);
    film(0.25f);
    film(0.25f);
    EXPECT_TRUE(mirela.IsAtShownPosition() && mirela.IsIdle());
    EXPECT_FALSE(mirela.IsAppearing());
    stage.Save("character_enters");

    mirela.Deactivate();
    Run(mirela, 1);
    EXPECT_TRUE(mirela.IsInactiveColour());
    EXPECT_FLOAT_EQ(mirela.still->scaleY, 0.8f);
    mirela.Activate();
    Run(mirela, 1);
    EXPECT_EQ(mirela.still->color, Color::White);

    mirela.Leave();
    mirela.Leave();
    mirela.Deactivate();
    EXPECT_TRUE(mirela.IsLeaving());
    EXPECT_EQ(mirela.still->scaleX, 1);  // she has only set out
    Run(mirela, 0.6f);
    EXPECT_EQ(mirela.still->color.alpha, 0);
    mirela.FinishTransition();
    EXPECT_FALSE(mirela.IsLeaving());
    EXPECT_EQ(mirela.still->center, mirela.hiddenPos);
}

TEST_F(CharacterTest, LeavesOnlyFromItsPlace) {
    WritePerson("oswin.png", 0);
    constexpr struct {
        float off;
        bool leaves;
    } cases[] = {{0.05f, true}, {0.2f, false}};
    for (auto [off, leaves] : cases) {
        Character oswin("oswin.png", 1);
        Place(oswin);
        oswin.ShowNow();
        oswin.still->SetCenter(oswin.shownPos.x + off, oswin.shownPos.y);
        oswin.Leave();
        EXPECT_EQ(oswin.IsLeaving(), leaves) << off;
    }
}

TEST_F(CharacterTest, CanBePlacedWhileItMoves) {
    WritePerson("ilka.png", 0);
    Character ilka("ilka.png", 1);
    Place(ilka);
    ilka.Appear();
    Run(ilka, 0.1f);
    ilka.HideNow();
    EXPECT_EQ(ilka.still->center, ilka.hiddenPos);
    EXPECT_FALSE(ilka.IsAppearing());
    ilka.ShowNow();
    ilka.Leave();
    Run(ilka, 0.1f);
    ilka.ShowNow();
    Run(ilka, 2);
    EXPECT_TRUE(ilka.IsAtShownPosition());
    EXPECT_EQ(ilka.still->color, Color::White);
    ilka.FadeOut(0.5f);
    EXPECT_FALSE(ilka.IsLeaving());
    Run(ilka, 0.5f);
    EXPECT_EQ(ilka.still->color.alpha, 0);
}

TEST_F(CharacterTest, MovesWhileItTalks) {
    WritePerson("still.png", 0xFF6B3F4B);
    WritePerson("open.png", 0xFFFF0000);
    WritePerson("shut.png", 0xFF00FF00);
    WritePerson("end.png", 0xFF0000FF);
    const std::string frames = R"(<frame path="open.png"/><frame path="shut.png"/>)";
    const std::string play =
        R"(<ComplexEffect><Effect name="animation" start="0" end="0.4" fps="10"/></ComplexEffect>)";
    folder.Write("tobbe.xml", R"(<Still path="still.png"/><Animations><Group>
        <Anim context="talk">)" + frames +
                                  play + R"(</Anim><Anim context="" offset="0, 0"><frame path="end.png"/>)" + play +
                                  "</Anim></Group><Group/></Animations>");
    SeedCRand(3);
    AnimatedCharacter tobbe("tobbe.xml", 1);
    Place(tobbe);
    Stage stage(400, 200);
    auto mouth = [&] {
        stage.Clear();
        tobbe.Draw(stage.graphics);
        return stage.Shows(200, 82, 0xFF0000)   ? 'o'
               : stage.Shows(200, 82, 0x00FF00) ? 's'
               : stage.Shows(200, 82, 0x0000FF) ? 'e'
                                                : '-';
    };
    tobbe.SetTalkTime(1);
    tobbe.active = true;
    tobbe.Appear();
    Run(tobbe, 0.98f);
    EXPECT_EQ(mouth(), '-');  // still on its way
    Run(tobbe, 0.02f);
    std::string seen;
    for (int i = 0; i < 40; ++i, Run(tobbe, 0.05f)) seen += mouth();
    EXPECT_NE(seen.find("oos"), std::string::npos) << seen;
    EXPECT_EQ(seen.substr(30), "eeeeeeeeee");
    EXPECT_EQ(seen.find('-'), std::string::npos) << seen;
    tobbe.SetTalkTime(1);  // the next line
    EXPECT_EQ(mouth(), 'o');
    tobbe.active = false;
    EXPECT_EQ(mouth(), '-');
}

TEST_F(CharacterTest, WithoutItsFilesItIsOnlyInvisible) {
    Stage stage(10, 10);
    folder.Write("empty.xml", "<Animations><Group/></Animations>");
    for (const char* file : {"missing.xml", "empty.xml"}) {
        AnimatedCharacter nobody(file, 1);
        nobody.active = true;
        nobody.Appear();
        Run(nobody, 2);
        nobody.Draw(stage.graphics);
        EXPECT_EQ(nobody.GetPivot(), FloatPoint{});
        EXPECT_TRUE(nobody.IsIdle());
    }
}

TEST_F(CharacterTest, ASpeakerWhoHasGoneStaysAway) {
    WritePicture("still.png", 20, 20, 0xFF0000FF);
    WritePicture("talk.png", 20, 20, 0xFFFF0000);
    folder.Write("tobbe.xml", R"(<Still path="still.png"/>
        <Animations><Group><Anim context="talk"><frame path="talk.png"/></Anim></Group></Animations>)");
    const std::function<void(Character&)> exits[] = {[](Character& one) { one.Leave(); },
                                                     [](Character& one) { one.FadeOut(0.5f); },
                                                     [](Character& one) { one.HideNow(); }};
    for (const auto& exit : exits) {
        AnimatedCharacter tobbe("tobbe.xml", 1);
        tobbe.hiddenPos = {20, 20};
        tobbe.shownPos = {60, 20};
        tobbe.active = true;
        tobbe.Appear();
        Run(tobbe, 2);
        exit(tobbe);
        Run(tobbe, 2);
        Stage stage(80, 40);
        tobbe.Draw(stage.graphics);
        EXPECT_EQ(stage.At(20, 20) | stage.At(60, 20), 0u) << &exit - exits;
    }
}

TEST_F(CharacterTest, ASpeakerWithoutAnAnimationShowsTheStillPicture) {
    WritePicture("still.png", 20, 20, 0xFF0000FF);
    for (const std::string groups :
         {"", "<Animations><Group><Anim><frame path='still.png'/></Anim></Group></Animations>"}) {
        folder.Write("tobbe.xml", "<Still path='still.png'/>" + groups);
        AnimatedCharacter tobbe("tobbe.xml", 1);
        tobbe.shownPos = {20, 20};
        tobbe.Appear();
        Run(tobbe, 2);
        tobbe.active = true;
        Stage stage(40, 40);
        tobbe.Draw(stage.graphics);
        EXPECT_TRUE(stage.Shows(20, 20, 0x0000FF)) << groups;
    }
}
