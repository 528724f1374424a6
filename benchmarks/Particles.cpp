#include <algorithm>
#include <cmath>
#include <filesystem>

#include "benchmarks/Measure.h"
#include "framework/app/LumoAppBase.h"
#include "framework/display/formats/ImageLib.h"
#include "framework/display/images/MemoryImage.h"
#include "game/graphic/particles/ParticleHollinAPI.h"
#include "game/graphic/particles/ParticleSystem.h"

// 5,000 living particles of a burning fire, updated and drawn on a screen in memory. No other library has such an
// operation; what counts is the share of a step of the game that the update takes.
namespace {

constexpr double cStepMilliseconds = 10;

// A soft white dot.
void WriteSpot(const std::string& path) {
    constexpr int size = 64;
    ImageLib::Image spot{size, size, {}};
    for (int i = 0; i < size * size; ++i) {
        const double distance = std::hypot(i % size - size / 2, i / size - size / 2) / (size / 2);
        spot.mBits.push_back(uint32_t(255 * std::max(0.0, 1 - distance)) << 24 | 0xFFFFFF);
    }
    ImageLib::WritePngImage(path, spot);
}

const Benchmark particles("particles", [] {
    Lumo::LumoAppBase app;
    app.ddInterface = std::make_unique<Lumo::DDInterface>(&app);
    Lumo::MemoryImage screen;
    screen.Create(1024, 768);
    Lumo::Graphics graphics(&screen);
    ParticleHollinAPI api(&graphics);

    ParticleSettings fire;
    fire.maxParticles = 5000;
    fire.numGenerateParticle = 25;
    fire.minLifeTime = fire.maxLifeTime = 2.5f;
    fire.quadRespSizeX = fire.quadRespSizeY = 500;
    fire.blendType = ParticleSettings::AddLight;
    fire.spriteName = std::filesystem::temp_directory_path() / "orvessa-spot.png";
    WriteSpot(fire.spriteName);
    ParticleSystem system;
    system.emitters.emplace_back(fire, api);
    std::filesystem::remove(fire.spriteName);
    system.SetPosition(512, 384);
    for (int step = 0; step < 400; ++step) system.Update(0.01f);

    const auto update = [&] { system.Update(0.01f); };
    Measure("frame-of-5000-particles")
        .Ours([&] {
            update();
            system.Draw(api, true);
        })
        .PrintShare(cStepMilliseconds, update);
});

}
