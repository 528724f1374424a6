#include "framework/app/xml/XmlFile.h"
#include "framework/display/Graphics.h"
#include "framework/display/images/MemoryImage.h"
#include "framework/raster/SpanRoutine.h"
#include "game/boards/BaseBoard.h"
#include "game/shell/players/Statistics.h"
#include "game/shell/transition/WavedGrid.h"
#include "tests/shell/ShellApp.h"

namespace {

struct ServicesFolder : ShellFolder {
    ServicesFolder() {
        Write("levels.xml", "<Level name='Main Menu' type='Maze'/>");  // the game starts in a level
        Write("cfg.xml", "<Texts path='texts.xml'/><Levels path='names.xml'/>");
        Write("texts.xml", "<text id='(paused)' value='(paused)'/><text id='A' value='Text'/>"
                           "<text id='CREDITS_PAGE_0' value='-'/>");
        Write("names.xml", "<level id='Quay' name='The Quay'/>");
    }
};

class ServicesTest : public testing::Test {
protected:
    void Begin() {
        app.Begin();
        app.SwitchScreenMode(true);
        app.RunUntil([&] { return app.GetCurrentBaseBoard(); });
    }
    static Lumo::Ref<Lumo::MemoryImage> Picture(int width, int height, uint32_t argb) {
        auto image = Lumo::MakeRef<Lumo::MemoryImage>();
        image->SetBits(std::vector<uint32_t>(size_t(width * height), argb).data(), width, height);
        return image;
    }
    static std::vector<uint32_t> Draw(const WavedGrid& grid) {
        const auto screen = Picture(80, 80, 0);
        Lumo::Graphics graphics(screen.Get());
        grid.DrawGrid(graphics);
        return {screen->GetBits(), screen->GetBits() + 80 * 80};
    }

    ServicesFolder folder;
    platform::TestClock clock;
    ShellApp app{"-nologo"};
};

}

TEST_F(ServicesTest, ReadsTheGamesSettings) {
    folder.Write("globals.xml", "<SubLocation bkg_color='0102037F'/><WindowAnimation time='0.009'/>");
    folder.Write("pellan2/globals.xml",
                 "<Mana start='3' max='0.5'/><HintCost hint='SphereObject' cost='7' delay='5'/><HintCost hint='Area' "
                 "cost='2'/>");
    app.Init();
    EXPECT_EQ(app.SubLocationColor, Color(1, 2, 3, 127));
    EXPECT_EQ(app.WindowAnimationTime, 0.5f);
    EXPECT_EQ(app.ManaMax, 1);
    EXPECT_EQ(app.HintCosts, (std::map<std::string, float>{{"Area", 2}, {"SphereObject", 7}}));
    const Tarvik2App::SphereHint& sphere = app.SphereHints.at("SphereObject");
    EXPECT_EQ(std::tie(sphere.show, sphere.delay, sphere.repeat), std::make_tuple(0.5f, 5.0f, 2));
    app.AddMana(100);
    EXPECT_EQ(app.Mana, 1);
    app.AddMana(-100);
    EXPECT_EQ(app.Mana, 0);
    EXPECT_EQ(app.SwitchEffect, nullptr);
    EXPECT_EQ(app.ExpandLevelPlaceholders(":loc_lvl:Quay") + app.ExpandLevelPlaceholders(":loc_lvl:Loft") +
                  app.ExpandLevelPlaceholders(":lvl:A") + app.ExpandLevelPlaceholders("A"),
              "The QuayLoftAText");
    EXPECT_FALSE(app.FontTable->Has(Fonts::Dialog));
    EXPECT_EQ(app.FontTable->Get(Fonts::Dialog).font, app.DefaultFont);
    EXPECT_EQ(app.GetCachedFont("missing.txt"), app.DefaultFont);
}

TEST_F(ServicesTest, OptionsMayStandAnywhereInTheCommandLine) {
    EXPECT_TRUE(app.NoLogo && !app.DeveloperMode && app.CheatMode == 0);
    const ShellApp other("x-developer-qvcheatx");
    EXPECT_TRUE(!other.NoLogo && other.DeveloperMode && other.CheatMode == BaseApp::CheatByOption &&
                other.debugKeysEnabled);
}

TEST_F(ServicesTest, WithoutFocusTheLevelPauses) {
    Begin();
    BaseBoard& board = *app.GetCurrentBaseBoard();
    app.LostFocus();
    EXPECT_TRUE(board.IsPaused());
    EXPECT_EQ(app.title, app.Title + " (paused)");
    app.GotFocus();
    EXPECT_FALSE(board.IsPaused());
    EXPECT_EQ(app.title, app.Title);
    board.Pause();
    app.GotFocus();  // it took no pause, so it gives none back
    EXPECT_TRUE(board.IsPaused());
    board.ClosePauseDialog();
    board.ClosePauseDialog();
    board.Pause();
    EXPECT_TRUE(board.IsPaused());
}

TEST_F(ServicesTest, TheCreditsNameTheGameEvenIfItStartsInTheBackground) {
    app.Init();
    app.LostFocus();
    app.PreStart();
    ASSERT_TRUE(app.RunUntil([&] { return app.GetCurrentBaseBoard(); }));
    EXPECT_EQ(app.TextTable->Get("CREDITS_PAGE_0"), app.Title);
}

TEST_F(ServicesTest, WithoutSoundThereIsNoMusicEither) {
    app.Init();
    const Lumo::MusicInterface& music = *app.musicInterface;
    EXPECT_EQ(typeid(music), typeid(Lumo::MusicInterface));
}

TEST_F(ServicesTest, AMovedCursorIgnoresTheMouse) {
    intptr_t result = 1;
    for (const auto& [id, pinned] :
         {std::pair{platform::WM_MOUSEMOVE, true}, {platform::WM_MBUTTONDBLCLK, true}, {platform::WM_KEYDOWN, false}}) {
        app.CursorPinCount = 1;
        EXPECT_EQ(app.OverrideWindowProc(nullptr, id, 0, 0, result), pinned);
        app.CursorPinCount = 0;
        EXPECT_FALSE(app.OverrideWindowProc(nullptr, id, 0, 0, result));
    }
}

TEST_F(ServicesTest, SavesScreenshotsByDate) {
    Begin();
    testing::internal::CaptureStdout();
    app.SaveScreenshot();
    const std::string said = testing::internal::GetCapturedStdout();
    ASSERT_NE(said.find("Make screenshot to [./screen_shots/"), std::string::npos) << said;
    const std::string file = said.substr(said.find("[") + 1, said.find("]") - said.find("[") - 1);
    EXPECT_EQ(folder.Read(file).substr(0, 2), "\xFF\xD8");

    std::filesystem::remove_all("screen_shots");
    folder.Write("screen_shots", "in the way");
    testing::internal::CaptureStdout();
    testing::internal::CaptureStderr();
    app.SaveScreenshot();
    EXPECT_EQ(testing::internal::GetCapturedStdout(), "");
    EXPECT_NE(testing::internal::GetCapturedStderr().find(".jpg: cannot be written"), std::string::npos);
}

TEST_F(ServicesTest, TheNewScreenModeIsStored) {
    Begin();
    for (int mode : {1, 0}) {
        app.SwitchScreenMode(mode == 0);
        int stored = -1;
        app.RegistryReadInteger("ScreenMode", stored);
        EXPECT_EQ(stored, mode);
    }
}

TEST_F(ServicesTest, AStrangersPlayersLeadToNoOtherFile) {
    const std::string players = cPlayers;
    folder.Write("other", "whole");
    std::filesystem::create_directories(players);
    for (const char* link : {"../settings.ini.new", "game.log", "statistics.xml", "0.profile.new.new"})
        std::filesystem::create_symlink(folder.path / "other", players + link);
    Begin();
    app.Profiles->SaveAll();
    EXPECT_EQ(folder.Read("other"), "whole");
    EXPECT_NE(folder.Read(players + "statistics.xml"), "");
}

TEST_F(ServicesTest, AControlKeyRestartsTheLevel) {
    Begin();
    const Lumo::Widget* before = app.CurrentScreen;
    folder.Write("texts.xml", "<text id='A' value='New text'/>");
    EXPECT_FALSE(app.DebugKeyDown('R'));
    app.widgetManager->keyDown[17] = true;
    EXPECT_TRUE(app.DebugKeyDown('R'));
    EXPECT_NE(app.CurrentScreen, before);
    EXPECT_EQ(app.TextTable->Get("A"), "New text");
}

TEST_F(ServicesTest, CarriesAPictureAtTheCursor) {
    Begin();
    const auto item = Picture(31, 32, 0xFFFF0000);
    const Point start{10, 21};
    CursorWidget& cursor = *app.Cursor;
    const platform::Box client = platform::ClientBox(app.hwnd);
    platform::SetPointerPosition({client.x + 410, client.y + 300});
    // Where the picture's corner is drawn.
    auto place = [&] {
        const auto screen = Picture(1024, 768, 0xFF000000);
        Lumo::Graphics graphics(screen.Get());
        cursor.Draw(graphics);
        const uint32_t* bits = screen->GetBits();
        const int at = int(std::find(bits, bits + 1024 * 768, 0xFFFF0000) - bits);
        return Point{at % 1024, at / 1024};
    };
    cursor.SetDragImage(&start, item.Get());
    cursor.SetDragImage(&start, item.Get());
    EXPECT_EQ(place(), start);
    cursor.UpdatePartial(20);
    EXPECT_EQ(place(), (Point{(10 + 395) / 2, (21 + 284) / 2}));
    cursor.UpdatePartial(21);
    EXPECT_EQ(place(), start);  // the second flight
    cursor.UpdatePartial(41);
    EXPECT_EQ(place(), (Point{395, 284}));
    platform::SetPointerPosition({client.x + 1020, client.y + 760});
    EXPECT_EQ(place(), (Point{1024 - 31, 768 - 32}));

    app.SetCursor(16);
    app.SetCursor(16);
    EXPECT_TRUE(app.GetCursorNum() == 11 && cursor.TransferAnimation);
    app.SetCursor(1);
    EXPECT_TRUE(app.GetCursorNum() == 1 && !cursor.TransferAnimation);
    app.GoToMainMenu();
    EXPECT_EQ(cursor.DragImage, nullptr);
}

TEST_F(ServicesTest, AHalfFinishedLevelStaysWithItsPlayer) {
    folder.Write("levels.xml", "<Level name='Main Menu' type='ISpy' xml_cfg_path='levels/room.xml'/>");
    Begin();
    app.Profiles->GetCurrent().SetName("../%Zoë");
    app.SaveLevelState();
    EXPECT_TRUE(std::filesystem::exists(std::string(cPlayers) + "%2E%2E%2F%25Zoë/levels"));

    app.Factory->FindLevel("Main Menu")->xml_cfg_path = "levels/../../0.profile";
    const std::string file = folder.Read(std::string(cPlayers) + "0.profile");
    app.SaveLevelState();
    EXPECT_EQ(folder.Read(std::string(cPlayers) + "0.profile"), file);
}

TEST_F(ServicesTest, StatisticsKnowLevelsFromMenus) {
    {
        Statistics statistics("");
        for (const char* scene : {"Harbour", "LEVEL MAP", "Quay"}) {
            statistics.LevelStart(scene);
            statistics.LevelEnd({1, 2, 3, 4, 5});
        }
    }
    const std::string text = folder.Read("statistics.xml");
    EXPECT_EQ(std::count(text.begin(), text.end(), '\n'), 6);
    EXPECT_EQ(text.find("LEVEL MAP"), std::string::npos);
    EXPECT_NE(text.find("time_left=\"1\" hints_used=\"2\" help_pressed=\"3\" penalty_count=\"5\" result=\"4\" />\n"),
              std::string::npos);
}

TEST_F(ServicesTest, WavesMoveAPictureForAWhile) {
    folder.Write("waves.xml",
                 "<Effect width='9' height='9' border='2' center='40, 40'><Effects><Effect name='alpha' src='255' "
                 "dst='255' end='0.1'/></Effects>"
                 "<Wave dir='3, 4' length='30' start='0.5' end='1.5'><TimeWeight><Point x='0' "
                 "y='8'/></TimeWeight></Wave></Effect>"
                 "<Endless width='9' height='9'><Effects/><Wave/></Endless><Huge width='1000000000' height='-5'/>");
    InitSpanRoutineTable();
    XmlFile file("waves.xml");
    const auto picture = Picture(80, 80, 0xFF000000);
    for (int i = 0; i < 80 * 80; ++i) picture->GetBits()[i] |= uint32_t(i % 80 * 3 << 16 | i / 80 * 3);
    picture->BitsChanged();
    const auto grid = Lumo::MakeRef<WavedGrid>(80, 80, file.GetChild("Effect"));
    grid->SetImage(picture);
    auto draw = [&](float seconds) {
        grid->UpdateWaves(seconds);
        return Draw(*grid);
    };
    const auto rest = draw(0.4f), moved = draw(0.4f), after = draw(0.8f);
    for (int i = 0; i < 80; ++i) EXPECT_NEAR(rest[i * 80 + i] & 255, i * 3, 1) << "each pixel has its place";
    EXPECT_NE(moved, rest);
    EXPECT_TRUE(std::equal(moved.begin(), moved.begin() + 80, rest.begin()));  // the border stays
    EXPECT_EQ(after, rest);
    grid->SetColor({0, 0, 0, 0});
    EXPECT_EQ(draw(0), std::vector<uint32_t>(80 * 80)) << "faded out";
    EXPECT_TRUE(grid->IsFinished() && grid->CanFinish());
    grid->Restart();
    EXPECT_FALSE(grid->IsFinished());
    EXPECT_FALSE(Lumo::MakeRef<WavedGrid>(80, 80, file.GetChild("Endless"))->CanFinish());
    Lumo::MakeRef<WavedGrid>(80, 80, file.GetChild("Huge"))->UpdateWaves(1);
}

TEST_F(ServicesTest, WavesBeginEachTimeWithThePictureAsItWasLoaded) {
    folder.Write("waves.xml",
                 "<Effect width='2' height='2' center='60, 60' alpha='200'><Effects>"
                 "<Effect name='alpha' src='200' dst='0' start='0.2' end='1'/>"
                 "<Effect name='scale' src='1, 1' dst='0.5, 0.5' start='0.2' end='1'/></Effects></Effect>");
    InitSpanRoutineTable();
    const auto grid = Lumo::MakeRef<WavedGrid>(80, 80, XmlFile("waves.xml").GetChild("Effect"));
    grid->SetImage(Picture(80, 80, 0xFFFF8000));
    const auto first = Draw(*grid);
    EXPECT_NEAR(first[60 * 80 + 60] >> 24, 200, 2);
    EXPECT_EQ(first[5 * 80 + 5], 0u) << "it has its place before its first step";
    grid->UpdateWaves(2);
    EXPECT_EQ(Draw(*grid)[60 * 80 + 60], 0u);
    grid->Restart();
    EXPECT_EQ(Draw(*grid), first);
}

TEST_F(ServicesTest, ACurveLeadsThroughItsPoints) {
    folder.Write("curve.xml", "<C><Point x='0' y='10'/><Point x='100' y='0'/><Point x='100' y='5'/></C>");
    XmlFile file("curve.xml");
    WeightCurve curve;
    EXPECT_EQ(curve.At(7), 1);
    curve.Load(file.GetChild("C"));
    for (const auto& [x, y] : {std::pair{-5, 10}, {0, 10}, {50, 5}, {90, 1}, {101, 5}})
        EXPECT_FLOAT_EQ(curve.At(float(x)), float(y)) << x;
}
