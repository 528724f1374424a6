#include "game/frame/sphere/MagicWandCounter.h"
#include "game/graphic/Numbers.h"
#include "tests/frame/DummyBoards.h"

class Sphere : public WithDummy, public CountProvider {
protected:
    Sphere() {
        sphere.queue.provider = this;
        sphere.queue.middleText = "of";
        sphere.queue.StartWait();
    }
    std::string GetLeftCountText() const override { return left; }
    std::string GetTotalCountText() const override { return "14"; }
    std::string ShownAfter(float seconds) {
        player->Wait(seconds);
        return sphere.queue.GetShownCount();
    }

    std::string left = "12";
    MagicWandCounter& sphere = *Show<DummyMinigame>().wandCounter;
};

TEST_F(Sphere, ANewCountHalvesTheTimeOfTheOldOne) {  // which is 3 seconds
    player->Click({958, 646});
    player->Move(cSolution);
    EXPECT_EQ(ShownAfter(0.5f), "12");
    player->KeepFrame("sphere_counts");
    for (const char* count : {"11", "10", "10"}) {
        left = count;
        sphere.Notify();
    }
    EXPECT_EQ(ShownAfter(0.8f), "12");
    EXPECT_EQ(ShownAfter(0.4f), "10");
    EXPECT_EQ(ShownAfter(2.6f), "10");
    EXPECT_EQ(ShownAfter(0.4f), "");
}

TEST_F(Sphere, TheLastCountStillFadesOnceTheLevelIsWon) {
    sphere.Notify();
    left = "11";
    sphere.Notify();
    player->Click(cSolution);
    ASSERT_TRUE(player->WaitUntil([&] { return deeds.wins > 0; }));
    EXPECT_EQ(sphere.queue.GetShownCount(), "12");
    sphere.Notify();
    ASSERT_TRUE(player->WaitUntil([&] { return deeds.handBacks > 0 || sphere.queue.GetShownCount().empty(); }));
    EXPECT_EQ(deeds.handBacks, 0);  // else the sphere has gone with its board
}

TEST_F(Sphere, CountsByItselfUnlessAHintRuns) {
    const auto speaks = [&] { return player->WaitUntil([&] { return !sphere.queue.GetShownCount().empty(); }, 17); };
    sphere.SetHintActive(true);
    sphere.SetGlow(1.2f);
    EXPECT_FALSE(speaks());
    player->KeepFrame("sphere_glows");
    EXPECT_EQ(sphere.GetLayers()[1].alpha, 255);
    sphere.SetHintActive(false);
    EXPECT_EQ(sphere.GetLayers()[1].alpha, 5);
    EXPECT_TRUE(speaks());
}

TEST_F(Sphere, AShowLastsAsLongAsItsPicturesNeed) {
    const struct {
        int pictures, repeats;
        float seconds;
    } shows[] = {{0, 1, 0}, {1, 1, 2}, {1, 2, 4}, {3, 1, 5}, {2, 2, 6.5f}};
    for (const auto& [pictures, repeats, seconds] : shows) {
        sphere.StartSphereShow(0.5f, 1, repeats);
        for (int i = 0; i < pictures; ++i) sphere.AddSphereImage(LoadAppImageDefault("interface/k7ispy/book_normal"));
        EXPECT_FALSE(player->WaitUntil([&] { return !sphere.HasSphereShow(); }, seconds - 0.1f)) << seconds;
        EXPECT_TRUE(player->WaitUntil([&] { return !sphere.HasSphereShow(); }, 0.4f)) << seconds;
    }
}

TEST(SphereShow, PicturesShrinkIntoTheFrame) {
    const Rect frame(10, 20, 150, 150);
    EXPECT_EQ(FitRectInto(300, 100, frame), Rect(10, 70, 150, 50));
    EXPECT_EQ(FitRectInto(100, 300, frame), Rect(60, 20, 50, 150));
    EXPECT_EQ(FitRectInto(50, 30, frame), Rect(60, 80, 50, 30));
}
