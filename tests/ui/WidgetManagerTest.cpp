#include <functional>

#include "UiTest.h"

using namespace Lumo;

namespace {

// Writes down what reaches it.
class Probe : public Widget {
public:
    Probe(const std::string& name, std::string& log) : name(name), log(log) { wantsFocus = true; }

    using Widget::DrawOverlay;
    using Widget::MouseDown;
    using Widget::MouseUp;
    void MouseEnter() override {
        Note("enter");
        if (onEnter) onEnter();
    }
    void MouseLeave() override {
        Note("leave");
        if (onLeave) onLeave();
    }
    void MouseMove(int x, int y) override { Note("move" + At(x, y)); }
    void MouseDrag(int x, int y) override { Note("drag" + At(x, y)); }
    void MouseDown(int x, int y, int button, int clicks) override { Note("down" + At(x, y) + Button(button, clicks)); }
    void MouseUp(int x, int y, int button, int clicks) override { Note("up" + At(x, y) + Button(button, clicks)); }
    void KeyDown(int key) override {
        Widget::KeyDown(key);
        Note("key" + std::to_string(key));
    }
    void KeyUp(int key) override { Note("release" + std::to_string(key)); }
    void KeyChar(char character) override { Note("char" + std::to_string(int(character))); }
    void GotFocus() override {
        Widget::GotFocus();
        Note("focus");
    }
    void LostFocus() override {
        Widget::LostFocus();
        Note("blur");
        if (onBlur) onBlur();
    }
    void Draw(Graphics&) override {
        Note("draw");
        if (overlay) DeferOverlay();
    }
    void DrawOverlay(Graphics&) override { Note("overlay"); }

    std::function<void()> onEnter, onLeave, onBlur;
    bool overlay = false;

private:
    void Note(const std::string& what) { log += name + ":" + what + " "; }
    static std::string At(int x, int y) { return "(" + std::to_string(x) + "," + std::to_string(y) + ")"; }
    static std::string Button(int button, int clicks) { return std::string(1, "LRM"[button]) + std::to_string(clicks); }

    std::string name;
    std::string& log;
};

}

// A panel at (10, 10) with a button at (20, 20) in it, and another widget beside them.
class WidgetManagerTest : public UiTest {
protected:
    WidgetManagerTest() {
        panel.Resize(10, 10, 80, 80);
        button.Resize(20, 20, 20, 20);
        other.Resize(100, 0, 50, 50);
        panel.wantsFocus = false;
        panel.AddWidget(&button);
        manager.AddWidget(&panel);
        manager.AddWidget(&other);
    }
    std::string Take() {
        std::string taken = log;
        log.clear();
        return taken;
    }

    std::string log;
    Probe panel{"P", log}, button{"B", log}, other{"O", log};
};

TEST_F(WidgetManagerTest, MouseReachesTheWidgetThatTookThePress) {
    const struct {
        std::function<void()> event;
        std::string calls;
    } steps[] = {
        {[&] { manager.MouseMove(35, 35); }, "B:enter B:move(5,5) "},
        {[&] { manager.MouseMove(35, 35); }, ""},
        {[&] { manager.MouseDown(36, 35, 1); }, "B:move(6,5) B:focus B:down(6,5)L1 "},
        {[&] { manager.MouseMove(105, 5); }, "B:drag(75,-25) B:leave "},
        {[&] { manager.MouseDown(105, 5, -1); }, "O:enter O:move(5,5) B:down(75,-25)R1 "},
        {[&] { manager.MouseUp(105, 5, 1); }, "B:up(75,-25)L1 "},
        {[&] { manager.MouseMove(35, 35); }, "O:leave B:drag(5,5) B:enter "},
        {[&] { manager.MouseUp(35, 35, -1); }, "B:up(5,5)R1 "},
        {[&] { manager.MouseDown(35, 35, 2); }, "B:down(5,5)L2 "},
        {[&] { manager.SendPendingMouseUps(); }, "B:up(5,5)L1 "},
        {[&] { manager.MouseDown(35, 35, 3); }, "B:down(5,5)M1 "},
        {[&] { button.SetDisabled(true); }, "B:leave B:up(5,5)M1 B:blur "},
        {[&] { button.SetDisabled(false); }, "B:enter B:move(5,5) "},
        {[&] { manager.MouseExit(); }, "B:leave "},
        {[&] { button.SetDisabled(true), button.SetDisabled(false); }, ""},
        // A press outside all widgets belongs to none of them.
        {[&] { manager.MouseDown(200, 200, 1), manager.MouseMove(35, 35); }, "B:enter B:move(5,5) "},
        {[&] { manager.MouseDown(35, 35, -1); }, "B:focus B:down(5,5)R1 "},
        {[&] { manager.MouseUp(35, 35, 1); }, ""},
        {[&] { manager.MouseUp(35, 35, -1); }, "B:up(5,5)R1 "},
    };
    int number = 0;
    for (const auto& step : steps) {
        step.event();
        EXPECT_EQ(Take(), step.calls) << "step " << number;
        ++number;
    }
}

TEST_F(WidgetManagerTest, HoverFollowsTheTree) {
    manager.MouseMove(35, 35);
    Take();
    button.Move(50, 50);
    EXPECT_EQ(Take(), "B:leave P:enter P:move(25,25) ");
    panel.SetVisible(false);
    EXPECT_EQ(Take(), "P:leave ");
    // When leaving a widget makes another appear under the mouse, only that one is entered.
    panel.SetVisible(true);
    manager.MouseMove(105, 5);
    Probe tip("T", log);
    tip.Resize(0, 0, 100, 100);
    tip.visible = false;
    manager.AddWidget(&tip);
    Take();
    other.onLeave = [&] { tip.SetVisible(true); };
    manager.MouseMove(15, 15);
    EXPECT_EQ(Take(), "O:leave T:enter T:move(15,15) ");
    manager.RemoveWidget(&tip);
    panel.SetVisible(false);
    Take();
    // When a widget removes itself on being entered, its children are not entered.
    panel.onEnter = [&] { manager.RemoveWidget(&panel); };
    panel.SetVisible(true);
    EXPECT_EQ(Take(), "P:enter P:leave ");
    EXPECT_EQ(manager.over, nullptr);
}

TEST_F(WidgetManagerTest, AWidgetKnowsWhetherTheMouseCameToIt) {
    std::vector<bool> came;
    button.onEnter = [&] { came.push_back(manager.IsMouseMoving()); };
    manager.MouseMove(35, 35);
    button.Move(50, 50);
    button.Move(20, 20);
    manager.MouseMove(105, 5);
    manager.MouseDown(105, 5, 1);
    manager.MouseMove(35, 35);
    manager.MouseUp(35, 35, 1);
    button.SetDisabled(true);
    button.SetDisabled(false);
    EXPECT_EQ(came, (std::vector{true, false, true, false}));
}

TEST_F(WidgetManagerTest, KeysReachTheFocus) {
    Probe tab("T", log);
    manager.defaultTab = &tab;
    button.tabNext = &other;
    other.tabPrevious = &button;
    manager.SetFocus(&button);
    const struct {
        std::function<void()> event;
        std::string calls;
    } steps[] = {
        {[] {}, "B:focus "},
        {[&] { manager.KeyDown(300); }, "B:key300 "},
        {[&] { manager.KeyDown(9); }, "B:blur O:focus B:key9 "},
        {[&] { manager.KeyUp(9); }, "O:release9 "},
        {[&] { manager.KeyDown(16), manager.KeyDown(9); }, "O:key16 O:blur B:focus O:key9 "},
        {[&] { manager.LostFocus(); }, "B:release9 B:release16 B:blur "},
        {[&] { manager.LostFocus(); }, ""},
        {[&] { manager.GotFocus(); }, "B:focus "},
        {[&] { manager.KeyDown(17), manager.KeyChar(9), manager.KeyUp(9); }, "B:key17 T:char9 "},
        {[&] { manager.KeyUp(17), manager.KeyChar('x'); }, "B:release17 B:char120 "},
        {[&] { manager.RemoveWidget(&panel); }, "B:blur "},
        {[&] { manager.KeyDown(65); }, ""},
    };
    int number = 0;
    for (const auto& step : steps) {
        step.event();
        EXPECT_EQ(Take(), step.calls) << "step " << number;
        ++number;
    }
}

TEST_F(WidgetManagerTest, WhoeverLosesTheFocusMayPassItOn) {
    manager.SetFocus(&button);
    Take();
    button.onBlur = [&] { manager.SetFocus(&other); };
    manager.SetFocus(&panel);
    EXPECT_EQ(Take(), "B:blur O:focus ");
    EXPECT_EQ(manager.focus, &other);
    // But no widget can keep the focus when it leaves the tree.
    other.onBlur = [&] { manager.SetFocus(&other); };
    manager.RemoveWidget(&other);
    EXPECT_EQ(manager.focus, nullptr);
}

TEST_F(WidgetManagerTest, ModalWidgetShutsOutWhatLiesBelow) {
    Click(35, 35);
    Probe dialog("D", log);
    dialog.Resize(60, 60, 60, 60);
    manager.AddWidget(&dialog);
    Take();
    manager.PushModal(&dialog);
    EXPECT_EQ(Take(), "B:leave B:blur ");
    manager.MouseMove(35, 35);
    manager.MouseMove(105, 5);
    EXPECT_EQ(Take(), "");
    manager.MouseMove(70, 70);
    EXPECT_EQ(Take(), "D:enter D:move(10,10) ");
    int updates = button.updateCount;
    manager.UpdateFrame();
    EXPECT_EQ(button.updateCount, updates + 1);

    // A modal widget that was removed without being popped is popped together with the next one.
    manager.RemoveWidget(&dialog);
    Probe second("S", log);
    manager.AddWidget(&second);
    manager.PushModal(&second);
    manager.RemoveWidget(&second);
    Take();
    manager.PopModal(&second);
    EXPECT_EQ(Take(), "B:focus ");
    EXPECT_TRUE(manager.modalStack.empty());
    manager.MouseMove(35, 36);
    EXPECT_EQ(Take(), "B:enter B:move(5,6) ");
}

TEST_F(WidgetManagerTest, OverlaysLieBetweenWidgetsAndDialogs) {
    panel.overlay = button.overlay = true;
    Probe dialog("D", log);
    dialog.priority = 1;
    manager.AddWidget(&dialog);
    manager.DeferOverlay(&other, 0);  // outside a drawing: discarded
    EXPECT_TRUE(manager.DrawScreen());
    EXPECT_EQ(Take(), "P:draw B:draw O:draw P:overlay B:overlay D:draw ");
    EXPECT_FALSE(manager.DrawScreen());
}

TEST_F(WidgetManagerTest, MapsTheMouseOntoTheScreen) {
    manager.SetMouseRects({10, 20, 400, 300}, {0, 5, 200, 150});
    int x = 110, y = 120;
    manager.RemapMouse(x, y);
    EXPECT_EQ(Point({x, y}), Point({50, 55}));
    EXPECT_EQ(manager.height, 160);
    manager.SetMouseRects({}, {});
    manager.RemapMouse(x, y);
    EXPECT_EQ(Point({x, y}), Point({50, 55}));
}
