#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <vector>

#include "benchmarks/Measure.h"
#include "platform/sound/Mixer.h"
#include "platform/sound/MusicLibrary.h"
#include "tests/SoundFiles.h"
#include "tests/TempFolder.h"

namespace {
constexpr int cVoices = 32;

// Twenty seconds of a stereo chord.
bool WriteMusic(const char* file) {
    std::FILE* encoder = popen(("oggenc -Q -r -o " + std::string(file) + " -").c_str(), "w");
    for (int i = 0; encoder && i < 20 * platform::Mixer::cRate; ++i) {
        int16_t frame[2] = {};
        for (int note = 1; note < 8; ++note) {
            frame[0] = int16_t(frame[0] + 3000 * std::sin(i * 0.03 * note));
            frame[1] = int16_t(frame[1] + 3000 * std::sin(i * 0.037 * note));
        }
        std::fwrite(frame, sizeof frame, 1, encoder);
    }
    return encoder && pclose(encoder) == 0;
}

// One second of 32 resampled voices over two pieces of music, as a share of that second.
void MeasureMix() {
    const TempFolder folder;
    const auto mixer = platform::Mixer::OpenWithoutDevice();
    const auto device = sound_files::OpenDevice();
    platform::SoundBufferPointer source;
    device->CreateSoundBuffer({2, 22050, 16}, 400000, source);
    std::vector<platform::SoundBufferPointer> voices(cVoices);
    for (int i = 0; i < cVoices; ++i) {
        device->DuplicateSoundBuffer(*source, voices[size_t(i)]);
        voices[size_t(i)]->SetFrequency(20000 + 1000 * i);
        voices[size_t(i)]->Play(true);
    }
    platform::BASS_Init(1, platform::Mixer::cRate, 0, nullptr, nullptr);
    for (const char* file : {"first.ogg", "second.ogg"}) {
        const uint32_t music = WriteMusic(file) ? platform::BASS_StreamCreateFile(0, file, 0, 0, 0) : 0;
        platform::BASS_ChannelSetFlags(music, platform::ChannelLoops);
        if (!platform::BASS_ChannelPlay(music, 1))
            std::fprintf(stderr, "mix-32-voices-2-streams runs without %s\n", file);
    }
    std::vector<int16_t> heard(2 * 1050);
    Measure("mix-32-voices-2-streams")
        .Ours([&] {
            for (int block = 0; block < 42; ++block) mixer->Render(heard.data(), 1050);
        })
        .PrintShare(1000);
    platform::BASS_Free();
}

const Benchmark cMix("mix-32-voices-2-streams", MeasureMix);
}
