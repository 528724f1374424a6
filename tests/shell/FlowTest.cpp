#include <atomic>

#include "framework/app/xml/XmlFile.h"
#include "game/boards/BaseBoard.h"
#include "game/frame/buttons/RechargeSkipButton.h"
#include "game/menus/scenes/K7MainMenu.h"
#include "game/shell/levels/LevelFactory2.h"
#include "game/shell/screens/LoadingBoard.h"
#include "game/shell/screens/MenuBoard.h"
#include "game/shell/screens/SplashScreen.h"
#include "platform/system/Threads.h"
#include "platform/window/Boxes.h"
#include "tests/shell/ShellApp.h"

namespace {

// A click completes each of the levels; a main menu without a layout takes any click for its play button.
const char cLevels[] =
    "<Level name='Harbour' type='Maze' level_after='Quay'/><Level name='Quay' type='Maze' level_after='Main Menu'/>"
    "<Level name='Main Menu' type='MainMenu'/>";

class FlowTest : public testing::Test {
protected:
    FlowTest() {
        folder.Write("levels.xml", cLevels);
        folder.Write("splash.xml", "<Splash time='1'/><Splash time='1'/>");
        folder.Write("cfg.xml", "<BoardSwitcher wave='1' path='switch.xml'/><Texts path='texts.xml'/>");
        folder.Write("texts.xml",
                     "<text id='DEFAULT_PLAYER' value='New player'/><text id='(paused)' value='(paused)'/>");
        folder.Write("switch.xml", "<Effect width='4' height='4'><Effects><Effect name='alpha' src='255' dst='0' "
                                   "end='0.5'/></Effects></Effect>");
        platform::AnswerBoxes([this](const std::string& text, const std::string&, unsigned) {
            boxes += text;
            return platform::AnswerOk;
        });
    }
    ~FlowTest() override { platform::AnswerBoxes({}); }

    static bool IsPlaying(const ShellApp& app, const std::string& level) {
        const bool isLevel = app.GetCurrentBaseBoard() || dynamic_cast<K7MainMenu*>(app.CurrentScreen);
        return app.GetCurrentLevelName() == level && isLevel && !app.CurrentScreen->updatePaused;
    }

    ShellFolder folder;
    platform::TestClock clock;
    std::string boxes;
};

}

TEST_F(FlowTest, TheStoryGoesFromLevelToLevel) {
    ShellApp app;
    app.Begin();
    ASSERT_TRUE(app.RunUntil([&] { return dynamic_cast<SplashScreen*>(app.CurrentScreen) != nullptr; }));
    for (const char* level : {"Main Menu", "Harbour", "Quay", "Main Menu"}) {
        ASSERT_TRUE(app.RunUntil([&] { return IsPlaying(app, level); })) << level;
        app.Run(200);  // the loading board has gone
        app.Click(500, 400);
    }
    EXPECT_EQ(app.GetCurrentLevelName(), "Main Menu");
    EXPECT_EQ(app.Profiles->GetCurrent().GetCompletedLevels(),
              (PlayerProfile::Flags{{"Harbour", true}, {"Main Menu", false}, {"Quay", true}}));
    EXPECT_EQ(boxes, "");
    const std::string statistics = folder.Read(std::string(cPlayers) + "statistics.xml");
    const size_t quay = statistics.find("name=\"Quay\"");
    EXPECT_NE(statistics.find("result=\"1\"", quay), std::string::npos) << statistics;  // how Harbour ended
}

TEST_F(FlowTest, DevelopersChooseALevel) {
    ShellApp app("-developer");
    app.Begin();
    ASSERT_TRUE(app.RunUntil([&] { return dynamic_cast<MenuBoard*>(app.CurrentScreen) != nullptr; }));
    for (const char* level : {"Quay", "Harbour"}) {
        app.SwitchToBoard(level, false);
        ASSERT_TRUE(app.RunUntil([&] { return IsPlaying(app, level); }));
        app.Run(200);
        app.Click(500, 400);
        app.Run(2);
        EXPECT_TRUE(dynamic_cast<MenuBoard*>(app.CurrentScreen));
    }
}

// Each stage of a run can be its last.
TEST_F(FlowTest, TheProgramEndsAtAnyMoment) {
    using Stage = std::function<void(ShellApp&)>;
    const std::pair<const char*, Stage> stages[] = {
        {"constructed", [](ShellApp&) {}},
        {"initialised", [](ShellApp& app) { app.Init(); }},
        {"splash",
         [](ShellApp& app) {
             app.Begin();
             app.Run(20);
         }},
        {"menu",
         [](ShellApp& app) {
             app.Begin();
             app.RunUntil([&] { return IsPlaying(app, "Main Menu"); });
         }},
        {"loading",
         [](ShellApp& app) {
             app.Begin();
             app.RunUntil([&] { return IsPlaying(app, "Main Menu"); });
             app.ContinueGame();
             app.Run(3);
         }},
        {"transition",
         [](ShellApp& app) {
             app.Begin();
             app.RunUntil([&] { return IsPlaying(app, "Main Menu"); });
             app.ContinueGame();
             app.RunUntil([&] { return app.GetCurrentLevelName() == "Harbour"; });
         }},
        {"message",
         [](ShellApp& app) {
             app.Begin();
             app.Run(5);
             app.fullScreenUnavailable = app.windowed = true;
             app.ScreenModeUnavailable();
             app.Run(3);
         }},
        {"dialog",
         [](ShellApp& app) {
             app.Begin();
             app.Run(5);
             app.DoDialog(1, true, "Header", "Lines", "OK", 3);
             app.Run(3);
         }},
    };
    for (const auto& [name, reach] : stages) {
        for (const bool closes : {false, true}) {
            SCOPED_TRACE(name);
            ShellApp app(std::string(name) == "splash" ? "" : "-nologo");
            reach(app);
            if (closes) app.Shutdown();
        }
        EXPECT_EQ(gBaseApp, nullptr);
    }
}

TEST_F(FlowTest, WithoutLevelsItSaysWhatIsWrong) {
    std::filesystem::remove(folder.path / "levels.xml");
    ShellApp app;
    app.Begin();
    app.RunUntil([] { return false; });
    EXPECT_TRUE(app.shutdown);
    EXPECT_NE(boxes.find("levels.xml"), std::string::npos);
}

TEST_F(FlowTest, AFailedLevelLeadsToTheMenu) {
    folder.Write("levels.xml", std::string("<Level name='Broken' type='None'/>") + cLevels);
    ShellApp app("-nologo");
    app.Begin();
    ASSERT_TRUE(app.RunUntil([&] { return IsPlaying(app, "Main Menu"); }));
    Lumo::Widget* menu = app.CurrentScreen;
    app.ContinueGame();
    ASSERT_TRUE(app.RunUntil([&] { return app.CurrentScreen != menu; }));
    EXPECT_EQ(app.GetCurrentLevelName(), "Main Menu");
}

TEST_F(FlowTest, AMenuKeepsItsMusicWhenItCannotStartALevel) {
    struct FadingMusic : Lumo::MusicInterface {
        bool LoadMusic(int, const std::string&) override { return true; }
        void FadeOut(int, bool, double) override { ++fades; }
        int fades = 0;
    };
    struct : ShellApp {
        std::unique_ptr<Lumo::MusicInterface> CreateMusicInterface(platform::Window*) override {
            return std::make_unique<FadingMusic>();
        }
    } app;
    app.Begin();
    ASSERT_TRUE(app.RunUntil([&] { return IsPlaying(app, "Main Menu"); }));
    const int& fades = dynamic_cast<FadingMusic&>(*app.musicInterface).fades;
    for (const auto& [level, more] : {std::pair{"Nowhere", 0}, {"Quay", 1}}) {
        const int before = fades;
        app.Factory->FindLevel("Quay")->music = "quay.ogg";
        app.StartLevelNow(level);
        EXPECT_EQ(fades, before + more) << level;
    }
}

TEST_F(FlowTest, ThePlayerGoesOnWhereHeStopped) {
    const struct {
        const char* levels;
        std::vector<std::string> completed;
        std::string next;  // "" when the game is over
    } cases[] = {
        {cLevels, {}, "Harbour"},
        {cLevels, {"Harbour"}, "Quay"},
        {cLevels, {"Harbour", "Quay"}, ""},
        {"<Level name='A' next_part='B' level_after='C'/><Level name='B'/><Level name='C'/>", {"A"}, "B"},
        {"<Level name='A' next_part='B'/><Level name='B'/>", {"A", "B"}, ""},
        {"<Level name='A' next_part='B'/><Level name='B' level_after='A'/>", {"A", "B"}, ""},
        {"<Level name='A'/><Level name='B'/><Level name='LEVEL MAP'/>", {}, "A"},
        {"<Level name='A'/><Level name='B'/><Level name='LEVEL MAP'/>", {"A"}, "LEVEL MAP"},
        {"<Level name='A' level_after='Main Menu'/><Level name='LEVEL MAP'/>", {"A"}, ""},
        {"", {}, ""},
    };
    struct NotingApp : ShellApp {
        void SwitchToBoard(const std::string& name, bool) override { went = name; }
        std::string went;
    };
    for (const auto& one : cases) {
        folder.Write("levels.xml", one.levels);
        std::filesystem::remove_all(folder.path / "data");
        NotingApp app;
        app.Init();
        for (const std::string& level : one.completed) app.Profiles->GetCurrent().MarkLevelCompleted(level);
        app.ContinueGame();
        EXPECT_EQ(app.went, one.next) << one.levels;
        if (one.completed.size() != 1 || one.next != "B") continue;
        app.StartLevelFromMap("A", false);
        EXPECT_EQ(app.went, "B");
        app.StartLevelFromMap("A", true);
        EXPECT_EQ(app.went, "A");
    }
}

// The board is finished only after the main loop has run for a while, so neither may wait for the other.
TEST_F(FlowTest, ThreadedLoadingHoldsNothingUp) {
    ShellApp app("-nologo");
    std::atomic<int> turns{0};
    app.Loader = std::make_unique<LevelLoader>([&](const std::string& name) {
        for (const int start = turns; name == "Quay" && turns < start + 300;) platform::Sleep(1);
        return app.Factory->LoadLevel(name);
    });
    app.Begin();
    ASSERT_TRUE(app.RunUntil([&] { return IsPlaying(app, "Main Menu"); }));
    app.SwitchToBoard("Quay", false);
    EXPECT_TRUE(app.RunUntil([&] { return ++turns && IsPlaying(app, "Quay"); }));
}

// A new display changes all pictures, and a board under construction is still at work on its own.
TEST_F(FlowTest, TheDisplayChangesBetweenThreadedLoads) {
    static std::atomic<bool> isBuilding{false}, keptDisplay{false};
    struct SlowFactory : LevelFactory2 {
        using LevelFactory2::LevelFactory2;
        Board CreateBoard(const LevelRecord& level) override {
            if (level.name != "Quay") return LevelFactory2::CreateBoard(level);
            const int displays = app.ddInterface->mInitCount;
            isBuilding = true;
            platform::Sleep(50);
            keptDisplay = app.ddInterface->mInitCount == displays;
            return nullptr;
        }
    };
    ShellApp app("-nologo");
    app.Begin();
    ASSERT_TRUE(app.RunUntil([&] { return IsPlaying(app, "Main Menu"); }));
    app.Factory = std::make_unique<SlowFactory>(app, "levels.xml");
    app.Loader->Start("Quay", false, 0);
    while (!isBuilding) platform::Sleep(1);
    app.SwitchScreenMode(!app.windowed);
    app.Loader->Cancel();
    EXPECT_TRUE(keptDisplay);
}

TEST_F(FlowTest, ThePlayerChangesDuringThreadedLoads) {
    folder.Write("button.xml", "<Skip><Progress time='1'/></Skip>");
    ShellApp app;
    app.Init();
    app.Loader = std::make_unique<LevelLoader>([&](const std::string&) -> Board {
        XmlFile file("button.xml");
        return std::make_unique<RechargeSkipButton>(app, file.GetChild("Skip"), nullptr);
    });
    app.Loader->Start("Quay", false, 0);
    app.Profiles->SelectProfile(0);
    EXPECT_TRUE(app.Loader->BuildNow("Quay"));
}
