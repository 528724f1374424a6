#include "GameTest.h"
#include "game/menus/dialogs/MessageDlg.h"

namespace {

struct Owner : CommonMenuWidget {
    using CommonMenuWidget::CommonMenuWidget;
    void OnConfirmOk() override { answers += "yes "; }
    void OnConfirmCancel() override { answers += "no "; }
    std::string answers;
};

class DialogTest : public GameTest {
protected:
    DialogTest() {
        MakePicture("panel", 400, 200, 0xFF808080);
        MakePicture("plate", 100, 40, 0xFF102030);
        folder.Write("ask.xml", "<Background path='panel'/>"
                                "<ok_button x='10' y='150'><path normal='plate'/></ok_button>"
                                "<cancel_button x='290' y='150' label=''><path normal='plate'/></cancel_button>");
    }
    // Where the buttons lie on the screen of 800 by 600 once the dialog has come to rest.
    void ClickOk() { app.Click(200 + 10 + 50, 200 + 150 + 20); }
    void ClickCancel() { app.Click(200 + 290 + 50, 200 + 150 + 20); }
    int CountWidgets() { return int(app.widgetManager->children.size()); }

    Owner owner{app};
};

}

TEST_F(DialogTest, TellsOneAnswerAndGoes) {
    Show(new ConfirmDialog(app, "ask.xml", &owner));
    EXPECT_EQ(app.sounds->heard, "pause ");
    app.Update(25);
    ClickOk();
    EXPECT_EQ(owner.answers, "") << "it still moves";
    app.Update(26);
    ClickCancel();
    ClickOk();
    EXPECT_EQ(owner.answers, "no ");
    app.Update(25);
    ClickOk();
    EXPECT_EQ(owner.answers, "no ");
    EXPECT_EQ(CountWidgets(), 3);
    app.Update(26);
    EXPECT_EQ(CountWidgets(), 0);
}

TEST_F(DialogTest, MessagesStayUntilEachIsAnswered) {
    ShowMessageDlgTo(app, &owner, "First", "ask.xml");
    for (int i = 0; i < 2; ++i) ShowMessageDlg(app, "Second", "ask.xml");
    EXPECT_EQ(CountWidgets(), 4) << "two with one button each, as nothing is said twice";
    app.Update(51);
    ClickOk();
    app.Update(51);
    EXPECT_EQ(owner.answers, "");
    EXPECT_EQ(CountWidgets(), 2);
    ClickOk();
    app.Update(51);
    EXPECT_EQ(owner.answers, "yes ");
    EXPECT_EQ(CountWidgets(), 0);
}

TEST_F(DialogTest, NobodyIsStuckInADialogWithoutButtons) {
    folder.Write("bare.xml", "<Background path='panel'/><ok_button><path normal='missing'/></ok_button>");
    for (const char* layout : {"missing.xml", "bare.xml"}) {
        Show(new ConfirmDialog(app, layout, &owner));
        app.Update(1);
        EXPECT_EQ(owner.answers, "no ") << layout;
        ShowMessageDlgTo(app, &owner, "Hello", layout);
        app.Update(1);
        EXPECT_EQ(std::exchange(owner.answers, ""), "no yes ") << layout;
        EXPECT_EQ(CountWidgets(), 0) << layout;
    }
}
