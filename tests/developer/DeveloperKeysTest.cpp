#include <gmock/gmock.h>

#include "framework/app/basics/Helpers.h"
#include "framework/app/developer/Overlays.h"
#include "framework/display/Graphics.h"
#include "framework/display/formats/ImageLib.h"
#include "platform/files/Files.h"
#include "platform/window/Boxes.h"
#include "platform/window/Keys.h"
#include "tests/app/TestApp.h"

using namespace platform;
using testing::HasSubstr;

namespace {

constexpr uint32_t cGreen = 0xFF00C000;

// Shows a green picture of 100 by 50, redrawn in every update.
struct Poster : Lumo::Widget {
    void Update() override { MarkDirty(); }
    void Draw(Lumo::Graphics& graphics) override { graphics.DrawImage(picture.Get(), 0, 0); }
    Lumo::Ref<Lumo::MemoryImage> picture = Lumo::MakeRef<Lumo::MemoryImage>();
};

struct DeveloperKeysTest : AppTest {
    DeveloperKeysTest() {
        AnswerBoxes([this](const std::string& text, const std::string& caption, unsigned) {
            box = caption + ": " + text;
            return AnswerOk;
        });
        poster.picture->SetBits(std::vector<uint32_t>(5000, cGreen).data(), 100, 50);
        poster.Resize(0, 0, app.width, app.height);
        app.widgetManager->AddWidget(&poster);
        Press({KeyControl, KeyAlt, 'D'});
    }
    ~DeveloperKeysTest() override {
        app.widgetManager->RemoveWidget(&poster);
        app.is3DChanged = false;
        AnswerBoxes({});
    }
    void Press(std::initializer_list<int> keys) {
        for (unsigned id : {WM_KEYDOWN, WM_KEYUP})
            for (int key : keys) Tell(id, uintptr_t(key));
        Settle();
    }
    std::unique_ptr<ImageLib::Image> Read(const std::string& name) {
        return ImageLib::LoadImageFile(GetAppDataFolder() + name);
    }

    Poster poster;
    std::string box;
};

}

TEST_F(DeveloperKeysTest, ShowsFrameRateAndMouse) {
    const std::string& sign = app.overlays->rateSign.text;
    Press({KeyF3});
    Run(500);
    EXPECT_EQ(sign, "FPS: 0");
    Run(2000);
    EXPECT_EQ(sign, "FPS: 100");
    Press({KeyShift, KeyF3});
    Tell(WM_MOUSEMOVE, 0, 20 << 16 | 30);
    Run(15);
    EXPECT_THAT(sign, testing::MatchesRegex("-?[0-9]+,-?[0-9]+"));
    Press({KeyShift, KeyF3});
    Run(50);
    EXPECT_EQ(sign, "FPS: 0");

    Press({KeyControl, KeyAlt, 'D'});
    Press({KeyF3});
    EXPECT_TRUE(app.overlays->showFPS);
}

TEST_F(DeveloperKeysTest, SlowsDownAndSteps) {
    Press({KeyControl, KeyF10});
    EXPECT_NEAR(Run(1000), 25, 2);
    Press({KeyControl, KeyF10});
    Press({KeyF10});
    EXPECT_EQ(Run(1000), 1);
    Press({KeyShift, KeyF10});
    EXPECT_NEAR(Run(1000), 100, 2);
}

TEST_F(DeveloperKeysTest, ReportsInBoxes) {
    Press({KeyF2});
    EXPECT_EQ(box, "");
    Press({KeyF2});
    EXPECT_THAT(box, HasSubstr("Perf Results: "));
    Press({KeyF8});
    EXPECT_THAT(box, HasSubstr("Video Stats: 3D-Mode is Off (3D is Unsupported on this system)\r\n\r\nNum Images: "));
    EXPECT_THAT(box, HasSubstr("Texture Memory: 0 KB\r\nA8R8G8B8: 0 - 0 KB\r\nA4R4G4B4: 0"));
    Press({KeyShift, KeyF8});
    EXPECT_EQ(box, "Mode Switch: 3D-Mode: ON");
    Run(50);
    Press({KeyF8});
    EXPECT_THAT(box, testing::ContainsRegex("Texture Memory: [1-9].*: 1 - [1-9]"));
    Press({KeyAlt, 'R'});
    EXPECT_THAT(box, HasSubstr("MODVAL"));
}

TEST_F(DeveloperKeysTest, NumbersScreenshots) {
    MakeDirectories(GetAppDataFolder() + "_screenshots");
    for (const char* name : {"image3.png", "image12.png"})
        WriteWholeFile(GetAppDataFolder() + "_screenshots/" + name, "");
    Press({KeyF3});
    Run(50);
    Press({KeyF11});
    const auto shot = Read("_screenshots/image13.png");
    ASSERT_TRUE(shot);
    EXPECT_EQ(shot->mWidth, 640);
    EXPECT_EQ(shot->mBits[0], cGreen);
    const auto isLight = [](uint32_t pixel) { return (pixel & 0xFF) > 128; };
    EXPECT_GT(std::count_if(shot->mBits.end() - 640 * 20, shot->mBits.end(), isLight), 20);  // the sign's letters
}

TEST_F(DeveloperKeysTest, DumpsEveryPicture) {
    const Lumo::MemoryImage empty;
    Lumo::MemoryImage largest;
    largest.SetBits(std::vector<uint32_t>(1000000, cGreen).data(), 2000, 500);
    MakeDirectories(GetAppDataFolder() + "_dump");
    WriteWholeFile(GetAppDataFolder() + "_dump/old.png", "");
    Press({KeyShift, KeyF11});
    std::string page;
    ASSERT_TRUE(ReadWholeFile(GetAppDataFolder() + "_dump/imagelist.html", page));
    EXPECT_THAT(page,
                HasSubstr("<TD ALIGN=RIGHT>100 x 50<BR>20,000 bytes</TD>\n<TD>mBits<BR>20,000</TD>\n<TD>&nbsp;</TD>"));
    EXPECT_FALSE(FileExists(GetAppDataFolder() + "_dump/old.png"));
    ASSERT_TRUE(Read("_dump/img0000.png") && Read("_dump/thumb0000.jpg"));
    EXPECT_EQ(Read("_dump/img0000.png")->mWidth, 2000);
    EXPECT_EQ(Read("_dump/thumb0000.jpg")->mWidth, 64);
}
