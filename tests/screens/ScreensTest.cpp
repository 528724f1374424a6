#include "GameTest.h"
#include "framework/raster/SpanRoutine.h"
#include "framework/ui/controls/Dialog.h"
#include "game/boards/talk/PopUpBox.h"
#include "game/graphic/pictures/ImagePixels.h"
#include "game/shell/screens/LoadingBoard.h"
#include "game/shell/screens/MenuBoard.h"
#include "game/shell/screens/SplashScreen.h"
#include "game/shell/transition/WavedSwitcher.h"

class SplashTest : public GameTest {
protected:
    SplashScreen& Open(const std::string& file) {
        folder.Write("splash.xml", file);
        return Show(new SplashScreen(app, "splash.xml"));
    }
    // Updates until the main menu is asked for.
    int CountUpdates() {
        int count = 0;
        for (; app.went.empty() && count < 5000; ++count) app.Update(1);
        return count;
    }
};

TEST_F(SplashTest, ShowsEachPictureForItsTimeAndTheLastUntilTheMenuIsBuilt) {
    app.mayBuild = false;
    Open("<Splash time='2'/><Splash time='3'/>");
    EXPECT_EQ(app.Loader->GetName(), "Main Menu");
    EXPECT_EQ(app.cursorNum, 11);
    app.Update(1000);
    EXPECT_EQ(app.went, "");
    app.mayBuild = true;
    app.WaitForLoader();
    EXPECT_NEAR(CountUpdates(), 101, 2) << "the last picture fades out";
    app.Update(100);
    EXPECT_EQ(app.went, "menu ");
    EXPECT_EQ(app.cursorNum, 0);
}

TEST_F(SplashTest, TakesTheSumOfItsTimes) {
    Open("<Splash time='2'/><Splash time='3'/>");
    app.WaitForLoader();
    EXPECT_NEAR(CountUpdates(), 200 + 100 + 300 + 100, 5);
}

TEST_F(SplashTest, WithoutPicturesTheMenuComesAtOnce) {
    for (const char* file : {"", "<Loader/>", "<Splash"}) {
        SplashScreen& screen = Open(file);
        app.Click(10, 10);
        app.Update(3);
        EXPECT_EQ(std::exchange(app.went, ""), "menu ") << file;
        app.widgetManager->RemoveWidget(&screen);
        delete &screen;
    }
}

TEST_F(SplashTest, ClicksSkipOnlyWithALoader) {
    Open("<Splash time='2'/><Splash time='3'/>");
    app.WaitForLoader();
    app.Update(10);
    app.Click(10, 10);
    EXPECT_GT(CountUpdates(), 680);
}

TEST_F(SplashTest, ALoaderCoversTheWaitForTheMenu) {
    app.mayBuild = false;
    Open("<Splash time='20'/><Splash time='30'/><Loader thumb_rect='10 10 200 20'/>");
    EXPECT_EQ(app.Loader->GetName(), "");
    app.Click(10, 10);
    app.Update(102);
    EXPECT_EQ(app.Loader->GetName(), "") << "the second picture has just begun";
    app.Click(10, 10);
    app.Update(1);
    EXPECT_EQ(app.Loader->GetName(), "Main Menu");
    app.Update(1000);
    EXPECT_EQ(app.went, "");
    app.mayBuild = true;
    app.WaitForLoader();
    EXPECT_NEAR(CountUpdates(), 102, 3);
}

TEST_F(SplashTest, TheLogoTurnsAndItsTextBeatsTwice) {
    MakePicture("sign", 20, 20, 0xFFFFFFFF);
    Open("<Splash time='1'/><Splash time='5' logo='sign' text='sign'/>");
    app.WaitForLoader();
    CountUpdates();
    EXPECT_EQ(app.sounds->heard, "object_fly pulse pulse ");
}

TEST_F(GameTest, TheLevelListStartsWhatIsClicked) {
    folder.Write("levels.xml", "<Level name='b'/><Level name='A'/><Level name='a'/><Level name='A'/>");
    MenuBoard& board = Show(new MenuBoard(app, "levels.xml"));
    auto& list = dynamic_cast<Lumo::ListWidget&>(*app.widgetManager->GetWidgetAt(400, 300));
    EXPECT_EQ(list.lines, (std::vector<std::string>{"A", "A", "a", "b"}));
    board.ListItemClicked(0, 2, 1);
    board.ListItemClicked(0, 3, 2);
    EXPECT_EQ(app.went, "a b ");
    app.widgetManager->RemoveWidget(&board);
    EXPECT_TRUE(app.widgetManager->children.empty());
    delete &board;
}

class LoadingThreadTest : public GameTest {
protected:
    LoadingThreadTest() {
        app.mayBuild = false;
        folder.Write("interface/loading.xml", "<QuestionText text1='A' text2='B' text3='C' update='0'/>");
    }
    LoadingBoard& Open(const std::string& name, float delay = 0) {
        return Show(new LoadingBoard(app, app.Loader->Request(name, false, delay)));
    }
};

TEST_F(LoadingThreadTest, GivesTheBoardToTheGameAndGoes) {
    LoadingBoard& loading = Open("Harbour");
    app.Update(80);
    EXPECT_EQ(app.went, "");
    app.mayBuild = true;
    app.WaitForLoader();
    app.Update(1);
    EXPECT_EQ(app.went, "Harbour ");
    ASSERT_TRUE(app.CurrentScreen);
    EXPECT_EQ(app.widgetManager->children.back(), &loading) << "it leaves above the new board";
    app.widgetManager->SetFocus(nullptr);
    app.Update(52);
    EXPECT_EQ(app.widgetManager->children.size(), 1u);
    EXPECT_EQ(app.widgetManager->focus, app.CurrentScreen);
    EXPECT_EQ(app.went, "Harbour ");
}

TEST_F(LoadingThreadTest, HurriesTheLoaderOnceItHasCome) {
    app.mayBuild = true;
    Open("Harbour", 1000);
    app.Update(40);
    EXPECT_FALSE(app.Loader->IsDone());
    app.Update(20);
    app.WaitForLoader();
    app.Update(1);
    EXPECT_EQ(app.went, "Harbour ");
}

TEST_F(LoadingThreadTest, ALevelThatCannotBeBuiltLeadsToTheMenu) {
    app.mayBuild = true;
    Open("Broken");
    app.WaitForLoader();
    app.Update(1);
    EXPECT_EQ(app.went, "menu ");
}

TEST_F(LoadingThreadTest, LeavesTheBoardOfALaterRequestAlone) {
    Open("Harbour");
    app.Loader->Request("Quay", false, 0);
    app.mayBuild = true;
    app.WaitForLoader();
    app.Update(60);
    EXPECT_EQ(app.went, "");
    EXPECT_TRUE(app.Loader->TakeBoard());
    EXPECT_TRUE(app.widgetManager->children.empty());
}

template <class W> struct Painted : W {
    template <class... Arguments> explicit Painted(const Color& paint, Arguments&&... arguments)
        : W(std::forward<Arguments>(arguments)...), paint(paint) {}
    void Draw(Lumo::Graphics& graphics) override {
        graphics.SetColor(paint);
        graphics.FillRect(0, 0, 800, 600);
    }
    Color paint;
};

TEST_F(GameTest, WhatLiesOverAScreenRipplesAwayWithItUnlessItStaysInFront) {
    InitSpanRoutineTable();
    folder.Write("switch.xml", "<Effect width='2' height='2' center='400, 300'><Effects/></Effect>");
    WavedSwitcher ripple(app, "switch.xml");
    const Color red(255, 0, 0), blue(0, 0, 255);
    const auto whatRipples = [&](Lumo::Widget&& over, bool hidesScreen = false) {
        app.ShowScreen(std::make_unique<Painted<Lumo::Widget>>(blue));
        app.CurrentScreen->visible = !hidesScreen;
        Show(&over);
        ripple.Prepare();
        app.widgetManager->RemoveWidget(&over);
        Lumo::MemoryImage picture;
        picture.Create(app.width, app.height);
        Lumo::Graphics graphics(&picture);
        ripple.Draw(graphics);
        const Color seen = GetImagePixel(&picture, 400, 300);
        return std::string(seen.red > 200 ? "with it" : seen.blue > 200 ? "screen" : "nothing");
    };
    EXPECT_EQ(whatRipples(Painted<CommonMenuWidget>(red, app)), "with it");
    EXPECT_EQ(whatRipples(Painted<PopUpBox>(red, nullptr, Fonts::Entry(), "", BoxStyle(), nullptr, Point())),
              "with it");
    EXPECT_EQ(whatRipples(Painted<CursorWidget>(red)), "screen");
    EXPECT_EQ(whatRipples(Painted<LoadingBoard>(red, app, 0)), "screen");
    using Lumo::Dialog;
    Painted<Dialog> book(red, nullptr, nullptr, 0, true, "", "", "", Dialog::NoButtons);
    EXPECT_EQ(whatRipples(std::move(book), true), "screen");
}
