#include <gmock/gmock.h>

#include "audio/effects/DSoundManager.h"
#include "framework/app/sound/SoundInstance.h"
#include "framework/display/formats/ImageLib.h"
#include "framework/display/images/MemoryImage.h"
#include "framework/ui/fonts/ImageFont.h"
#include "framework/ui/resources/ResourceManager.h"
#include "tests/app/TestApp.h"
#include "tests/audio/SoundTest.h"

// Here and not with the widgets, since its sounds are to be heard.
class ResourceManagerTest : public SoundTest {
protected:
    ResourceManagerTest() {
        app.Init();
        app.soundManager = std::make_unique<Lumo::DSoundManager>(Window());
        folder.Write("art/beep.wav", Tone(8000, 2000));
        folder.Write("art/font.txt",
                     "SetDefaultPointSize 12; CreateLayer Main; LayerSetImage Main 'strip'; LayerSetHeight Main 9;");
        ImageLib::WritePngImage("art/strip.png", {4, 1, std::vector<uint32_t>(4, 0xFF102030)});
        ImageLib::WritePngImage("art/cel.png", {2, 1, {0xFF000040, 0xFF000080}});
    }

    bool Parse(const std::string& group) {
        folder.Write("resources.xml", "<Group name=\"Main\">\n" + group + "</Group>");
        return resources.ParseManifest("resources.xml");
    }
    template <class Ask> std::string Thrown(Ask ask) {
        try {
            ask();
        } catch (const Lumo::ResourceManagerException& failure) {
            return failure.what();
        }
        return "";
    }

    TestApp app;
    Lumo::ResourceManager& resources = *app.resourceManager;
};

TEST_F(ResourceManagerTest, LoadsAndFreesAGroup) {
    ASSERT_TRUE(Parse(R"(<SetDefaults path="art\" idprefix="R_"/>
        <Image path="strip" cols="2" rows="0" alphagrid="cel" anim="PingPong" framedelay="5" enddelay="20"/>
        <Image id="own" path="!program"/>
        <Sound path="beep" volume="loud" pan="-10000"/>
        <Font id="plain" path="font.txt"/>
        <Font id="tagged" path="!ref:r_plain" tags="big, red"/>
        <Font id="system" path="!sys:Arial" size="20" bold=""/>
        </Group><Group name="Other"><Image path="cel"/>)"))
        << resources.GetErrorText();
    ASSERT_TRUE(resources.LoadResources("MAIN") && resources.LoadResources("Other")) << resources.GetErrorText();

    auto& strip = dynamic_cast<Lumo::MemoryImage&>(*resources.GetImageThrow("r_strip").GetImage());
    EXPECT_TRUE(strip.mPalette);
    EXPECT_THAT(std::vector(strip.GetBits(), strip.GetBits() + 4),
                testing::ElementsAre(0x40102030, 0x80102030, 0x40102030, 0x80102030));
    EXPECT_EQ(strip.mCelCols, 2);
    EXPECT_EQ(strip.mAnimInfo->mTotalTime, 25);
    app.PlaySample(resources.GetSoundThrow("R_beep"));
    EXPECT_GT(Listen(500).left, 1000);
    EXPECT_LT(Listen(500).right, 10);
    EXPECT_TRUE(dynamic_cast<Lumo::ImageFont&>(*resources.GetFontThrow("R_tagged")).HasTag("RED"));
    EXPECT_FALSE(dynamic_cast<Lumo::ImageFont&>(*resources.GetFontThrow("R_plain")).HasTag("RED"));
    EXPECT_GT(resources.GetFontThrow("R_system")->GetHeight(), 20);

    resources.DeleteResources("Main");
    EXPECT_FALSE(resources.IsGroupLoaded("Main"));
    EXPECT_EQ(app.soundManager->GetLoadedSoundCount(), 0);
    EXPECT_TRUE(resources.GetImageThrow("R_cel").GetImage());
    EXPECT_EQ(Thrown([&] { resources.GetSoundThrow("R_beep"); }), "Sound resource not found: R_beep");
    EXPECT_EQ(Thrown([&] { resources.GetFontThrow("other"); }), "Sound resource not found: R_beep");
}

TEST_F(ResourceManagerTest, SaysWhatIsWrongWithAManifest) {
    const std::pair<const char*, std::string> cases[] = {
        {"<Image id=\"a\"/>", "No path specified."},
        {"<Sound path=\"a\"/><Sound path=\"b/A.ogg\"/>", "Resource already defined."},
        {"<Image path=\"a\" anim=\"twice\"/>", "Invalid animation type."},
        {"<Font path=\"!sys:Arial\" size=\"0\"/>", "SysFont needs point size"},
        {"<Font path=\"a\"><b/></Font>", "Unexpected element found."},
        {"<Movie/>", "Invalid Section 'Movie'"},
        {"words", "Element Not Expected 'words'"}};
    for (const auto& [text, error] : cases) {
        EXPECT_FALSE(Parse(text));
        EXPECT_EQ(resources.GetErrorText(), error + " on Line 2 in File 'resources.xml'");
    }
    EXPECT_FALSE(resources.ParseManifest("missing.xml"));
    EXPECT_THAT(resources.GetErrorText(), testing::HasSubstr("missing.xml"));
}

TEST_F(ResourceManagerTest, StopsAtTheFirstThatCannotBeLoaded) {
    const std::pair<std::string, const char*> cases[] = {
        {"<Image path=\"none\"/>", "Failed to load image: none"},
        {"<Image path=\"art/strip\" alphaimage=\"art/cel\"/>",
         "AlphaImage size mismatch between art/strip and art/cel"},
        {"<Sound path=\"none\"/>", "Failed to load sound: none"},
        {"<Font path=\"!ref:none\"/>", "Ref font not found: none"},
        {"<Font path=\"none.txt\"/>", "Failed to load font: none.txt"}};
    for (const auto& [text, error] : cases) {
        Lumo::ResourceManager own(&app);
        folder.Write("a.xml",
                     "<Group name=\"G\"><Image path=\"art/cel\"/>" + text + "<Sound path=\"art/beep\"/></Group>");
        ASSERT_TRUE(own.ParseManifest("a.xml"));
        EXPECT_FALSE(own.LoadResources("G") || own.IsGroupLoaded("G"));
        EXPECT_TRUE(own.GetImageThrow("cel").GetImage());
        EXPECT_EQ(Thrown([&] { own.GetSoundThrow("beep"); }), error);
    }
}
