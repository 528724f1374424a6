#include <cstring>

#include "tests/audio/SoundTest.h"

using platform::SoundBufferPointer;
using platform::SoundFormat;

class SoundDeviceTest : public SoundTest {
protected:
    template <class Sample> SoundBufferPointer Make(const SoundFormat& format, const std::vector<Sample>& samples) {
        SoundBufferPointer buffer;
        EXPECT_EQ(device->CreateSoundBuffer(format, samples.size() * sizeof(Sample), buffer), 0);
        uint8_t* bytes;
        size_t length;
        buffer->Lock(bytes, length);
        std::memcpy(bytes, samples.data(), length);
        buffer->Unlock();
        return buffer;
    }

    std::unique_ptr<platform::SoundDevice> device = OpenDevice();
};

TEST_F(SoundDeviceTest, VolumeAndPanInHundredthsOfDecibel) {
    const auto buffer = Make({1, cRate, 16}, std::vector<int16_t>(1000, 10000));
    const struct {
        int volume, pan, left, right;
    } cases[] = {{0, 0, 10000, 10000},   {-605, 0, 4983, 4983},    {-10000, 0, 0, 0},
                 {500, 0, 10000, 10000}, {0, -10000, 10000, 0},    {0, 10000, 0, 10000},
                 {0, 605, 4983, 10000},  {-605, -605, 4983, 2483}, {0, -20000, 10000, 0}};
    for (const auto& expected : cases) {
        buffer->SetVolume(expected.volume);
        buffer->SetPan(expected.pan);
        buffer->Rewind();
        buffer->Play(true);
        const Peaks heard = Listen();
        EXPECT_NEAR(heard.left, expected.left, 2) << expected.volume << " " << expected.pan;
        EXPECT_NEAR(heard.right, expected.right, 2) << expected.volume << " " << expected.pan;
    }
}

TEST_F(SoundDeviceTest, PlaysEveryFormatAtItsOwnRate) {
    // One period of 100 frames at 22050 samples a second lasts 200 frames here.
    std::vector<int16_t> wide(100);
    std::vector<uint8_t> narrow(100);
    for (int i = 0; i < 100; ++i) {
        wide[i] = i < 50 ? 8192 : -8192;
        narrow[i] = i < 50 ? 160 : 96;
    }
    for (const auto& buffer : {Make({1, 22050, 16}, wide), Make({1, 22050, 8}, narrow)}) {
        buffer->Play(true);
        const auto heard = Render(2000);
        for (int period = 0; period < 2000; period += 200) {
            EXPECT_EQ(heard[2 * (period + 50)], 8192);
            EXPECT_EQ(heard[2 * (period + 150) + 1], -8192);
        }
        buffer->Stop();
        Render(1000);
    }
}

TEST_F(SoundDeviceTest, AStoppedSoundEndsWithoutATick) {
    const auto buffer = Make({1, cRate, 16}, std::vector<int16_t>(3000, 10000));
    for (const bool isLoud : {true, false}) {
        buffer->Play(false);
        EXPECT_EQ(isLoud ? Listen(100).left : 10000, 10000);
        buffer->Stop();  // one that was never heard is not heard now either
        buffer->Rewind();
        int level = isLoud ? 10000 : 0;
        for (const auto& heard : {Render(600), Render(600)}) {
            for (size_t i = 0; i < heard.size(); i += 2) {
                EXPECT_NEAR(heard[i], level, 11);
                level = heard[i];
            }
        }
        EXPECT_EQ(level, 0);
    }
}

TEST_F(SoundDeviceTest, LoopsWithoutGapAtAnyRate) {
    const std::vector<int16_t> constant(37, 5000);
    const auto buffer = Make({1, cRate, 16}, constant);
    for (const int rate : {100, 11025, 44100, 48000, 100000}) {
        buffer->SetFrequency(rate);
        buffer->Rewind();
        buffer->Play(true);
        const auto heard = Render(3000);
        EXPECT_EQ(*std::min_element(heard.begin(), heard.end()), 5000) << rate;
    }
}

TEST_F(SoundDeviceTest, OneShotEndsAndDuplicatesPlayByThemselves) {
    auto source = Make({2, cRate, 16}, std::vector<int16_t>(2 * 500, 3000));
    source->SetVolume(-605);
    SoundBufferPointer copy;
    ASSERT_EQ(device->DuplicateSoundBuffer(*source, copy), 0);
    source = nullptr;  // the samples stay
    EXPECT_FALSE(copy->IsPlaying());
    copy->Play(false);
    EXPECT_NEAR(Listen(499).left, 1495, 2);
    EXPECT_TRUE(copy->IsPlaying());
    Listen(10);
    EXPECT_FALSE(copy->IsPlaying());
    EXPECT_EQ(Listen().left, 0);
}

TEST_F(SoundDeviceTest, RefusesWhatItCannotPlay) {
    SoundBufferPointer buffer;
    const struct {
        SoundFormat format;
        size_t bytes;
    } cases[] = {{{0, 44100, 16}, 100},  {{3, 44100, 16}, 100}, {{2, 44100, 24}, 100}, {{2, 99, 16}, 100},
                 {{2, 100001, 16}, 100}, {{2, 44100, 16}, 0},   {{2, 44100, 16}, 3},   {{-1, 44100, 16}, 100}};
    for (const auto& refused : cases) EXPECT_LT(device->CreateSoundBuffer(refused.format, refused.bytes, buffer), 0);
}

TEST_F(SoundDeviceTest, WaveVolumeScalesEverything) {
    const auto buffer = Make({1, cRate, 16}, std::vector<int16_t>(1000, 10000));
    buffer->Play(true);
    EXPECT_TRUE(platform::SetWaveVolume(32768));
    EXPECT_NEAR(Listen().left, 5000, 1);
    int volume = 0;
    EXPECT_TRUE(platform::GetWaveVolume(volume));
    EXPECT_EQ(volume, 32768);
}

TEST_F(SoundDeviceTest, LoudSoundsAreCutOffNotWrapped) {
    const auto first = Make({1, cRate, 16}, std::vector<int16_t>(1000, 30000));
    const auto second = Make({1, cRate, 16}, std::vector<int16_t>(1000, 30000));
    first->Play(true);
    second->Play(true);
    const auto heard = Render(100);
    EXPECT_EQ(*std::min_element(heard.begin(), heard.end()), 32767);
}

// The real device under SDL's dummy driver; voices come and go while its thread mixes.
TEST(SoundDeviceThread, PlaysWhileSoundsChange) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    const auto device = OpenDevice();
    ASSERT_NE(device, nullptr);
    SoundBufferPointer source;
    ASSERT_EQ(device->CreateSoundBuffer({2, 22050, 16}, 4000, source), 0);
    for (int i = 0; i < 2000; ++i) {
        SoundBufferPointer copy;
        device->DuplicateSoundBuffer(*source, copy);
        copy->Play(i % 2);
        copy->SetVolume(-i);
        copy->SetFrequency(100 + 50 * i);
    }
}

TEST(SoundDevice, FailsWithoutAnyDevice) {
    setenv("SDL_AUDIODRIVER", "none of them", 1);
    EXPECT_EQ(OpenDevice(), nullptr);
    int volume;
    EXPECT_FALSE(platform::GetWaveVolume(volume));
    setenv("SDL_AUDIODRIVER", "dummy", 1);
}
