#include "audio/effects/DSoundManager.h"

#include <set>

#include <gmock/gmock.h>

#include "platform/system/Modules.h"
#include "platform/system/Time.h"
#include "tests/audio/SoundTest.h"

using Lumo::DSoundManager;
using Lumo::SoundInstance;

class DSoundManagerTest : public SoundTest {
protected:
    DSoundManagerTest() {
        folder.Write("tone.wav", Tone(10000, 4000));
        folder.Write("short.wav", Tone(10000, 100));
        EXPECT_TRUE(manager.LoadSound(0, "tone"));
        EXPECT_TRUE(manager.LoadSound(1, "short"));
    }

    SoundInstance* Start(int id, double volume = 1, bool looping = false) {
        SoundInstance* instance = manager.GetSoundInstance(id);
        if (instance) {
            instance->SetVolume(volume);
            instance->Play(looping, true);
        }
        return instance;
    }

    platform::TestClock clock;
    DSoundManager manager{Window()};
};

TEST_F(DSoundManagerTest, VolumesMultiply) {
    manager.SetBaseVolume(0, 0.5);
    SoundInstance* instance = Start(0, 1, true);
    EXPECT_NEAR(Listen().left, 4983, 5);
    instance->SetBaseVolume(1);
    manager.SetMasterVolume(0.5);
    Listen();
    EXPECT_NEAR(Listen().left, 4983, 5);
    for (const double silent : {0.0, -3.0, double(NAN), 0.01}) {
        instance->SetVolume(silent);
        Listen();
        EXPECT_EQ(Listen().left, 0) << silent;
    }
    instance->SetVolume(1e300);
    Listen(100);
    EXPECT_NEAR(Listen(100).left, 10000, 5);
    EXPECT_FALSE(manager.SetBaseVolume(256, 1));
    EXPECT_FALSE(manager.SetBasePan(-1, 1));
}

TEST_F(DSoundManagerTest, PitchInSemitones) {
    const struct {
        double semitones;
        int frames;  // that the 4000 samples last
    } cases[] = {{12, 2000}, {-12, 8000}, {1000, 1764}, {0, 4000}};
    for (const auto& expected : cases) {
        SoundInstance* instance = manager.GetSoundInstance(0);
        instance->AdjustPitch(expected.semitones);
        instance->Play(false, true);
        Listen(expected.frames - 10);
        EXPECT_TRUE(instance->IsPlaying()) << expected.semitones;
        Listen(20);
        EXPECT_FALSE(instance->IsPlaying()) << expected.semitones;
    }
}

TEST_F(DSoundManagerTest, WithAllChannelsBusyTheQuietestGivesWay) {
    std::vector<SoundInstance*> instances;
    for (int i = 0; i < 32; ++i) instances.push_back(Start(0, i == 5 ? 0.1 : i == 9 || i == 20 ? 0.2 : 1.5, i == 5));
    EXPECT_EQ(manager.GetSoundInstance(0), nullptr);

    struct Handler : Lumo::DSoundInstanceDeletedHandler {
        void InstanceDeleted(Lumo::DSoundInstance* instance) override { deleted.push_back(instance); }
        std::vector<SoundInstance*> deleted;
    } handler;
    manager.SetDeletedHandler(&handler);
    manager.StealQuietestChannel();  // not the loop; of equals the later one
    EXPECT_THAT(handler.deleted, testing::ElementsAre(instances[20]));
    EXPECT_NE(Start(0), nullptr);
    manager.SetDeletedHandler(nullptr);
}

TEST_F(DSoundManagerTest, LoopsAreNeverStolenAndEndWithTheirBoard) {
    for (int i = 0; i < 32; ++i) Start(0, 1, true);
    manager.StealQuietestChannel();
    EXPECT_EQ(manager.GetSoundInstance(0), nullptr);
    manager.ReleaseLoopingChannels();
    EXPECT_EQ(Listen().left, 0);
    EXPECT_NE(manager.GetSoundInstance(0), nullptr);
}

TEST_F(DSoundManagerTest, FinishedSoundsGiveTheirChannelBack) {
    for (int round = 0; round < 100; ++round) {
        ASSERT_NE(Start(1), nullptr);
        Listen(200);
    }
    for (int i = 0; i < 32; ++i) ASSERT_NE(Start(0), nullptr);
    manager.StopAllSounds();
    EXPECT_EQ(Listen().left, 0);
    EXPECT_NE(Start(0), nullptr);
}

TEST_F(DSoundManagerTest, FindsSoundsByNameAndFreeIds) {
    EXPECT_EQ(manager.FindOrLoadSound("short"), 1);
    folder.Write("other.wav", Tone(1, 10));
    EXPECT_EQ(manager.FindOrLoadSound("other"), 255);
    EXPECT_EQ(manager.FindOrLoadSound("missing"), -1);
    EXPECT_EQ(manager.FindOrLoadSound("missing"), -1);
    EXPECT_EQ(manager.LoadNewSound("other"), 2);
    EXPECT_EQ(manager.LoadNewSound("missing"), -1);
    EXPECT_EQ(manager.GetLoadedSoundCount(), 4);
    EXPECT_FALSE(manager.LoadSound(256, "other"));
    SoundInstance* instance = Start(0);
    manager.ReleaseSound(0);  // what is playing continues
    EXPECT_EQ(Listen().left, 10000);
    EXPECT_TRUE(instance->IsPlaying());
    EXPECT_EQ(manager.GetSoundInstance(0), nullptr);
    EXPECT_EQ(manager.GetFreeSoundId(), 0);
}

TEST_F(DSoundManagerTest, MixerVolumeIsTheProgramsOwn) {
    manager.SetMixerVolume(0.5);
    EXPECT_NEAR(manager.GetMixerVolume(), 0.5, 0.001);
    Start(0);
    EXPECT_NEAR(Listen().left, 5000, 2);
}

TEST_F(DSoundManagerTest, SilentWithoutWindowOrLibrary) {
    const platform::ReplacedSymbol missing("dsound.dll");
    DSoundManager withoutLibrary(Window()), withoutWindow(nullptr);
    for (DSoundManager* silent : {&withoutLibrary, &withoutWindow}) {
        EXPECT_FALSE(silent->IsInitialized());
        EXPECT_TRUE(silent->LoadSound(7, "missing"));
        for (int i = 0; i < 100; ++i) {
            SoundInstance* instance = silent->GetSoundInstance(7);
            ASSERT_NE(instance, nullptr);
            EXPECT_FALSE(instance->Play(true, true));
        }
    }
}
