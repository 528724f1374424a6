#include <functional>

#include "UiTest.h"

// Handlers that change the tree while it is being changed.
class MeddlingHandlersTest : public UiTest {
protected:
    struct Meddler : Lumo::Widget {
        void OnAttached(Lumo::WidgetManager* to) override {
            Widget::OnAttached(to);
            if (attached) attached();
        }
        void OnDetached(Lumo::WidgetManager* from) override {
            Widget::OnDetached(from);
            if (detached) detached();
        }
        void Draw(Lumo::Graphics&) override {
            if (drawn) drawn();
        }
        std::function<void()> attached, detached, drawn;
    };
    ~MeddlingHandlersTest() override { manager.RemoveAllWidgets(); }

    Meddler child, panel;
    Lumo::Widget other;
};

TEST_F(MeddlingHandlersTest, ANewChildRemovesItsParent) {
    child.attached = [&] { manager.RemoveWidget(&panel); };
    manager.AddWidget(&panel);
    panel.AddWidget(&child);
    EXPECT_EQ(child.manager, nullptr);

    panel.AddWidget(&other);
    manager.AddWidget(&panel);
    EXPECT_FALSE(panel.manager || child.manager || other.manager);
    panel.RemoveAllWidgets();
}

TEST_F(MeddlingHandlersTest, ALeavingWidgetMovesElsewhere) {
    int calls = 0;
    child.detached = [&] {
        if (++calls < 5) panel.AddWidget(&child);
    };
    manager.AddWidget(&panel);
    manager.AddWidget(&child);
    manager.RemoveWidget(&child);
    child.detached = nullptr;
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(manager.HasWidget(&child));
    EXPECT_TRUE(panel.HasWidget(&child));
    EXPECT_EQ(child.parent, &panel);
    EXPECT_EQ(child.manager, &manager);
    panel.RemoveAllWidgets();
}

TEST_F(MeddlingHandlersTest, TheDefaultTabIsForgottenWhenItLeaves) {
    manager.AddWidget(&panel);
    manager.defaultTab = &panel;
    manager.RemoveWidget(&panel);
    EXPECT_EQ(manager.defaultTab, nullptr);
}

TEST_F(MeddlingHandlersTest, ANewChildPutsAnotherBehindIt) {
    for (Lumo::Widget* widget : {static_cast<Lumo::Widget*>(&child), &other}) panel.AddWidget(widget);
    child.attached = [&] { panel.BringToBack(&other); };
    manager.AddWidget(&panel);
    EXPECT_EQ(other.manager, &manager);
    panel.RemoveAllWidgets();
}

TEST_F(MeddlingHandlersTest, ALeavingWidgetTakesInAnother) {
    manager.AddWidget(&panel);
    panel.detached = [&] { panel.AddWidget(&other); };
    manager.RemoveWidget(&panel);
    EXPECT_EQ(other.parent, &panel);
    EXPECT_EQ(other.manager, nullptr);
    panel.RemoveAllWidgets();
}

TEST_F(MeddlingHandlersTest, ALeavingWidgetIsPutBackByWhatItHolds) {
    Lumo::Widget home;
    manager.AddWidget(&home);
    manager.AddWidget(&panel);
    panel.AddWidget(&other);
    other.AddWidget(&child);
    child.detached = [&] { home.AddWidget(&panel); };
    manager.RemoveWidget(&panel);
    EXPECT_EQ(panel.parent, &home);
    EXPECT_TRUE(panel.manager && other.manager && child.manager);

    other.RemoveWidget(&child);
    panel.detached = [&] { panel.AddWidget(&child); };
    child.detached = [&] { manager.AddWidget(&panel); };
    home.RemoveWidget(&panel);
    EXPECT_EQ(panel.parent, &manager);
    EXPECT_TRUE(panel.manager && other.manager && child.manager);
    panel.detached = child.detached = nullptr;
    manager.RemoveAllWidgets();
    panel.RemoveAllWidgets();
    other.RemoveAllWidgets();
}

TEST_F(MeddlingHandlersTest, AWidgetRemovesItselfWhileItIsDrawn) {
    bool isPanelDrawn = false;
    child.drawn = [&] { manager.RemoveWidget(&child); };
    panel.drawn = [&] { isPanelDrawn = true; };
    manager.AddWidget(&child);
    manager.AddWidget(&panel);
    manager.DrawScreen();
    EXPECT_TRUE(isPanelDrawn);
    EXPECT_FALSE(child.manager);
}
