#include <functional>

#include "UiTest.h"
#include "framework/ui/controls/ButtonListener.h"
#include "framework/ui/controls/Checkbox.h"
#include "framework/ui/controls/CheckboxListener.h"
#include "framework/ui/controls/DialogButton.h"
#include "framework/ui/controls/HyperlinkWidget.h"

using namespace Lumo;

namespace {

class Notes : public ButtonListener, public CheckboxListener {
public:
    void ButtonPressCount(int id, int clicks) override {
        text += "count" + std::to_string(clicks) + " ";
        ButtonListener::ButtonPressCount(id, clicks);
    }
    void ButtonPressed(int id) override { Note("press", id); }
    void ButtonReleased(int id) override { Note("click", id); }
    void ButtonHeld(int id) override { Note("held", id); }
    void ButtonMouseEnter(int id) override { Note("enter", id); }
    void ButtonMouseLeave(int id) override { Note("leave", id); }
    void CheckboxToggled(int id, bool checked) override { Note(checked ? "on" : "off", id); }

    std::string Take() { return std::exchange(text, ""); }

private:
    void Note(const std::string& what, int id) { text += what + std::to_string(id) + " "; }
    std::string text;
};

constexpr uint32_t red = 0xFF0000, green = 0xFF00, blue = 0xFF, gray = 0x808080;

}

// A button of 40 by 20 at (10, 10).
class ButtonsTest : public UiTest {
protected:
    void Place(Widget& widget) {
        widget.Resize(10, 10, 40, 20);
        manager.AddWidget(&widget);
    }
    Notes notes;
};

TEST_F(ButtonsTest, ClicksWhenReleasedOverItself) {
    ButtonWidget button(7, &notes);
    Place(button);
    const struct {
        std::function<void()> act;
        std::string notes;
        int cursor;
    } steps[] = {
        {[&] { manager.MouseMove(15, 15); }, "enter7 ", 0},
        {[&] { manager.MouseDown(15, 15, 1); }, "count1 press7 ", 14},
        {[&] { Update(2); }, "held7 held7 ", 14},
        {[&] { manager.MouseUp(15, 15, 1); }, "click7 ", 0},
        {[&] { manager.MouseDown(15, 15, 2); }, "count2 press7 ", 14},
        {[&] { manager.MouseMove(90, 15), Update(1), manager.MouseUp(90, 15, 1); }, "leave7 ", 0},
        {[&] { manager.MouseDown(15, 15, -1), manager.MouseMove(90, 15), manager.MouseMove(15, 15); },
         "enter7 count1 press7 leave7 enter7 ", 14},
        {[&] { manager.MouseUp(15, 15, -1); }, "click7 ", 0},
        {[&] { manager.MouseDown(15, 15, 1), manager.LostFocus(), manager.SendPendingMouseUps(); }, "count1 press7 ",
         0},
        {[&] { manager.GotFocus(), button.SetDisabled(true), Click(15, 15); }, "leave7 ", 0},
    };
    int number = 0;
    for (const auto& step : steps) {
        step.act();
        EXPECT_EQ(notes.Take(), step.notes) << "step " << number;
        EXPECT_EQ(app.cursorNum, step.cursor) << "step " << number;
        ++number;
    }
}

// A listener may remove the button while it is being notified.
TEST_F(ButtonsTest, MayGoWhileItIsClicked) {
    class Remover : public ButtonListener {
    public:
        void ButtonReleased(int) override { button->parent->RemoveWidget(button); }
        ButtonWidget* button = nullptr;
    } remover;
    ButtonWidget button(7, &remover);
    remover.button = &button;
    Place(button);
    Click(15, 15);
    EXPECT_EQ(button.parent, nullptr);
    EXPECT_EQ(manager.over, nullptr);
}

TEST_F(ButtonsTest, ShowsItsState) {
    ButtonWidget button(7, &notes);
    Place(button);
    Ref<Image> pictures = Striped({red, green, blue, gray}, 40, 20);
    auto check = [&](const std::string& kind) {
        manager.MouseMove(90, 90);
        EXPECT_EQ(Drawn(15, 15), red) << kind;
        manager.MouseMove(15, 15);
        EXPECT_EQ(Drawn(15, 15), green) << kind;
        manager.MouseDown(15, 15, 1);
        EXPECT_EQ(Drawn(15, 15), blue) << kind;
        manager.MouseMove(90, 90);
        EXPECT_EQ(Drawn(15, 15), green) << kind;
        manager.MouseUp(90, 90, 1);
        button.SetDisabled(true);
        EXPECT_EQ(Drawn(15, 15), gray) << kind;
        button.SetDisabled(false);
    };
    button.normalImage = pictures;
    button.normalRect = Rect(0, 0, 40, 20);
    button.overRect = Rect(40, 0, 40, 20);
    button.downRect = Rect(80, 0, 40, 20);
    button.disabledRect = Rect(120, 0, 40, 20);
    check("parts of one picture");

    button.normalRect = button.overRect = button.downRect = button.disabledRect = {};
    button.normalImage = Striped({red}, 40, 20);
    button.overImage = Striped({green}, 40, 20);
    button.downImage = Striped({blue}, 40, 20);
    button.disabledImage = Striped({gray}, 40, 20);
    check("a picture for each state");
    button.DeleteImages();
    EXPECT_EQ(Drawn(15, 15), 0xD4D4D4) << "plain";
}

TEST_F(ButtonsTest, HoverFadesInAndOut) {
    ButtonWidget button(7, &notes);
    Place(button);
    button.normalImage = Striped({0}, 40, 20);
    button.overImage = Striped({0xFFFFFF}, 40, 20);
    button.fadeInSpeed = 0.1;
    button.fadeOutSpeed = 0.25;
    manager.MouseMove(15, 15);
    Update(5);
    EXPECT_NEAR(Drawn(15, 15) & 0xFF, 127, 2);
    Update(6);
    EXPECT_EQ(button.overAlpha, 1);
    manager.MouseMove(90, 90);
    Update(1);
    EXPECT_EQ(button.overAlpha, 0.75);
    Update(3);
    EXPECT_EQ(Drawn(15, 15), 0u);

    button.fadeOutSpeed = 0;
    manager.MouseMove(15, 15);
    Update(3);
    manager.MouseMove(90, 90);
    EXPECT_EQ(button.overAlpha, 0);
}

// The label is boxes of 8 by 12, one in each cell of 10 by 16.
TEST_F(ButtonsTest, LabelFollowsAlignmentAndPress) {
    ButtonWidget button(7, &notes);
    Place(button);
    button.label = "ab";
    button.SetFont(font.Get());
    const struct {
        int alignment, left;
    } cases[] = {{ButtonWidget::AlignCenter, 20}, {ButtonWidget::AlignRight, 30}, {ButtonWidget::AlignLeft, 10}};
    for (const auto& test : cases) {
        button.labelAlignment = test.alignment;
        button.MarkDirty();
        EXPECT_EQ(Drawn(test.left, 12), 0u);
        EXPECT_NE(Drawn(test.left + 8, 12), 0u);
    }
    manager.MouseDown(15, 15, 1);
    EXPECT_NE(Drawn(12, 12), 0u);
    EXPECT_EQ(Drawn(12, 13), 0u);
    button.invisible = true;
    screen->Clear();
    button.MarkDirty();
    EXPECT_EQ(Drawn(15, 25), 0u);
}

TEST_F(ButtonsTest, LinkIsUnderlined) {
    HyperlinkWidget link(7, &notes);
    Place(link);
    link.label = "ab";
    link.SetFont(font.Get());
    link.textColor = Color(red);
    link.hoverColor = Color(green);
    // The baseline lies at 10 + (12 + 20) / 2 - 1.
    EXPECT_EQ(Drawn(20, 24), red);
    EXPECT_EQ(Drawn(20, 28), red);
    EXPECT_EQ(Drawn(39, 28), red);
    EXPECT_EQ(Drawn(20, 27), 0u);
    manager.MouseMove(15, 15);
    EXPECT_EQ(app.cursorNum, 13);
    EXPECT_EQ(Drawn(20, 28), green);
    Click(15, 15);
    EXPECT_EQ(notes.Take(), "enter7 count1 press7 click7 ");
    manager.MouseMove(90, 90);
    EXPECT_EQ(app.cursorNum, 0);
}

TEST_F(ButtonsTest, DialogButtonStretchesItsFrame) {
    DialogButton button(7, Striped({red, green, blue}, 6, 6), &notes);
    Place(button);
    EXPECT_EQ(Drawn(11, 15), red);
    EXPECT_EQ(Drawn(48, 15), blue);
    EXPECT_EQ(Drawn(30, 15), green);
    manager.MouseDown(15, 15, 1);
    EXPECT_EQ(Drawn(16, 15), red) << "moved by a pixel";
    manager.MouseUp(15, 15, 1);

    button.normalRect = Rect(0, 0, 6, 6);
    button.overRect = Rect(6, 0, 6, 6);
    button.downRect = Rect(12, 0, 6, 6);
    button.MarkDirty();
    EXPECT_EQ(Drawn(30, 15), green);
    manager.MouseDown(15, 15, 1);
    EXPECT_EQ(Drawn(30, 15), blue);
}

TEST_F(ButtonsTest, CheckboxTogglesWhenPressed) {
    Checkbox box(Striped({red}, 40, 20), 3, &notes);
    Place(box);
    manager.MouseMove(15, 15);
    EXPECT_EQ(app.cursorNum, 13);
    manager.MouseDown(15, 15, -1);
    EXPECT_EQ(notes.Take(), "on3 ");
    manager.MouseUp(15, 15, -1);
    EXPECT_EQ(notes.Take(), "");
    box.SetChecked(false, false);
    EXPECT_EQ(notes.Take(), "");
    box.SetChecked(true);
    EXPECT_EQ(notes.Take(), "on3 ");

    EXPECT_EQ(Drawn(15, 15), 0u) << "half the pictures are missing";
    box.checkedImage = Striped({green}, 40, 20);
    box.MarkDirty();
    EXPECT_EQ(Drawn(15, 15), green);
    box.checkedImage = nullptr;
    box.uncheckedImage = Striped({red, blue}, 40, 20);
    box.uncheckedRect = Rect(0, 0, 40, 20);
    box.checkedRect = Rect(40, 0, 40, 20);
    Click(15, 15);
    EXPECT_EQ(Drawn(15, 15), red);
    Click(15, 15);
    EXPECT_EQ(Drawn(15, 15), blue);
    box.uncheckedImage = nullptr;
    box.checkedRect = {};
    box.MarkDirty();
    EXPECT_GT(Drawn(11, 11), 0xF00000u) << "the check mark's corner";
    EXPECT_EQ(Drawn(30, 12), 0x505050u);
}
