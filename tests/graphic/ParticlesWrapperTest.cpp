#include <cmath>
#include <thread>

#include "framework/app/basics/Helpers.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/GameServices.h"
#include "game/graphic/nodes/ImageGraphic.h"
#include "game/graphic/nodes/ParticleGraphic.h"
#include "game/graphic/particles/HighlightParticles.h"
#include "game/graphic/particles/ParticlesDelayWrapper.h"
#include "game/graphic/particles/TDifferentParticlesWrapperVector.h"
#include "game/graphic/text/ScaledImageText.h"
#include "tests/graphic/SceneTest.h"

namespace {

class ParticlesWrapperTest : public SceneTest {
protected:
    ParticlesWrapperTest() {
        SeedCRand(5);
        WritePicture("data/particles/gfx_spot_01.png", 16, 16, 0xFFFFFFFF);
        ParticleSettings settings;
        settings.minLifeTime = settings.maxLifeTime = 0.5f;
        settings.color1R = settings.color1G = settings.color1B = settings.color1A = 1;
        WriteEffect("spark.ps", settings, false);
        settings.typeResp = ParticleSettings::PointList;
        WriteEffect("frame.ps", settings, true);
    }
    void WriteEffect(const std::string& path, const ParticleSettings& settings, bool mandatory) {
        XmlFile file;
        XmlNode root = file.AddChild("Particles");
        root.SetBoolAttribute("mandatory", mandatory);
        settings.Write(root.AddChild("ParticleEmitter"));
        file.SaveAs(path);
    }
    XmlNode Element(const std::string& text) {
        folder.Write("element.xml", text);
        file.Load("element.xml");
        return file.GetFirstChild();
    }
    static void Run(ParticlesWrapper& particles, int steps) {
        for (int i = 0; i < steps; ++i) particles.Update(0.01f);
    }
    static size_t Count(const ParticlesWrapper& particles) { return particles.system.emitters.at(0).particles.size(); }

    XmlFile file;
};

}

TEST_F(ParticlesWrapperTest, StopsResumesAndEnds) {
    ParticlesWrapper spark("spark.ps");
    Run(spark, 10);
    EXPECT_EQ(Count(spark), 30u);
    spark.SetMaxParticles(31);
    spark.Stop();
    EXPECT_FALSE(spark.IsFinished());
    Run(spark, 60);
    EXPECT_TRUE(spark.IsFinished());

    auto clone = spark.Clone();
    Run(*clone, 1);
    EXPECT_EQ(Count(*clone), 3u);
    spark.Resume();
    Run(spark, 20);
    EXPECT_EQ(Count(spark), 60u);  // the file's number applies again
    EXPECT_EQ(Count(*spark.Clone()), 0u);
    spark.Reset();
    EXPECT_EQ(Count(spark), 0u);
    EXPECT_EQ(spark.time, 0);
}

TEST_F(ParticlesWrapperTest, StopAndDelayByThemselves) {
    ParticlesDelayWrapper late(ParticlesWrapper("spark.ps"), 0.1f, 1);
    Run(late, 119);
    EXPECT_FALSE(late.IsFinished());
    EXPECT_EQ(Count(late), 0u);
    Run(late, 5);
    EXPECT_GT(Count(late), 0u);
    auto clone = late.Clone();
    Run(*clone, 1);
    EXPECT_GT(Count(*clone), 0u);
    Run(late, 100);
    EXPECT_TRUE(late.IsFinished());

    auto short1 = CreateAutoStopParticlesFromXml(Element(R"(<E path="spark.ps"/>)"));
    Run(*short1, 5);
    EXPECT_EQ(Count(*short1), 3u);
}

TEST_F(ParticlesWrapperTest, WithoutItsFileItIsEmpty) {
    ParticlesWrapper none("missing.ps");
    Stage stage(10, 10);
    none.MoveWithParticles(1, 2);
    none.AddRectOutlinePoints(0, 0, 5, 5);
    Run(none, 3);
    none.Draw(stage.graphics);
    EXPECT_FALSE(none.IsFinished());
    none.Stop();
    EXPECT_TRUE(none.IsFinished());
}

TEST_F(ParticlesWrapperTest, DrawnUnlessThePlayerWantsNone) {
    struct Game : graphic::GameServices {
        bool LoadEffectSound(const std::string&, const std::string&) override { return true; }
        void PlayEffectSound(const std::string&) override {}
        bool IsEyeCandyOn() const override { return wanted; }
        bool wanted = true;
    } game;
    Stage stage(200, 200);
    auto isSeen = [&](const char* path, bool wanted) {
        game.wanted = wanted;
        ParticlesWrapper particles(path);
        particles.AddRectOutlinePoints(0, 0, 1, 1);
        particles.MoveTo(100, 100);
        Run(particles, 20);
        stage.Clear();
        particles.Draw(stage.graphics);
        if (wanted) stage.Save(path);
        return stage.At(100, 100) != 0;
    };
    EXPECT_TRUE(isSeen("spark.ps", true));
    EXPECT_FALSE(isSeen("spark.ps", false));
    EXPECT_TRUE(isSeen("frame.ps", false));  // mandatory
    EXPECT_FALSE(stage.graphics.GetColorizeImages());
}

TEST_F(ParticlesWrapperTest, HighlightFramesARectangle) {
    EXPECT_EQ(ClampRectInto({1000, 700, 100, 100}, {0, 0, 1024, 768}), Rect(924, 668, 100, 100));
    HighlightParticles highlight;
    highlight.SetRect({0, 0, 5, 5});
    highlight.Load(Element(R"(<E path="frame.ps" particles_highlight_mutliply="0.5"/>)"));
    Run(*highlight.particles, 2);
    EXPECT_EQ(Count(*highlight.particles), 0u);
    highlight.SetRect({1000, 20, 100, 50});
    const ParticleEmitter& emitter = highlight.particles->system.emitters[0];
    EXPECT_EQ(emitter.settings.maxParticles, 150);
    EXPECT_EQ(emitter.spawnPoints.size(), 300u);
    EXPECT_EQ(emitter.spawnPoints.front(), (Point{924, 20}));

    ParticlesWrapper frame("frame.ps");
    frame.AddRectOutlinePoints(10, 20, 3, 2);
    EXPECT_EQ(frame.system.emitters[0].spawnPoints,
              (std::vector<Point>{
                  {10, 20}, {11, 20}, {12, 20}, {10, 22}, {11, 22}, {12, 22}, {10, 20}, {10, 21}, {13, 20}, {13, 21}}));
}

TEST_F(ParticlesWrapperTest, PiecesHaveTheirOwnExplosions) {
    XmlNode node =
        Element(R"(<E><explosion path="frame.ps" autostop="1"/><explosion path="spark.ps" autostop="0.2"/></E>)");
    TDifferentParticlesWrapperVector explosions(node, {"coin", "shell", "lantern"});
    constexpr struct {
        const char* type;
        float stop;
    } cases[] = {{"coin", 1}, {"shell", 0.2f}, {"lantern", 1}, {"?", 1}};
    for (auto [type, stop] : cases) {
        auto spawned = explosions.SpawnFor(type, 30, 40);
        EXPECT_EQ(spawned->stopTime, stop) << type;
        EXPECT_EQ(spawned->system.y, 40);
    }
    EXPECT_EQ(TDifferentParticlesWrapperVector(node, {"coin"}).SpawnFor("?", 0, 0)->stopTime, 1);  // not the spare one
    EXPECT_TRUE(TDifferentParticlesWrapperVector(XmlNode(), {}).SpawnFor("coin", 0, 0)->system.emitters.empty());
}

TEST_F(ParticlesWrapperTest, PlayAsBurstTrailAndOutline) {
    WritePicture("data/particles/gfx_spot_01.png", 64, 64, [](int x, int y) {
        return uint32_t(255 * std::max(0.0, 1 - std::hypot(x - 32, y - 32) / 32)) << 24 | 0xFFFFFF;
    });
    ParticleSettings settings;
    settings.startAngleMove0 = 0;
    settings.startAngleMove1 = 2 * float(M_PI);
    settings.startSpeed0 = settings.startSpeed1 = 100;
    settings.minLifeTime = settings.maxLifeTime = 0.6f;
    WriteEffect("burst.ps", settings, false);
    settings.startSpeed0 = settings.startSpeed1 = 5;
    WriteEffect("trail.ps", settings, false);
    settings.typeResp = ParticleSettings::PointList;
    WriteEffect("outline.ps", settings, false);

    Stage stage(300, 200);
    auto isLit = [&](const Rect& area) {
        for (int y = area.y; y < area.y + area.height; ++y)
            for (int x = area.x; x < area.x + area.width; ++x)
                if (stage.At(x, y) != 0) return true;
        return false;
    };
    auto show = [&](const ParticlesWrapper& particles, const char* name) {
        stage.Clear();
        particles.Draw(stage.graphics);
        stage.Save(name);
    };

    ParticlesAutoStopWrapper burst("burst.ps", 0.1f);
    burst.MoveTo(150, 100);
    Run(burst, 40);
    show(burst, "burst");
    for (const Rect& side :
         {Rect(90, 80, 40, 40), Rect(170, 80, 40, 40), Rect(130, 40, 40, 40), Rect(130, 120, 40, 40)})
        EXPECT_TRUE(isLit(side)) << side.x;
    EXPECT_FALSE(isLit({145, 95, 10, 10}));  // all have flown on

    ParticlesWrapper trail("trail.ps");
    for (int x = 0; x < 200; x += 2) {
        trail.MoveTo(float(x), 100);
        trail.Update(0.01f);
    }
    show(trail, "trail");
    EXPECT_TRUE(isLit({110, 90, 20, 20}));
    EXPECT_FALSE(isLit({0, 0, 50, 200}));  // burnt out
    EXPECT_FALSE(isLit({240, 0, 60, 200}));

    HighlightParticles outline;
    outline.Load(Element(R"(<E path="outline.ps" particles_highlight_mutliply="0.5"/>)"));
    outline.SetRect({50, 40, 200, 120});
    Run(*outline.particles, 50);
    show(*outline.particles, "outline");
    for (const Rect& side :
         {Rect(40, 80, 20, 40), Rect(240, 80, 20, 40), Rect(130, 30, 40, 20), Rect(130, 150, 40, 20)})
        EXPECT_TRUE(isLit(side)) << side.x;
    EXPECT_FALSE(isLit({100, 80, 100, 40}));
}

TEST_F(ParticlesWrapperTest, MoveWithTheirEmitter) {
    ParticlesWrapper spark("spark.ps");
    Run(spark, 1);
    FloatPoint before = spark.system.emitters[0].particles[0].place;
    spark.MoveTo(10, 10);
    EXPECT_EQ(spark.system.emitters[0].particles[0].place, before);
    spark.MoveWithParticles(100, 50);
    EXPECT_EQ(spark.system.emitters[0].particles[0].place.x, before.x + 100);
    CenterParticlesOnScreen(spark);
    EXPECT_EQ(spark.system.x, 522);

    graphic::ParticleGraphic node("spark.ps"), copy(node);
    copy.SetCenter(5, 6);
    EXPECT_EQ(copy.particles->system.y, 6);
    EXPECT_EQ(node.particles->system.y, 0);
}

TEST_F(ParticlesWrapperTest, LoadOnAThreadWhileOthersPlay) {
    std::thread loader([] {
        for (int i = 0; i < 50; ++i) {
            ParticlesWrapper next("spark.ps");
            Run(next, 1);
            graphic::ImageGraphic picture("data/particles/gfx_spot_01.png");
            graphic::ScaledImageText text(Lumo::MakeRef<BlockFont>());
            text.SetText("loaded");
        }
    });
    ParticlesWrapper playing("spark.ps");
    Stage stage(100, 100);
    for (int i = 0; i < 50; ++i) {
        Run(playing, 1);
        playing.Draw(stage.graphics);
        app.CleanSharedImages();
    }
    loader.join();
    EXPECT_GT(Count(playing), 0u);
}
