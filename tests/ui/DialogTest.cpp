#include <functional>

#include "UiTest.h"
#include "framework/ui/controls/Dialog.h"

using namespace Lumo;

class DialogTest : public UiTest {
protected:
    // 100 by 100 at (20, 20), with a button image of 20 rows.
    std::unique_ptr<Dialog> Make(int mode, const std::string& header = "H", const std::string& footer = "F") {
        auto dialog =
            std::make_unique<Dialog>(nullptr, Striped({0xFF0000}, 10, 20), 5, true, header, "b", footer, mode);
        dialog->SetHeaderFont(font.Get());
        dialog->SetLinesFont(font.Get());
        dialog->SetButtonFont(font.Get());
        dialog->contentInsets = {10, 10, 10, 10};
        dialog->Resize(20, 20, 100, 100);
        return dialog;
    }
};

TEST_F(DialogTest, HeightAndButtonsFollowItsMode) {
    const struct {
        int mode;
        std::string header, footer;
        int height;
        std::string yes, no;
    } cases[] = {
        {Dialog::NoButtons, "", "", 20 + 16, "-", "-"},
        {Dialog::NoButtons, "H", "F", 20 + 16 + 10 + 16 + 8 + 16, "-", "-"},
        {Dialog::YesNo, "H", "", 20 + 16 + 10 + 16 + 8 + 20 + 8, "YES", "NO"},
        {Dialog::OkCancel, "H", "F", 20 + 16 + 10 + 16 + 8 + 16 + 8 + 20 + 8, "OK", "CANCEL"},
        {Dialog::FooterButton, "H", "Go", 20 + 16 + 10 + 16 + 8 + 20 + 8, "Go", "-"},
    };
    for (const auto& test : cases) {
        auto dialog = Make(test.mode, test.header, test.footer);
        EXPECT_EQ(dialog->GetPreferredHeight(100), test.height) << test.mode;
        EXPECT_EQ(dialog->yesButton ? dialog->yesButton->label : "-", test.yes);
        EXPECT_EQ(dialog->noButton ? dialog->noButton->label : "-", test.no);
    }
    EXPECT_EQ(Make(Dialog::YesNo)->yesButton->GetRect(), Rect(30, 90, 36, 20));
    EXPECT_EQ(Make(Dialog::YesNo)->noButton->GetRect(), Rect(74, 90, 36, 20));
    EXPECT_EQ(Make(Dialog::FooterButton)->yesButton->GetRect(), Rect(30, 90, 80, 20));
}

TEST_F(DialogTest, IsDraggedWithItsButtons) {
    auto dialog = Make(Dialog::YesNo);
    manager.AddWidget(dialog.get());
    EXPECT_EQ(manager.GetWidgetAt(35, 95), dialog->yesButton.get());
    auto drag = [&](int fromX, int fromY, int x, int y, int code = 1) {
        manager.MouseDown(fromX, fromY, code);
        manager.MouseMove(x, y);
        manager.MouseUp(x, y, 1);
    };
    drag(30, 30, 40, 35);
    EXPECT_EQ(dialog->GetRect(), Rect(30, 25, 100, 100));
    EXPECT_EQ(dialog->yesButton->GetRect(), Rect(40, 95, 36, 20));
    drag(45, 45, 60, 60, 2);
    EXPECT_EQ(dialog->x, 30) << "a double click does not drag";
    drag(45, 45, -300, 500);
    EXPECT_EQ(dialog->GetRect(), Rect(-8, 58, 100, 100));
    manager.BringToBack(dialog.get());
    EXPECT_EQ(manager.GetWidgetAt(dialog->yesButton->x + 5, dialog->yesButton->y + 5), dialog->yesButton.get());
}

TEST_F(DialogTest, TellsTheApplicationItsAnswer) {
    Widget below;
    below.Resize(0, 0, 200, 150);
    manager.AddWidget(&below);
    app.AddDialog(5, Make(Dialog::YesNo).release());
    Dialog* dialog = app.GetDialog(5);
    EXPECT_EQ(manager.GetWidgetAt(150, 10), nullptr) << "modal";
    manager.MouseDown(80, 95, 1);
    manager.MouseMove(150, 10);
    manager.MouseUp(150, 10, 1);
    EXPECT_EQ(dialog->result, Dialog::NoResult);
    Click(80, 95);
    EXPECT_EQ(dialog->result, Dialog::NoId);
    EXPECT_TRUE(app.KillDialog(5));
    EXPECT_EQ(manager.GetWidgetAt(80, 95), &below);
}

// A player's answer ends the wait; so does removing the dialog.
TEST_F(DialogTest, WaitsForAnAnswer) {
    class Player : public Widget {
    public:
        void Update() override { act(); }
        std::function<void()> act;
    } player;
    manager.AddWidget(&player);
    const struct {
        std::function<void()> act;
        int result;
    } cases[] = {{[&] { Click(35, 95); }, Dialog::YesId}, {[&] { app.KillDialog(5); }, Dialog::NoResult}};
    for (const auto& test : cases) {
        app.AddDialog(5, Make(Dialog::YesNo).release());
        player.act = test.act;
        EXPECT_EQ(app.GetDialog(5)->WaitForResult(), test.result);
        EXPECT_EQ(app.GetDialog(5), nullptr);
    }
}

// The player removes it with everything else, as a screen that is closed does.
TEST_F(DialogTest, CanBeDeletedWhileShown) {
    auto dialog = Make(Dialog::YesNo);
    manager.AddWidget(dialog.get());
    manager.MouseDown(35, 95, 1);
    dialog = nullptr;
    EXPECT_TRUE(manager.children.empty());
    EXPECT_EQ(manager.lastDown, nullptr);
    manager.MouseUp(35, 95, 1);
}
