#include <gmock/gmock.h>

#include "audio/effects/DSoundManager.h"
#include "audio/music/FModMusicInterface.h"
#include "platform/system/Modules.h"
#include "tests/audio/SoundTest.h"

class FModTest : public SoundTest {
protected:
    // A steady level. A file's kind is told by its content, not its name.
    void WriteSample(const std::string& name, int level, int frames, int rate = cRate) {
        std::string samples;
        for (int i = 0; i < frames; ++i) samples += Number(uint32_t(level), 2);
        folder.Write(name + ".ogg", Wave(FormatChunk({1, rate, 16}) + Chunk("data", samples)));
    }

    Lumo::DSoundManager effects{Window(), true};
    Lumo::FModMusicInterface music;
};

TEST_F(FModTest, PlaysTheIntroOnceAndThenTheLoop) {
    WriteSample("intro", 9000, 1000);
    WriteSample("loop", 3000, 500);
    WriteSample("slow", 3000, 500, 22050);
    EXPECT_FALSE(music.LoadMusicWithIntro(1, "intro", "slow", true));
    EXPECT_FALSE(music.LoadMusicWithIntro(1, "intro", "missing", true));
    ASSERT_TRUE(music.LoadMusicWithIntro(1, "intro", "loop", true));
    music.PlayMusic(1);
    Render(1);  // it rises from silence
    EXPECT_EQ(Listen(999).left, 9000);
    const auto rest = Render(10000);
    EXPECT_EQ(std::count(rest.begin(), rest.end(), 3000), 20000);

    music.PauseMusic(1);
    Render(1000);  // it fades
    EXPECT_EQ(Listen().left, 0);
    music.ResumeMusic(1);
    music.SetVolume(0.5);
    Listen();
    EXPECT_NEAR(Listen().left, 1500, 1);
    music.StopAllMusic();
    music.ResumeMusic(1);
    EXPECT_EQ(Listen().left, 0);
}

TEST_F(FModTest, KeepsDecodedSamplesByTheirWholeName) {
    WriteSample("day/theme", 1000, 500);
    WriteSample("night/theme", 2000, 500);
    ASSERT_TRUE(music.LoadSample(1, "day/theme", false) && music.LoadSample(2, "night/theme", false));
    std::filesystem::remove("night/theme.ogg");
    ASSERT_TRUE(music.LoadSample(3, "night/theme", false) && music.LoadSample(64, "day/theme", false));
    for (const auto& [id, level] : {std::pair{1, 1000}, {2, 2000}, {3, 2000}, {64, 0}}) {
        music.PlayMusic(id);
        Render(1);
        EXPECT_EQ(Listen().left, level);
        EXPECT_EQ(Listen().left, 0);
    }
}

TEST_F(FModTest, FadesATrackerPieceInAndOut) {
    folder.Write("tune.mod", TrackerPiece());
    WriteSample("theme", 1000, 500);
    EXPECT_FALSE(music.LoadMusic(1, "theme.ogg"));
    ASSERT_TRUE(music.LoadMusic(1, "tune.mod"));
    const auto levelAfter = [&](int updates) {
        while (updates-- > 0) music.Update();
        Listen();
        return Listen().left;
    };
    music.FadeIn(1, -1, 0.125);
    EXPECT_EQ(levelAfter(0), 0);
    const int half = levelAfter(4);
    EXPECT_GT(half, 500);
    EXPECT_NEAR(levelAfter(10), 2 * half, half / 10);
    EXPECT_TRUE(music.IsPlaying(1));
    music.FadeOutAll(true, 0.125);
    EXPECT_EQ(levelAfter(9), 0);
    EXPECT_FALSE(music.IsPlaying(1));
}

TEST_F(FModTest, ReadsMp3EffectsOnlyWhenItIsOn) {
    folder.Write("hush.mp3", SilentMp3());
    folder.Write("noise.mp3", "this is no sound");
    Lumo::DSoundManager plain(Window());
    EXPECT_FALSE(plain.LoadSound(0, "hush"));
    EXPECT_FALSE(effects.LoadSound(0, "noise"));
    EXPECT_TRUE(effects.LoadSound(0, "hush"));
    EXPECT_GT(folder.Read("cached/hush.wav").size(), 9u * 1152 * 2);
    EXPECT_TRUE(plain.LoadSound(0, "hush"));
}

TEST(FModLibraryTest, EndsTheProgramWhenSomethingIsMissing) {
    {
        const platform::ReplacedSymbol missing("fmod.dll", "_FSOUND_Stream_Play@8", nullptr);
        EXPECT_EXIT(Lumo::FModMusicInterface(), testing::ExitedWithCode(0),
                    "\"_FSOUND_Stream_Play@8\" function not found in fmod.dll");
    }
    const platform::ReplacedSymbol missing("fmod.dll");
    EXPECT_EXIT(Lumo::FModMusicInterface(), testing::ExitedWithCode(0), "Can't find fmod.dll.");
}
