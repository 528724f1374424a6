#include "TestApp.h"

#include <gmock/gmock.h>

#include "framework/ui/controls/Dialog.h"
#include "platform/window/Boxes.h"

namespace {

using DialogsTest = AppTest;

TEST_F(DialogsTest, OneDialogForEachId) {
    Lumo::Dialog* first = app.DoDialog(5, true, "Header", "Text", "", 0);
    EXPECT_EQ(first->width, app.width / 2);
    EXPECT_EQ(first->x, app.width / 4);
    EXPECT_EQ(first->y, app.height / 5);
    EXPECT_EQ(app.widgetManager->baseModal, first);
    Lumo::Dialog* second = app.DoDialog(5, true, "Header", "Text", "", 0);
    EXPECT_FALSE(app.widgetManager->HasWidget(first));
    EXPECT_EQ(app.GetDialog(5), second);
    EXPECT_EQ(app.GetDialogCount(), 1);
    EXPECT_TRUE(app.KillDialog(5));
    EXPECT_FALSE(app.KillDialog(5));
    EXPECT_EQ(app.widgetManager->baseModal, nullptr);
    EXPECT_TRUE(app.dialogList.empty());
    Run(20);
}

TEST_F(DialogsTest, ADialogKilledInItsOwnLoopEndsIt) {
    Lumo::Dialog* dialog = app.DoDialog(5, true, "Header", "Text", "", 0);
    struct Killer : Lumo::Widget {
        void Update() override { gLumoAppBase->KillDialog(5); }
    } killer;
    app.widgetManager->AddWidget(&killer);
    app.widgetManager->belowModalModifier = {};
    EXPECT_EQ(dialog->WaitForResult(true), Lumo::Dialog::NoResult);
    app.widgetManager->RemoveWidget(&killer);
    Run(20);
}

TEST_F(DialogsTest, ScreenSaversWriteDownWhatTheyWouldSay) {
    app.isScreenSaver = true;
    EXPECT_EQ(app.MsgBox("One", "Caption", platform::BoxYesNo), platform::AnswerOk);
    app.Popup("Two");
    EXPECT_THAT(folder.Read("ScrError.txt"), testing::MatchesRegex("One ..:..:.. [0-9]+\nTwo ..:..:.. [0-9]+\n"));
}

TEST_F(DialogsTest, ButtonsOfDialogsReachTheButtonListener) {
    for (int button : {1000, 1001, 1002}) {
        app.DialogButtonPressed(7, button);
        app.DialogButtonReleased(7, button);
    }
    EXPECT_EQ(app.TakeEvents(), "press2007 release2007 press3007 release3007 ");
}

TEST_F(DialogsTest, OpenedAddressEndsTheGameOnceTheBrowserHasTheFocus) {
    EXPECT_FALSE(app.OpenURL("file:///etc/passwd", true));
    EXPECT_FALSE(app.openingUrl);
    // As if the browser had been started.
    app.openingUrl = app.shutdownOnUrlOpen = true;
    app.openingUrlText = "http://example.org";
    EXPECT_TRUE(app.OpenURL("http://example.org"));
    Tell(platform::WM_ACTIVATEAPP, 0);
    Settle();
    EXPECT_TRUE(app.shutdown);
}

TEST_F(DialogsTest, AddressThatNobodyOpensIsGivenUp) {
    app.openingUrl = true;
    app.urlOpenTime = platform::Milliseconds();
    Run(11000);
    EXPECT_TRUE(app.openingUrl);
    Run(2000);
    EXPECT_FALSE(app.openingUrl);
}

TEST_F(DialogsTest, MutesCount) {
    app.SetMusicVolume(0.5);
    app.Mute();
    app.Mute(true);
    app.SetMusicVolume(0.75);
    app.Unmute();
    EXPECT_EQ(app.music->volume, 0);
    app.Unmute(true);
    EXPECT_EQ(app.music->volume, 0.75);
    app.Unmute();
    EXPECT_EQ(app.muteCount, 0);
}

TEST_F(DialogsTest, TheVersionStandsBesideTheProgram) {
    EXPECT_EQ(app.GetProductVersion("game"), "");
    folder.Write("game.version", "[040904E4]\nProductVersion=1.2\n");
    EXPECT_EQ(app.GetProductVersion("game"), "1.2");
}

TEST_F(DialogsTest, TextsAndProgress) {
    EXPECT_EQ(app.GetString("NEW_VERSION_TITLE", ""), "New Version");
    EXPECT_EQ(app.GetString("NOTHING", "as it was"), "as it was");
    app.SetString("NOTHING", L"\u0420");
    EXPECT_EQ(app.GetString("NOTHING", ""), "\u0420");
    app.loaded = false;
    app.numLoadingThreadTasks = 4;
    for (auto [done, progress] : {std::pair(1, 0.25), std::pair(9, 1.0)}) {
        app.completedLoadingThreadTasks = done;
        EXPECT_EQ(app.GetLoadingThreadProgress(), progress);
    }
    app.loaded = true;
}

}

TEST_F(DialogsTest, ADialogKilledAsItOpensIsNotModal) {
    struct Shy : Lumo::Dialog {
        Shy() : Dialog(nullptr, nullptr, 7, true, "", "", "", 0) {}
        void MouseEnter() override { gLumoAppBase->KillDialog(7); }
    };
    auto* dialog = new Shy;
    dialog->Resize(0, 0, 100, 100);
    app.widgetManager->MouseMove(10, 10);
    app.AddDialog(dialog);
    EXPECT_EQ(app.GetDialog(7), nullptr);
    EXPECT_EQ(app.widgetManager->baseModal, nullptr);
    EXPECT_TRUE(app.widgetManager->modalStack.empty());
}

TEST(DialogsAtTheEnd, AreForgottenBeforeWaitingWidgetsGo) {
    struct Opener : Lumo::Widget {
        explicit Opener(int& dialogsLeft) : dialogsLeft(dialogsLeft) {}
        ~Opener() override { dialogsLeft = gLumoAppBase->GetDialogCount() + int(gLumoAppBase->dialogList.size()); }
        int& dialogsLeft;
    };
    TempFolder folder;
    int dialogsLeft = -1;
    {
        TestApp app;
        app.DoDialog(7, true, "Header", "Text", "", 0);
        app.SafeDeleteWidget(new Opener(dialogsLeft));
    }
    EXPECT_EQ(dialogsLeft, 0);
}
