#include "audio/effects/DSoundSoundSystem.h"

#include <atomic>
#include <thread>

#include <gmock/gmock.h>

#include "audio/effects/DSoundManager.h"
#include "audio/music/MusicController.h"
#include "tests/audio/SoundTest.h"

class DSoundSoundSystemTest : public SoundTest {
protected:
    struct Music : MusicController {
        void DuckMusic(float fraction, float seconds) override { ducks.emplace_back(fraction, seconds); }
        std::vector<std::pair<float, float>> ducks;
    };

    DSoundSoundSystemTest() {
        folder.Write("sounds/tone.wav", Tone(10000, 44100));
        folder.Write("sounds/low.wav", Tone(2000, 44100));
    }

    int Level() {
        Render(1000);  // volumes arrive at the end of a block
        return Listen().left;
    }

    Music music;
    Lumo::DSoundManager manager{Window()};
    DSoundSoundSystem system{&manager, &music};
};

TEST_F(DSoundSoundSystemTest, StopEndsOnlyTheNewestPlay) {
    EXPECT_TRUE(system.LoadSound("sounds/tone.ogg", "tone"));
    system.Play("tone");
    system.SetVolume("tone", 0.1f);
    system.Play("tone");
    EXPECT_TRUE(system.IsSoundPlaying("tone"));
    system.Stop("tone");
    EXPECT_FALSE(system.IsSoundPlaying("tone"));
    EXPECT_EQ(Level(), 1442);
    system.StopAll();
    EXPECT_EQ(Level(), 0);
    for (int i = 0; i < 100; ++i) {  // stopped sounds hold no channel, not even loops
        system.SetLooping("tone", true);
        system.Play("tone");
        ASSERT_TRUE(system.IsSoundPlaying("tone"));
        system.Stop("tone");
    }
}

TEST_F(DSoundSoundSystemTest, ParameterFileNamesVolumeAndDucking) {
    folder.Write("sounds/tone.ogg.xml", "<params v=\"50\" m=\"70\" t=\"2\"/>");
    folder.Write("sounds/low.ogg.xml", "<params m=\"1\"/>");
    system.LoadSound("sounds/tone.ogg", "tone");
    system.LoadSound("sounds/low.ogg", "low");
    system.Play("tone");
    EXPECT_EQ(Level(), 4983);
    EXPECT_THAT(music.ducks, testing::ElementsAre(std::pair(0.7f, 2.0f)));
    system.StopAll();
    system.Play("low");
    EXPECT_EQ(Level(), 0);
    EXPECT_THAT(music.ducks, testing::ElementsAre(std::pair(0.7f, 2.0f), std::pair(0.01f, 0.0f)));
    folder.Write("sounds/tone.ogg.xml", "<params v=\"60\"/>");
    system.LoadSound("sounds/tone.ogg", "plain");
    system.Play("plain");
    EXPECT_EQ(music.ducks.size(), 2) << "the other's duck goes on";
}

TEST_F(DSoundSoundSystemTest, MusicMakesNoRoomForWhatNobodyHears) {
    folder.Write("sounds/tone.ogg.xml", "<params v=\"100\" m=\"70\" t=\"2\"/>");
    system.LoadSound("sounds/tone.ogg", "tone");
    for (const auto& [volume, isHeard] : {std::pair(0.0, false), {0.04, false}, {0.05, true}}) {
        music.ducks.clear();
        manager.SetMasterVolume(volume);
        system.Play("tone");
        EXPECT_EQ(Level() > 0, isHeard) << volume;
        EXPECT_EQ(music.ducks.size(), isHeard) << volume;
    }
}

TEST_F(DSoundSoundSystemTest, NoParameterMakesASoundLouderThanItsFile) {
    for (const auto& [number, level] : {std::pair("0", 0), {"-1", 0}, {"2000000000", 10000}}) {
        const std::string value = std::string("=\"") + number + "\"";
        folder.Write("sounds/tone.ogg.xml", "<params v" + value + " m" + value + " t" + value + "/>");
        system.LoadSound("sounds/tone.ogg", number);
        system.Play(number);
        EXPECT_EQ(Level(), level) << number;
        system.StopAll();
    }
}

TEST_F(DSoundSoundSystemTest, AFailedSoundStaysSilentForGood) {
    EXPECT_FALSE(system.LoadSound("sounds/missing.ogg", "missing"));
    EXPECT_TRUE(system.LoadSound("sounds/tone.ogg", "tone"));
    EXPECT_FALSE(system.LoadSound("sounds/missing.ogg", "missing"));
    EXPECT_TRUE(system.IsLoaded("missing"));
    system.Play("missing");
    system.Play("never named");
    system.Play("");
    EXPECT_EQ(Level(), 0);
    EXPECT_FALSE(system.LoadSound("x", "short"));
}

TEST_F(DSoundSoundSystemTest, FadesEndWithTheFirstStepPastTheirTarget) {
    system.LoadSound("sounds/tone.ogg", "tone");
    system.SetLooping("tone", true);
    system.Play("tone");
    const auto updates = [&](int count) {
        for (; count > 0; --count) system.Update(0.01f);
        return system.GetVolume("tone");
    };
    FadeInSound(system, "tone", 0.1f);
    EXPECT_EQ(system.GetVolume("tone"), 0);
    EXPECT_NEAR(updates(5), 0.5, 1e-5);
    EXPECT_NEAR(Level(), 4983, 20);
    EXPECT_NEAR(updates(20), 1.1, 1e-5);
    system.SetVolume("tone", 1);
    EXPECT_EQ(updates(5), 1);  // the old fade is over
    system.FadeOut("tone", 0.1f);
    EXPECT_NEAR(updates(20), -0.1, 1e-5);
    EXPECT_EQ(Level(), 0);
    EXPECT_TRUE(system.IsSoundPlaying("tone"));
    system.SetVolume("tone", 1);
    FadeInSound(system, "tone", 0);
    EXPECT_EQ(updates(1), 1);
    FadeOutSound(system, "tone", 0);
    EXPECT_EQ(updates(1), 0);
}

TEST_F(DSoundSoundSystemTest, LoadingAgainResetsASound) {
    system.LoadSound("sounds/tone.ogg", "tone");
    system.SetLooping("tone", true);
    system.SetVolume("tone", 0.3f);
    system.Play("tone");
    // A board that another thread builds leaves the running one's sounds alone.
    std::thread([&] { EXPECT_TRUE(system.LoadSound("sounds/tone.ogg", "tone")); }).join();
    EXPECT_TRUE(system.IsSoundPlaying("tone"));
    EXPECT_FLOAT_EQ(system.GetVolume("tone"), 0.3f);
    folder.Write("sounds/tone.wav", "");
    EXPECT_TRUE(system.LoadSound("sounds/tone.ogg", "tone"));
    EXPECT_FALSE(system.IsSoundPlaying("tone"));
    EXPECT_EQ(system.GetVolume("tone"), 1);
}

TEST_F(DSoundSoundSystemTest, PanIsInDecibels) {
    system.LoadSound("sounds/tone.ogg", "tone");
    system.SetPan("tone", -6.05f);
    system.Play("tone");
    const Peaks heard = Listen();
    EXPECT_EQ(heard.left, 10000);
    EXPECT_NEAR(heard.right, 4983, 2);
}

using DSoundSoundSystemThreadTest = DSoundSoundSystemTest;

TEST_F(DSoundSoundSystemThreadTest, ALoopOfTheNextBoardStaysOneWhileThePresentOnePlaysIt) {
    system.LoadSound("sounds/tone.ogg", "tone");
    system.Play("tone");
    std::thread([&] {
        system.LoadSound("sounds/tone.ogg", "tone");
        system.SetLooping("tone", true);
    }).join();
    system.Stop("tone");
    system.Play("tone");
    Render(5 * 44100);
    EXPECT_TRUE(system.IsSoundPlaying("tone"));
}

TEST_F(DSoundSoundSystemThreadTest, AFadedSoundIsResetOnceItHasStopped) {
    const auto loadElsewhere = [&] { std::thread([&] { system.LoadSound("sounds/tone.ogg", "tone"); }).join(); };
    system.LoadSound("sounds/tone.ogg", "tone");
    for (const bool whilePlaying : {false, true}) {
        system.Play("tone");
        FadeOutSound(system, "tone", 0.2f);
        for (int i = 0; i < 30; ++i) system.Update(0.01f);
        if (whilePlaying) loadElsewhere();
        EXPECT_EQ(Level(), 0);
        system.Stop("tone");
        if (!whilePlaying) loadElsewhere();
        system.Play("tone");
        EXPECT_EQ(Level(), 10000) << whilePlaying;
        system.Stop("tone");
    }
}

TEST_F(DSoundSoundSystemThreadTest, LoadsWhileTheGamePlays) {
    system.LoadSound("sounds/tone.ogg", "tone");
    std::atomic<bool> loaded{false};
    std::thread loader([&] {
        for (int i = 0; i < 200; ++i)
            system.LoadSound(i % 3 ? "sounds/low.ogg" : "sounds/missing.ogg", "sound" + std::to_string(i));
        loaded = true;
    });
    for (int i = 0; !loaded; ++i) {
        system.Play(i % 2 ? "tone" : "sound" + std::to_string(i % 200));
        system.IsSoundPlaying("tone");
        system.Update(0.01f);
        manager.ReleaseLoopingChannels();
        Render(100);
    }
    loader.join();
    system.StopAll();
    system.Play("sound199");
    EXPECT_EQ(Level(), 2000);
    EXPECT_EQ(manager.GetLoadedSoundCount(), 1 + 133);
}

TEST(AbstractSoundSystem, UnusedNamesAreUnloaded) {
    struct System : AbstractSoundSystem {
        void Unload(Name name) override { unloaded.push_back(name); }
        std::vector<std::string> unloaded;
    } system;
    system.AddRef("used");
    system.AddRef("used");
    system.Release("used");
    system.AddRef("left");
    system.Release("left");
    system.Release("never added");
    system.UnloadAllUnused();
    EXPECT_THAT(system.unloaded, testing::ElementsAre("left", "never added"));
}
