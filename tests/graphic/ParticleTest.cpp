#include <gtest/gtest.h>

#include <cmath>

#include "framework/app/basics/Helpers.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/particles/ParticleSystem.h"
#include "tests/TempFolder.h"

namespace {

// Notes what is drawn: "c" and "a" for the ways to blend, then a letter for each particle.
class Recorder : public ParticleSystemAPI {
public:
    struct Sprite : Image {
        int GetWidth() const override { return 128; }
        int GetHeight() const override { return 32; }
        std::vector<uint32_t> GetBits() const override { return std::vector<uint32_t>(128 * 32, 0xFF000000); }
        std::string GetFileName() const override { return ""; }
    };
    std::unique_ptr<Image> LoadImage(const std::string& path) override {
        return path == "missing" ? nullptr : std::make_unique<Sprite>();
    }
    void SetBlendMode(int mode) override { log += mode ? 'a' : 'c'; }
    void SetColor(float red, float green, float blue, float alpha) override { color = {red, green, blue, alpha}; }
    void FillRect(int x, int y, int width, int height) override { Note('F', {x, y, width, height}, {}); }
    void DrawImageRect(const Image*, const Rect& to, const Rect& from) override { Note('D', to, from); }
    void DrawImageRotatedPart(const Image*, int x, int y, float turn, float, const Rect& from) override {
        Note('R', {x, y, 0, 0}, from);
        angle = turn;
    }

    std::string log;
    std::vector<float> color;
    Rect place, source;
    float angle = 0;

private:
    void Note(char kind, const Rect& to, const Rect& from) {
        log += kind;
        place = to;
        source = from;
    }
};

// One particle, born at (0, 0), that lives long and does nothing of its own.
ParticleSettings Still() {
    ParticleSettings still;
    still.maxParticles = still.numGenerateParticle = 1;
    still.minLifeTime = still.maxLifeTime = 100;
    still.quadRespSizeX = still.quadRespSizeY = 0;
    still.startSize0 = still.startSize1 = still.endSize = 10;
    still.startAngleMove0 = still.startAngleMove1 = 0;
    still.startSpeed0 = still.startSpeed1 = still.acceleration0 = still.acceleration1 = 0;
    still.blendType = ParticleSettings::Cover;
    return still;
}

class ParticleTest : public testing::Test {
protected:
    ParticleTest() { SeedCRand(7); }
    Recorder api;
};

}

TEST_F(ParticleTest, BatchesComeInTime) {
    constexpr struct {
        float period;
        int most, batch, steps, living;
    } cases[] = {
        {0.01f, 1000, 3, 4, 12}, {0.025f, 1000, 3, 3, 3}, {0.025f, 1000, 3, 6, 6},           {0.01f, 10, 3, 50, 9},
        {0.01f, 0, 3, 9, 0},     {0.01f, 10, -1, 9, 0},   {0, 2000000000, 2000000000, 1, 0},
    };
    for (auto [period, most, batch, steps, living] : cases) {
        ParticleSettings settings;
        settings.timeForGenerate = period;
        settings.maxParticles = most;
        settings.numGenerateParticle = batch;
        ParticleEmitter emitter(settings, api);
        for (int i = 0; i < steps; ++i) emitter.Update(0.01f);
        EXPECT_EQ(int(emitter.particles.size()), living) << period << " " << most;
    }
}

TEST_F(ParticleTest, BornInTheirArea) {
    auto spread = [&](ParticleSettings settings, auto isInside) {
        settings.posX = 100;
        settings.maxParticles = settings.numGenerateParticle = 500;
        ParticleEmitter emitter(settings, api);
        emitter.SetPosition(0, 50);
        emitter.AddSpawnPoint(7, 8);
        emitter.AddSpawnPoint(-7, 8);
        emitter.Update(0.01f);
        EXPECT_EQ(emitter.particles.size(), 500u);
        for (const Particle& particle : emitter.particles)
            EXPECT_TRUE(isInside(particle.place.x - 100, particle.place.y - 50))
                << particle.place.x << " " << particle.place.y;
    };
    ParticleSettings settings = Still();
    settings.quadRespSizeX = 40;
    settings.quadRespSizeY = 10;
    spread(settings, [](float x, float y) { return std::fabs(x) <= 20.01f && std::fabs(y) <= 5.01f; });
    settings.typeResp = ParticleSettings::Disc;
    settings.sphereRespRad = 30;
    spread(settings, [](float x, float y) { return std::hypot(x, y) <= 30.01f; });
    settings.typeResp = ParticleSettings::PointList;
    spread(settings, [](float x, float y) { return std::fabs(x) == 7 && y == 8; });
}

TEST_F(ParticleTest, WithoutPointsNoneAreBorn) {
    ParticleSettings settings = Still();
    settings.typeResp = ParticleSettings::PointList;
    settings.respMaskName = "all black";
    ParticleEmitter emitter(settings, api);
    emitter.Update(0.01f);
    EXPECT_TRUE(emitter.particles.empty());
    const uint8_t mask[] = {9, 11, 200, 0};
    emitter.SetSpawnMask(2, mask, 1, 2, 10);
    EXPECT_EQ(emitter.spawnPoints, (std::vector<Point>{{0, -1}, {-1, 0}}));
    emitter.Update(0.01f);
    EXPECT_EQ(emitter.particles.size(), 1u);
}

TEST_F(ParticleTest, FlyAsTheirForcesSay) {
    struct Case {
        const char* name;
        void (*change)(ParticleSettings&);
        int steps;
        FloatPoint place;
    };
    const Case cases[] = {
        {"gravity acts from the second step", [](ParticleSettings& s) { s.gravityForce = 5; }, 1, {0, 0}},
        {"gravity", [](ParticleSettings& s) { s.gravityForce = 5; }, 2, {0, 0.005f}},
        {"wind",
         [](ParticleSettings& s) {
             s.windDirY = 2;
             s.windForce = 10;
         },
         100,
         {10, 20}},
        {"straight up",
         [](ParticleSettings& s) {
             s.startSpeed0 = 50;
             s.startAngleMove0 = float(M_PI / 2);
         },
         100,
         {0, -50}},
        {"faster", [](ParticleSettings& s) { s.acceleration0 = 1; }, 3, {0.03f, 0}},
        {"in a circle",
         [](ParticleSettings& s) {
             s.startSpeed0 = 100;
             s.speedRotation = float(M_PI * 2);
             s.bRotateMoveVector = true;
         },
         100,
         {0, 0}},
    };
    for (const Case& test : cases) {
        ParticleSettings settings = Still();
        test.change(settings);
        ParticleEmitter emitter(settings, api);
        for (int i = 0; i < test.steps; ++i) emitter.Update(0.01f);
        EXPECT_NEAR(emitter.particles[0].place.x, test.place.x, 1e-3) << test.name;
        EXPECT_NEAR(emitter.particles[0].place.y, test.place.y, 1e-3) << test.name;
    }
}

TEST_F(ParticleTest, ColoursStopAtTheNextOne) {
    ParticleSettings settings = Still();
    settings.minLifeTime = settings.maxLifeTime = 1;
    settings.color1R = 1, settings.color2R = 0.5f, settings.color3R = 0;
    settings.dtColor = 0.5f;
    ParticleEmitter emitter(settings, api);
    constexpr struct {
        float seconds, red;
    } cases[] = {{0.25f, 0.75f}, {0.249f, 0.502f}, {0.251f, 0.249f}, {0.249f, 0}};
    for (auto [seconds, red] : cases) {
        emitter.Update(seconds);
        emitter.Draw(api);
        EXPECT_NEAR(api.color[0], red, 0.01f);
    }
    emitter.settings.maxParticles = 0;
    emitter.Update(0.01f);
    EXPECT_TRUE(emitter.particles.empty());
}

TEST_F(ParticleTest, WallsThrowBackOrDestroy) {
    ParticleSettings settings = Still();
    settings.startSpeed0 = 100;
    settings.collisionLines = {{{600, 300}, {600, 400}, {700, 400}}, {{5, 5}}, {}};
    for (bool destroy : {false, true}) {
        settings.bDestroyForCollision = destroy;
        ParticleEmitter emitter(settings, api);
        emitter.SetPosition(512, 384);  // the place for which the walls were drawn
        emitter.Update(0.5f);
        emitter.settings.maxParticles = 0;
        emitter.Update(0.5f);
        ASSERT_EQ(emitter.particles.size(), destroy ? 0u : 1u);
        if (destroy) continue;
        EXPECT_NEAR(emitter.particles[0].place.x, 562, 1e-3);
        emitter.Update(0.1f);
        EXPECT_NEAR(emitter.particles[0].place.x, 562 - 7.5f, 1e-3);
    }
    EXPECT_TRUE(SegmentsCross({0, 0}, {2, 2}, {0, 2}, {2, 0}));
    EXPECT_TRUE(SegmentsCross({0, 0}, {1, 0}, {1, -1}, {1, 1}));
    EXPECT_FALSE(SegmentsCross({0, 0}, {1, 0}, {2, -1}, {2, 1}));
    EXPECT_FALSE(SegmentsCross({0, 0}, {1, 0}, {0, 0}, {1, 0}));
}

TEST_F(ParticleTest, DrawnAsTheyAreMade) {
    struct Case {
        const char* name;
        void (*change)(ParticleSettings&);
        const char* log;
        Rect source;
    };
    const Case cases[] = {
        {"picture", [](ParticleSettings&) {}, "cDc", {0, 0, 32, 32}},
        {"light", [](ParticleSettings& s) { s.blendType = ParticleSettings::AddLight; }, "aDc", {0, 0, 32, 32}},
        {"both", [](ParticleSettings& s) { s.blendType = ParticleSettings::Both; }, "cDaDc", {0, 0, 32, 32}},
        {"square", [](ParticleSettings& s) { s.partType = ParticleSettings::Square; }, "cFc", {}},
        {"no picture", [](ParticleSettings& s) { s.spriteName = "missing"; }, "cFc", {}},
        {"strip",
         [](ParticleSettings& s) {
             s.partType = ParticleSettings::Strip;
             s.numAnimFrame = 4;
             s.animSpeed = 270;
         },
         "cDc",
         {64, 0, 32, 32}},
        {"strip starts over",
         [](ParticleSettings& s) {
             s.partType = ParticleSettings::Strip;
             s.numAnimFrame = 9;
             s.animSpeed = 470;
         },
         "cDc",
         {0, 0, 32, 32}},
        {"turning", [](ParticleSettings& s) { s.speedRotation = 10; }, "cRc", {0, 0, 32, 32}},
    };
    for (const Case& test : cases) {
        ParticleSettings settings = Still();
        test.change(settings);
        ParticleEmitter emitter(settings, api);
        emitter.Update(0.01f);
        api = {};
        emitter.Draw(api);
        EXPECT_EQ(api.log, test.log) << test.name;
        EXPECT_EQ(api.source, test.source) << test.name;
    }
    EXPECT_NEAR(api.angle, -0.1f, 1e-5);
}

// Writes a file with the emitters "a" and "b", replaces the first `from` in its text with `to`, and loads it.
static ParticleSystem LoadChanged(const TempFolder& folder, Recorder& api, const std::string& from,
                                  const std::string& to) {
    XmlFile file;
    XmlNode root = file.AddChild("Particles");
    root.SetIntAttribute("mandatory", 1);
    for (const char* name : {"a", "b"}) {
        ParticleSettings settings;
        settings.name = name;
        settings.collisionLines = {{{1, 2}, {3, 4.5f}}};
        settings.Write(root.AddChild("ParticleEmitter"));
    }
    file.SaveAs("p.ps");
    std::string text = folder.Read("p.ps");
    if (size_t at = text.find(from); at != std::string::npos) text.replace(at, from.size(), to);
    folder.Write("p.ps", text);
    return ParticleSystem::LoadFromFile("p.ps", api);
}

TEST_F(ParticleTest, FilesSayWhatTheyAre) {
    TempFolder folder;
    ParticleSystem system = LoadChanged(folder, api, "-", "-");
    EXPECT_TRUE(system.mandatory);
    ASSERT_EQ(system.emitters.size(), 2u);
    const ParticleSettings& read = system.emitters[0].settings;
    EXPECT_EQ(read.name, "a");
    EXPECT_EQ(read.maxParticles, 1000);
    EXPECT_FLOAT_EQ(read.color2G, 0.35f);
    EXPECT_EQ(read.collisionLines, (std::vector<ParticleSettings::Wall>{{{1, 2}, {3, 4.5f}}}));

    struct Case {
        const char *from, *to;
        size_t emitters;
        bool (*isRight)(const ParticleSettings&);
    };
    const Case cases[] = {
        {"typeResp=\"0\"", "typeResp=\"7\"", 2, [](const ParticleSettings& s) { return s.typeResp == 0; }},
        {"posType=\"1\"", "posType=\"2\"", 2, [](const ParticleSettings& s) { return s.posType == 1; }},
        {"posType=\"1\"", "", 2, [](const ParticleSettings& s) { return s.posType == 0; }},
        {"maxParticles=\"1000\"", "", 2, [](const ParticleSettings& s) { return s.maxParticles == 0; }},
        {"GravityAndPhisic", "GravityAndPhysics", 0, nullptr},  // no longer XML
        {"collisionList size=\"1\"", "collisionList size=\"99\"", 2,
         [](const ParticleSettings& s) { return s.collisionLines.size() == 1; }},
        {"<ParticleEmitter>", "<!-- ends the list --><ParticleEmitter>", 0, nullptr},
        {"<ParticleEmitter>", "<ParticleEmitter/><ParticleEmitter>", 2,
         [](const ParticleSettings& s) { return s.name == "a"; }},
    };
    for (const Case& test : cases) {
        ParticleSystem changed = LoadChanged(folder, api, test.from, test.to);
        ASSERT_EQ(changed.emitters.size(), test.emitters) << test.to;
        EXPECT_TRUE(!test.isRight || test.isRight(changed.emitters[0].settings)) << test.to;
    }
}

TEST_F(ParticleTest, TheFirstEmitterLiesOnTop) {
    ParticleSystem system;
    for (int type : {ParticleSettings::Square, ParticleSettings::Picture}) {
        ParticleSettings settings = Still();
        settings.partType = type;
        system.emitters.emplace_back(settings, api);
    }
    system.Update(0.01f);
    system.Draw(api, false);
    EXPECT_EQ(api.log, "");
    system.Draw(api, true);
    EXPECT_EQ(api.log, "cDccFc");
}
