#include "audio/AmbientSounds.h"

#include <map>

#include <gmock/gmock.h>

#include "audio/AbstractSoundSystem.h"
#include "audio/effects/DSoundManager.h"
#include "audio/effects/DSoundSoundSystem.h"
#include "framework/app/basics/Helpers.h"
#include "tests/TempFolder.h"
#include "tests/audio/SoundTest.h"

using testing::ElementsAre;
using testing::IsEmpty;

class AmbientSoundsTest : public testing::Test {
protected:
    struct System : AbstractSoundSystem {
        bool LoadSound(const std::string& path, Name) override { return loaded.push_back(path), true; }
        void Play(Name name) override { Note((looping[name] ? "loop " : "play ") + name); }
        void Stop(Name name) override { Note("stop " + name); }
        void SetLooping(Name name, bool flag) override { looping[name] = flag; }
        void SetVolume(Name, float value) override { volumes.push_back(value); }
        void SetPan(Name, float value) override { pans.push_back(value); }
        float GetVolume(Name) override { return 1; }
        void FadeIn(Name name, float step) override { Note(StrFormat("fade %s %.3f", name.c_str(), step)); }
        void Note(const std::string& event) { events.push_back(event); }

        std::vector<std::string> Events() { return std::exchange(events, {}); }

        std::vector<std::string> loaded, events;
        std::vector<float> volumes, pans;
        std::map<std::string, bool> looping;
    };

    std::unique_ptr<AmbientSounds> Load(const std::string& ini) {
        folder.Write("environmental/room.ini", ini);
        return LoadAmbientSet("room", system);
    }

    TempFolder folder;
    System system;
};

TEST_F(AmbientSoundsTest, LoopsStartOnceAndCallsComeBack) {
    auto set = Load("[wind]\nloop=1\nvolume=0.5\nfade=2\n[owl]\nvolume=0.25\npan=-3\ndelay=1\npause=2\n[bare]\n");
    EXPECT_THAT(system.loaded, ElementsAre("ambients/wind.ogg", "ambients/owl.ogg", "ambients/bare.ogg"));
    std::vector<std::string> played;
    for (int second = 0; second < 7; ++second) {
        for (const std::string& event : system.Events()) played.push_back(std::to_string(second) + " " + event);
        for (int i = 0; i < 4; ++i) set->UpdateAll(0.25f);
    }
    EXPECT_THAT(played, ElementsAre("1 fade ambients/wind 0.005", "1 loop ambients/wind", "1 play ambients/bare",
                                    "2 play ambients/owl", "4 play ambients/owl", "6 play ambients/owl"));
    EXPECT_THAT(system.volumes, ElementsAre(0.5f, 0, 0.25f, 0.25f, 0.25f));
    EXPECT_THAT(system.pans, ElementsAre(0, 0, -3, -3, -3));
}

TEST_F(AmbientSoundsTest, ValuesAreChosenAmongAlternatives) {
    auto set = Load("[drip]\nvolume= 0.3/0.6 , 0.9, ,0.1/5/7\npause=0.001\n");
    for (int i = 0; i < 3000; ++i) set->UpdateAll(1);
    int ranged = 0, single = 0, firstOnly = 0;
    for (const float volume : system.volumes) {
        ranged += volume >= 0.3f && volume <= 0.6f;
        single += volume == 0.9f;
        firstOnly += volume == 0.1f;
    }
    EXPECT_EQ(ranged + single + firstOnly, 3000);
    for (const int count : {ranged, single, firstOnly}) EXPECT_NEAR(count, 1000, 150);
}

TEST_F(AmbientSoundsTest, ACallWithoutAPauseIsNotHeardAtEveryStep) {
    auto set = Load("[drip]\npause=0\n");
    for (int i = 0; i < 200; ++i) set->UpdateAll(0.01f);
    EXPECT_EQ(system.Events().size(), 4u);
}

TEST_F(AmbientSoundsTest, PausesNestAndLoopsStartAnew) {
    auto set = Load("[wind]\nloop=1\n");
    set->UpdateAll(1);
    EXPECT_THAT(system.Events(), ElementsAre("loop ambients/wind"));
    set->StopAll();
    set->StopAll();
    EXPECT_THAT(system.Events(), ElementsAre("stop ambients/wind"));
    set->Resume();
    set->UpdateAll(1);
    EXPECT_THAT(system.Events(), IsEmpty());
    set->Resume();
    set->Resume();
    set->UpdateAll(1);
    EXPECT_THAT(system.Events(), ElementsAre("loop ambients/wind"));
    set = nullptr;
    EXPECT_THAT(system.Events(), ElementsAre("stop ambients/wind"));
}

TEST_F(AmbientSoundsTest, MissingSetsAreSilent) {
    EXPECT_EQ(LoadAmbientSet("", system), nullptr);
    auto set = LoadAmbientSet("nowhere", system);
    set->UpdateAll(1);
    set->StopAll();
    EXPECT_THAT(system.Events(), IsEmpty());
}

// With the real sound system, where each instance of the sound adds 1000 to the level.
class HeardAmbientsTest : public SoundTest {
protected:
    HeardAmbientsTest() { folder.Write("ambients/wind.wav", Tone(1000, 2000, 2000)); }

    std::unique_ptr<AmbientSounds> Load(const std::string& settings) {
        folder.Write("environmental/room.ini", "[wind]\nvolume=1\n" + settings);
        return LoadAmbientSet("room", system);
    }
    int LastingLevel() {
        Render(3000);
        return Listen().left;
    }

    Lumo::DSoundManager manager{Window()};
    DSoundSoundSystem system{&manager, nullptr};
};

// Screens change while both exist, and some are built and never shown.
TEST_F(HeardAmbientsTest, ASetStopsOnlyWhatItStarted) {
    auto before = Load("loop=1"), dropped = Load("loop=1"), after = Load("loop=1");
    before->UpdateAll(1);
    dropped = nullptr;
    EXPECT_EQ(LastingLevel(), 1000);
    after->UpdateAll(1);
    EXPECT_EQ(LastingLevel(), 1000);
    before = nullptr;
    EXPECT_EQ(LastingLevel(), 1000);
    after = nullptr;
    EXPECT_EQ(LastingLevel(), 0);
}

TEST_F(HeardAmbientsTest, ACallDoesNotInheritALoop) {
    auto looping = Load("loop=1"), calling = Load("pause=2");
    looping->UpdateAll(1);
    looping = nullptr;
    calling->UpdateAll(1);
    EXPECT_EQ(Listen().left, 1000);
    EXPECT_EQ(LastingLevel(), 0);
}

TEST_F(HeardAmbientsTest, ALongSoundTakesHalfASecondToGoAndStartsAnew) {
    folder.Write("ambients/wind.wav", Tone(1000, 3 * cRate, 3 * cRate));
    auto set = Load("loop=1");
    for (int pauses = 0; pauses < 2; ++pauses) {
        set->UpdateAll(1);
        EXPECT_EQ(Listen().left, 1000);
        set->StopAll();
        int last = 1000;
        for (const int level : Render(cRate / 2)) {
            ASSERT_NEAR(level, last, 1);
            last = level;
        }
        EXPECT_EQ(Listen().left, 0);
        set->Resume();
    }
}

TEST_F(HeardAmbientsTest, AClearedSetFallsSilent) {
    auto set = Load("loop=1");
    set->UpdateAll(1);
    set->Clear();
    EXPECT_EQ(LastingLevel(), 0);
    EXPECT_FALSE(system.IsUsed("ambients/wind"));
}
