#pragma once
#include <gmock/gmock.h>

#include <cmath>

#include "framework/app/xml/XmlFile.h"
#include "game/graphic/pictures/ImagePixels.h"
#include "game/graphic/pictures/RenderTarget.h"
#include "game/ispy/Level.h"
#include "tests/PictureFiles.h"
#include "tests/player/EmptyStage.h"
#include "tests/player/Player.h"
#include "tests/scenes/NotingHost.h"

using testing::HasSubstr;

// A scene made from XML in the running game. A test fails if problems are reported that it does not expect.
class SceneTest : public testing::Test {
protected:
    static constexpr uint32_t cRed = 0xFFFF0000, cGreen = 0xFF00FF00, cBlue = 0xFF0000FF, cNothing = 0;

    // Squares of 20: "a" at 100,100 and "b" at 200,100, each an object, and the three frames of "film" at 300,100.
    static inline const std::string cLayers = R"(
        <Layer name="a" path="red" x="100" y="100"/><Layer name="b" path="green" x="200" y="100"/>
        <Layer name="film" path="red" x="300" y="100" fps="10" stopped="1"><Image path="green"/><Image path="blue"/></Layer>)";
    static inline const std::string cObjects =
        R"(<Object name="a"/><Object name="b"><Tarvik task_name="bees"/></Object>)";

    SceneTest() {
        player.App().Sounds->LoadSound("levels.xml", "ding");
        Paint("red", 20, 20, {cRed});
        Paint("green", 20, 20, {cGreen});
        Paint("blue", 20, 20, {cBlue});
        Paint("bar", 40, 10, {cBlue});
        Paint("ramp", 4, 1, {0x00FFFFFF, 0x80FFFFFF, 0x81FFFFFF, 0xFFFFFFFF});
        Paint("half", 20, 20,
              {cRed, cRed, cRed, cRed, cRed, cRed, cRed, cRed, cRed, cRed, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0});
        player.TakeErrors();
    }
    ~SceneTest() override {
        scripts.clear();
        level.reset();
        EXPECT_EQ(player.TakeErrors(), "");
    }

    void Paint(const std::string& name, int width, int height, const std::vector<uint32_t>& pattern) {
        std::string bytes;
        for (int i = 0; i < width * height; ++i)
            bytes.append(reinterpret_cast<const char*>(&pattern[i % pattern.size()]), 4);
        game.Write(name + ".tga", picture_files::Tga{.width = width, .height = height, .pixels = bytes}.Make());
    }

    // Each under a new name, since a file's problem is reported only once.
    std::string WriteXml(const std::string& content) {
        static int count = 0;
        const std::string name = "scene" + std::to_string(++count);
        game.Write(name + ".xml", "<Nothing/>" + content);
        return name;
    }

    template <class Kind = ispy::Level> Kind& Open(const std::string& path) {
        scripts.clear();
        level = std::make_unique<Kind>();
        XmlFile meta;
        EXPECT_TRUE(level->Load(path, meta));
        level->host = &host;
        host.level = level.get();
        return static_cast<Kind&>(*level);
    }
    template <class Kind = ispy::Level>
    Kind& Load(const std::string& meta = cObjects, const std::string& layers = cLayers) {
        const std::string name = WriteXml(layers);
        game.Write(name + "_meta.xml", "<Nothing/>" + meta);
        return Open<Kind>(name + ".xml");
    }

    // "Action" elements as a script of the first object. It lives as long as the scene.
    void Do(const std::string& actions) {
        XmlFile file(WriteXml("<Script>" + actions + "</Script>") + ".xml");
        ReadActions(file.GetChild("Script"), *level->objects.front(), scripts.emplace_back());
        DoAgain();
    }
    bool DoAgain() { return RunActions(scripts.back(), *level->objects.front()); }
    void Play(const std::string& effects) { Do(R"(<Action name="starteffect">)" + effects + "</Action>"); }

    void Run(float seconds) {
        for (long step = std::lround(seconds * 100); step > 0; --step) host.level->Update(0.01f);
    }

    ispy::Layer& Layer(const std::string& name) { return *host.level->FindLayer(name); }
    graphic::Graphic& Picture(const std::string& name = "a") { return *Layer(name).graphic; }
    ispy::Object& Object(const std::string& name) { return *level->FindObject(name); }
    bool Holds(const std::string& condition) { return host.level->flags.Evaluate(condition); }
    int Dings() { return player.TimesHeard("ding"); }

    std::string HitAt(int x, int y) {
        const ispy::Layer* layer = host.level->LayerAt(x, y);
        return layer ? layer->name : "";
    }
    std::string Order() {
        std::string names;
        for (const ispy::Layer* layer : host.level->drawOrder) names += (names.empty() ? "" : " ") + layer->name;
        return names;
    }

    Lumo::Ref<Lumo::MemoryImage> Draw() {
        const RenderTarget target = RenderTarget::Create(1024, 768);
        host.level->Draw(*target.context);
        return target.image;
    }
    uint32_t PixelAt(int x, int y) { return Rounded(Draw()->GetBits()[y * 1024 + x]); }

    // Drawing into memory takes a little off each channel.
    static uint32_t Rounded(uint32_t pixel) {
        for (int shift : {0, 8, 16, 24})
            if ((pixel >> shift & 255) >= 252) pixel |= 255u << shift;
        return pixel;
    }

    // The smallest rectangle around everything drawn within an area.
    static Rect Bounds(Lumo::MemoryImage& image, const Rect& area) {
        Rect bounds;
        const uint32_t* pixels = image.GetBits();
        for (int y = area.y; y < area.y + area.height; ++y)
            for (int x = area.x; x < area.x + area.width; ++x)
                if (pixels[y * 1024 + x] != 0)
                    bounds = bounds.width > 0 ? bounds.Union({x, y, 1, 1}) : Rect(x, y, 1, 1);
        return bounds;
    }
    Rect DrawnIn(const Rect& area) { return Bounds(*Draw(), area); }

    SampleGame game;
    Player player{game, cEmptyStage};
    NotingHost host;
    std::unique_ptr<ispy::Level> level;
    std::vector<ispy::ActionList> scripts;
};
