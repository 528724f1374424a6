#include <gmock/gmock.h>

#include "audio/music/BassMusicInterface.h"
#include "audio/music/MusicChannels.h"
#include "platform/sound/MusicLibrary.h"
#include "platform/system/Modules.h"
#include "tests/audio/SoundTest.h"

using Lumo::BassMusicInterface;
using platform::ReplacedSymbol;

class MusicTest : public SoundTest {
protected:
    // A steady level on each side.
    void WriteTrack(const std::string& name, int left, int right, int frames = 10 * cRate) {
        std::string samples;
        for (int i = 0; i < frames; ++i) samples += Number(uint32_t(left), 2) + Number(uint32_t(right), 2);
        folder.Write(name, Wave(FormatChunk({2, cRate, 16}) + Chunk("data", samples)));
    }

    template <class Function> static void* Address(Function* function) { return reinterpret_cast<void*>(function); }
};

TEST_F(MusicTest, PlaysLoopsAndKeepsItsPlace) {
    BassMusicInterface music(Window());
    std::string rising;
    for (int i = 0; i < 1000; ++i) rising += Number(uint32_t(10 * i), 2);
    folder.Write("Rising.WAV", Wave(FormatChunk({1, cRate, 16}) + Chunk("data", rising)));
    ASSERT_TRUE(music.LoadMusic(1, "Rising.WAV"));
    EXPECT_FALSE(music.IsPlaying(1));

    music.PlayMusic(1);
    EXPECT_EQ(Render(1)[0], 0);  // it rises from silence
    EXPECT_EQ(Listen(299).left, 2990);
    music.StopMusic(1);
    EXPECT_EQ(Listen(300).left, 0);
    EXPECT_FALSE(music.IsPlaying(1));
    music.SetSongVolume(1, 1);
    music.ResumeMusic(1);
    EXPECT_EQ(Render(2)[0], 3000);
    EXPECT_EQ(Listen(900).left, 9990);  // and on past the end
    EXPECT_TRUE(music.IsPlaying(1));

    music.PlayMusic(1, 2 * 500, true);
    EXPECT_EQ(Render(1)[0], 0);
    EXPECT_EQ(Render(1)[0], 5010);
    Listen(600);
    EXPECT_FALSE(music.IsPlaying(1));
    music.ResumeMusic(1);  // after its end it starts over
    EXPECT_LE(Listen(10).left, 100);
}

TEST_F(MusicTest, OpensEveryKindOfMusic) {
    folder.Write("silence.mp3", SilentMp3());
    folder.Write("tune.mod", TrackerPiece());

    WriteTrack("tone.wave", 5000, 5000, cRate);
    ASSERT_EQ(std::system("oggenc -Q -q 8 -o tone.ogg tone.wave"), 0);
    folder.Write("broken.ogg", folder.Read("tone.ogg").substr(0, 100));
    folder.Write("noise.mp3", "this is no music");
    folder.Write("noise.xm", "nor is this");

    const struct {
        const char* file;
        bool isMusic;
        int atLeast, atMost;
    } cases[] = {{"silence.mp3", true, 0, 0},  {"tune.mod", true, 1000, 32767}, {"tone.ogg", true, 4500, 5800},
                 {"broken.ogg", false, 0, 0},  {"noise.mp3", false, 0, 0},      {"noise.xm", false, 0, 0},
                 {"missing.ogg", false, 0, 0}, {"missing.it", false, 0, 0}};
    for (const auto& expected : cases) {
        BassMusicInterface music(Window());
        EXPECT_EQ(music.LoadMusic(1, expected.file), expected.isMusic) << expected.file;
        music.PlayMusic(1);
        EXPECT_EQ(music.IsPlaying(1), expected.isMusic) << expected.file;
        const int level = Listen(cRate / 2).left;
        EXPECT_GE(level, expected.atLeast) << expected.file;
        EXPECT_LE(level, expected.atMost) << expected.file;
        EXPECT_EQ(music.IsPlaying(1), expected.isMusic) << expected.file;  // still, by looping
    }
}

TEST_F(MusicTest, TrackerMusicRepeatsFromItsOwnPlaceWithoutAGap) {
    // Two patterns of 7.68 s. An empty one plays first, and the piece repeats from the second.
    constexpr size_t restartOrder = 951, firstOrder = 952, secondPattern = 1084 + 1024;
    std::string piece = TrackerPiece();
    piece[restartOrder] = piece[firstOrder] = 1;
    folder.Write("tune.mod", piece.insert(secondPattern, 1024, '\0'));
    for (const bool fadesIn : {false, true}) {
        BassMusicInterface music(Window());
        ASSERT_TRUE(music.LoadMusic(1, "tune.mod"));
        fadesIn ? music.FadeIn(1) : music.PlayMusic(1);
        music.SetSongVolume(1, 1);
        EXPECT_EQ(Listen(7 * cRate).left, 0);
        const int level = Listen(8 * cRate).left;
        ASSERT_GT(level, 1000);
        for (int step = 0; step < 100; ++step) ASSERT_GT(Listen(cRate / 100).left, level / 2) << step << " " << fadesIn;
    }
}

TEST_F(MusicTest, AFileThatDoesNotLoadIsToldOnce) {
    BassMusicInterface music(Window());
    testing::internal::CaptureStderr();
    for (const char* file : {"unwritten.ogg", "", "unwritten.ogg"}) music.LoadMusic(1, file);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "unwritten.ogg: the music cannot be loaded\n");
}

TEST_F(MusicTest, AbsurdRatesAreRefused) {
    BassMusicInterface music(Window());
    for (const auto& [rate, isSane] : {std::pair(5, false), {8000, true}, {192000, true}, {2000000, false}}) {
        folder.Write("track.wav", Wave(FormatChunk({1, rate, 16}) + Chunk("data", std::string(200, '\1'))));
        EXPECT_EQ(music.LoadMusic(rate, "track.wav"), isSane) << rate;
    }
}

TEST_F(MusicTest, FadesByStepsToTheCapOrToSilence) {
    BassMusicInterface music(Window());
    WriteTrack("track.wav", 10000, 10000);
    music.LoadMusic(1, "track.wav");
    const auto updates = [&](int count) {
        for (; count > 0; --count) music.Update();
        Listen();
        return Listen().left;
    };
    music.SetSongVolume(1, 0.5);
    music.FadeIn(1, -1, 0.01, false);
    EXPECT_EQ(updates(10), 6000);
    EXPECT_EQ(updates(45), 10000);

    music.FadeOut(1, true, 0.25);
    EXPECT_EQ(updates(3), 2500);
    updates(1);
    EXPECT_TRUE(music.IsPlaying(1));
    updates(1);
    EXPECT_FALSE(music.IsPlaying(1));

    music.SetSongMaxVolume(1, 0.3);
    music.PlayMusic(1);
    EXPECT_EQ(updates(1), 3000);
    music.SetSongMaxVolume(1, 0.2);
    EXPECT_EQ(updates(1), 2000);
    music.SetVolume(0.5);
    EXPECT_EQ(updates(1), 1000);
}

TEST_F(MusicTest, PausedMusicResumesAndStoppedMusicDoesNot) {
    BassMusicInterface music(Window());
    WriteTrack("track.wav", 100, 100);
    for (const int id : {1, 2}) ASSERT_TRUE(music.LoadMusic(id, "track.wav"));
    music.PlayMusic(1);
    music.PlayMusic(2);
    music.StopMusic(2);
    music.PauseAllMusic();
    EXPECT_FALSE(music.IsPlaying(1));
    music.ResumeAllMusic();
    EXPECT_TRUE(music.IsPlaying(1));
    EXPECT_FALSE(music.IsPlaying(2));
    music.UnloadMusic(1);
    EXPECT_EQ(Listen().left, 0);
}

namespace {
std::vector<uint32_t> freedStreams;
std::vector<int> globalVolumes;
}

TEST_F(MusicTest, AnIdInUseKeepsItsMusicAndTheNewOneIsFreed) {
    freedStreams.clear();
    const ReplacedSymbol create("bass.dll", "BASS_StreamCreateFile",
                                Address(+[](int, const char*, uint32_t, uint32_t, uint32_t) {
                                    static uint32_t handle = 40;
                                    return ++handle;
                                }));
    const ReplacedSymbol free("bass.dll", "BASS_StreamFree", Address(+[](uint32_t handle) {
                                  freedStreams.push_back(handle);
                                  return 1;
                              }));
    BassMusicInterface music(Window());
    EXPECT_TRUE(music.LoadMusic(1, "first.ogg"));
    EXPECT_TRUE(music.LoadMusic(1, "second.ogg"));
    EXPECT_THAT(freedStreams, testing::ElementsAre(42));
    music.UnloadAllMusic();
    EXPECT_THAT(freedStreams, testing::ElementsAre(42, 41));
}

TEST_F(MusicTest, OlderLibraryIsCalledInItsOwnForm) {
    globalVolumes.clear();
    const ReplacedSymbol config("bass.dll", "BASS_SetConfig", nullptr);
    const ReplacedSymbol volumes("bass.dll", "BASS_SetGlobalVolumes", Address(+[](int music, int samples, int streams) {
                                     globalVolumes = {music, samples, streams};
                                     return 1;
                                 }));
    BassMusicInterface music(Window());
    music.SetVolume(0.5);
    EXPECT_THAT(globalVolumes, testing::ElementsAre(20, 20, 20));
}

using MusicDeathTest = MusicTest;

TEST_F(MusicDeathTest, ProgramEndsWithoutItsLibrary) {
    const auto start = [this] { BassMusicInterface music(Window()); };
    {
        const ReplacedSymbol missing("bass.dll");
        EXPECT_EXIT(start(), testing::ExitedWithCode(0), "Can't find bass.dll.");
    }
    {
        const ReplacedSymbol missing("bass.dll", "BASS_SampleStop", nullptr);
        EXPECT_EXIT(start(), testing::ExitedWithCode(0), "BASS_SampleStop function not found in bass.dll");
    }
    const ReplacedSymbol missing("bass.dll", "BASS_SetVolume", nullptr);
    EXPECT_EXIT(start(), testing::ExitedWithCode(0),
                "Neither BASS_SetGlobalVolumes or BASS_SetVolume found in bass.dll");
}

// The game's music: tracks on the left and the right side, so that both can be heard apart.
class MusicChannelsTest : public MusicTest {
protected:
    MusicChannelsTest() {
        WriteTrack("left.wav", 10000, 0);
        WriteTrack("right.wav", 0, 10000);
    }

    Peaks After(int updates) {
        for (int i = 0; i < updates; ++i) {
            Render(cRate / 100);
            music.Update();
            channels.GetSoundSystem().Update(0.01f);
        }
        Render(1);  // volumes arrive at the end of a block
        return Listen(10);
    }

    void Change(const std::string& track) {
        channels.FadeOutMusic(track);
        channels.PlayMusic(track);
    }

    BassMusicInterface music{Window()};
    MusicChannels channels{&music};
};

#define EXPECT_LEVELS(heard, wantedLeft, wantedRight) \
    do {                                              \
        const Peaks levels = heard;                   \
        EXPECT_NEAR(levels.left, wantedLeft, 150);    \
        EXPECT_NEAR(levels.right, wantedRight, 150);  \
    } while (false)

TEST_F(MusicChannelsTest, TracksFadeIntoEachOther) {
    Change("left.wav");
    EXPECT_LEVELS(After(1), 5000, 0);
    EXPECT_LEVELS(After(260), 10000, 0);
    Change("left.wav");  // the same music continues
    EXPECT_LEVELS(After(1), 10000, 0);
    Change("right.wav");
    EXPECT_LEVELS(After(50), 5000, 6000);
    EXPECT_LEVELS(After(60), 0, 7200);
    EXPECT_FALSE(channels.GetSoundSystem().IsMusicPlaying("bg_music2"));
    EXPECT_TRUE(channels.GetSoundSystem().IsMusicPlaying("bg_music1"));
}

TEST_F(MusicChannelsTest, StoriesNestAndGiveTheMusicBack) {
    channels.StartStory();  // without a story track nothing gives way
    Change("left.wav");
    EXPECT_LEVELS(After(260), 10000, 0);
    EXPECT_FALSE(channels.LoadStoryMusic("missing.wav"));
    channels.StartStory();
    EXPECT_LEVELS(After(100), 10000, 0);

    ASSERT_TRUE(channels.LoadStoryMusic("right.wav"));
    channels.StartStory();
    channels.StartStory();
    EXPECT_LEVELS(After(200), 0, 10000);
    channels.StopStory();
    EXPECT_LEVELS(After(200), 0, 10000);
    channels.StopStory();
    EXPECT_LEVELS(After(50), 3000, 7000);
    EXPECT_LEVELS(After(200), 10000, 0);
}

TEST_F(MusicChannelsTest, MusicOfAStoryWaitsForItsEnd) {
    channels.LoadStoryMusic("right.wav");
    channels.StartStory();
    Change("left.wav");
    EXPECT_LEVELS(After(200), 0, 10000);
    channels.StopStory();
    EXPECT_LEVELS(After(200), 10000, 0);
}

TEST_F(MusicChannelsTest, DuckingLastsItsTimeEvenAfterDays) {
    BassSoundSystem& system = channels.GetSoundSystem();
    system.SetMusicVolume(0.8f);
    Change("left.wav");
    After(260);
    for (int hours = 0; hours < 100; ++hours) system.Update(3600);
    system.DuckMusic(0.3f, 2);
    EXPECT_LEVELS(After(190), 5600, 0);
    EXPECT_LEVELS(After(90), 6800, 0);
    EXPECT_LEVELS(After(85), 8000, 0);
    system.DuckMusic(1.5f, 2);
    EXPECT_LEVELS(After(1), 0, 0);
    system.EndDucking();
    EXPECT_LEVELS(After(80), 4000, 0);
    EXPECT_LEVELS(After(85), 8000, 0);
}

// The music of a film, whose level shows how far it has played.
class FilmMusicTest : public MusicChannelsTest {
protected:
    void Begin(int rate) {
        std::string rising;
        for (int i = 0; i < 32000; ++i) rising += Number(uint32_t(i), 2);
        folder.Write("rising.wav", Wave(FormatChunk({1, rate, 16}) + Chunk("data", rising)));
        Change("rising.wav");
        channels.GetSoundSystem().SetVolume("bg_music2", 1);
    }
};

TEST_F(FilmMusicTest, StandsStillWhileItIsHeld) {
    Begin(cRate);
    channels.Hold(true);
    EXPECT_EQ(Listen(5000).left, 0);
    channels.Hold(false);
    EXPECT_NEAR(Render(10000)[2 * 9999], 9999, 1);
    channels.Hold(true);
    const auto fading = Render(1100);
    EXPECT_NEAR(fading[2 * 500], 5250, 10);
    EXPECT_EQ(fading[2 * 1000], 0);
    channels.Hold(false);
    EXPECT_NEAR(Render(1000)[2 * 500], 5250, 10);
    EXPECT_NEAR(Render(1)[0], 11000, 1);  // nothing of it is lost
}

TEST_F(FilmMusicTest, JumpsWithoutATickAndStaysHeld) {
    Begin(cRate / 2);
    int last = 0;
    const auto hear = [&](int frames) {
        const auto heard = Render(frames);
        for (int i = 0; i < frames; last = heard[2 * i++]) ASSERT_NEAR(heard[2 * i], last, 40) << i;
    };
    hear(16370);  // it has nearly played out what it has read
    EXPECT_NEAR(last, 8185, 20);
    channels.MoveTo(0.4f);
    channels.MoveTo(1);  // at once again
    hear(2000);
    EXPECT_NEAR(last, 23050, 20);
    channels.MoveTo(100);  // there is no such place
    hear(2000);
    EXPECT_NEAR(last, 24050, 20);

    channels.Hold(true);
    hear(2000);
    channels.MoveTo(0.5f);
    hear(2000);
    EXPECT_EQ(last, 0);
    channels.Hold(false);
    hear(2000);
    EXPECT_NEAR(last, 12025, 20);
}
