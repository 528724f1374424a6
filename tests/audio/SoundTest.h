#pragma once
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <memory>
#include <string>
#include <vector>

#include <gtest/gtest.h>

#include "framework/app/basics/Helpers.h"
#include "platform/sound/Mixer.h"
#include "platform/window/Window.h"
#include "tests/SoundFiles.h"
#include "tests/TempFolder.h"

using namespace sound_files;

// A test with files of its own, that hears what the program would play.
class SoundTest : public testing::Test {
protected:
    static constexpr int cRate = platform::Mixer::cRate;

    SoundTest() { SetAppDataFolder(folder.path.string()); }

    // Left and right, one after the other; full level is 32767.
    std::vector<int16_t> Render(int frames) {
        std::vector<int16_t> heard(2 * size_t(frames));
        mixer->Render(heard.data(), frames);
        return heard;
    }

    struct Peaks {
        int left = 0, right = 0;
    };
    Peaks Listen(int frames = 1000) {
        Peaks peaks;
        const auto heard = Render(frames);
        for (size_t i = 0; i < heard.size(); i += 2) {
            peaks.left = std::max(peaks.left, std::abs(heard[i]));
            peaks.right = std::max(peaks.right, std::abs(heard[i + 1]));
        }
        return peaks;
    }

    platform::Window* Window() { return reinterpret_cast<platform::Window*>(this); }  // only passed on

    TempFolder folder;
    std::shared_ptr<platform::Mixer> mixer = platform::Mixer::OpenWithoutDevice();
};
