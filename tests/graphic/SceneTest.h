#pragma once
#include <gtest/gtest.h>

#include "framework/app/LumoAppBase.h"
#include "framework/raster/SpanRoutine.h"
#include "tests/TempFolder.h"
#include "tests/graphic/Stage.h"

// An application without a window, in a folder of its own, where tests write the pictures and files of a scene.
class SceneTest : public testing::Test {
protected:
    SceneTest() {
        app.width = 1024;
        app.height = 768;
        app.ddInterface = std::make_unique<Lumo::DDInterface>(&app);
        InitSpanRoutineTable();
    }

    // A picture of one colour, or of the colours that `pixel` returns for each place.
    void WritePicture(const std::string& path, int width, int height, uint32_t argb) {
        WritePicture(path, width, height, [argb](int, int) { return argb; });
    }
    template <class Pixel> void WritePicture(const std::string& path, int width, int height, Pixel pixel) {
        ImageLib::Image picture{width, height, {}};
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) picture.mBits.push_back(pixel(x, y));
        std::filesystem::create_directories(std::filesystem::path(folder.path / path).parent_path());
        ImageLib::WritePngImage(path, picture);
    }

    TempFolder folder;
    Lumo::LumoAppBase app;
};
