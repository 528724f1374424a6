#include <functional>
#include <memory>
#include <random>

#include "UiTest.h"

using namespace Lumo;

namespace {

class Named : public Widget {
public:
    explicit Named(const std::string& name, int order = 0) : name(name) { zOrder = order; }
    void Update() override {
        Widget::Update();
        if (auto act = onUpdate) act();  // a copy, since it may change while it runs
    }
    std::string name;
    std::function<void()> onUpdate;
};

std::string Order(const WidgetContainer& container) {
    std::string names;
    for (Widget* child : container.children) names += static_cast<Named*>(child)->name;
    return names;
}

class Patch : public Widget {
public:
    void Draw(Graphics& graphics) override {
        graphics.SetColor(color);
        graphics.FillRect(0, 0, width, height);
        graphics.SetColor(Color(255 - color.red, color.green, color.blue, color.alpha));
        graphics.FillRect(2, 2, width / 2, height / 2);
    }
    Color color;
};

}

class WidgetTreeTest : public UiTest {};

TEST_F(WidgetTreeTest, ChildrenStayInZOrder) {
    Named a("a"), b("b"), c("c"), low("L", -1), high("H", 1);
    for (Widget* widget : {&a, &high, &b, &low, &c}) manager.AddWidget(widget);
    const struct {
        std::function<void()> act;
        std::string order;
    } steps[] = {
        {[] {}, "LabcH"},
        {[&] { manager.BringToFront(&a); }, "LbcaH"},
        {[&] { manager.BringToBack(&a); }, "LabcH"},
        {[&] { manager.BringToFront(&low); }, "LabcH"},
        {[&] { manager.BringToBack(&high); }, "LabcH"},
        {[&] { manager.PutInFront(&a, &b); }, "LbacH"},
        {[&] { manager.PutBehind(&c, &b); }, "LcbaH"},
        {[&] { manager.PutInFront(&c, &high); }, "LbacH"},
        {[&] { manager.PutBehind(&c, &c); }, "LbacH"},
    };
    for (const auto& step : steps) {
        step.act();
        EXPECT_EQ(Order(manager), step.order);
    }
}

TEST_F(WidgetTreeTest, WalkSurvivesWhatItsWidgetsDo) {
    Named a("a"), b("b"), c("c");
    std::string updated;
    for (Named* widget : {&a, &b, &c}) {
        manager.AddWidget(widget);
        widget->onUpdate = [&updated, widget] { updated += widget->name; };
    }
    a.onUpdate = [&] {
        updated += "a";
        manager.RemoveWidget(&a);
    };
    manager.UpdateFrame();
    EXPECT_EQ(updated, "abc");

    manager.BringToBack(&b);
    b.onUpdate = [&] {
        updated += "b";
        manager.BringToFront(&b);
    };
    updated.clear();
    manager.UpdateFrame();
    EXPECT_EQ(updated, "bc");

    // A modal wait runs the walk again inside itself, and takes the very widget away.
    manager.RemoveAllWidgets();
    for (Widget* widget : {&a, &b, &c}) manager.AddWidget(widget);
    b.onUpdate = [&] { updated += "b"; };
    bool waiting = false;
    a.onUpdate = [&] {
        if (std::exchange(waiting, true)) return;
        updated += "a";
        manager.UpdateFrame();
        manager.RemoveWidget(&a);
        manager.UpdateFrame();
    };
    updated.clear();
    manager.UpdateFrame();
    EXPECT_EQ(updated, "abcbc");
}

TEST_F(WidgetTreeTest, WhoeverDiesFirstLeavesTheOthersWhole) {
    Named child("c");
    {
        Named parent("p");
        auto other = std::make_unique<WidgetManager>(&app);
        other->AddWidget(&parent);
        parent.AddWidget(&child);
        other->SetFocus(&child);
        other = nullptr;
        EXPECT_EQ(child.manager, nullptr);
        child.Resize(0, 0, 10, 10);

        manager.AddWidget(&parent);
        EXPECT_EQ(child.manager, &manager);
        manager.PushModal(&child);
        manager.MouseMove(5, 5);
    }
    EXPECT_EQ(child.parent, nullptr);
    EXPECT_EQ(child.manager, nullptr);
    EXPECT_EQ(manager.over, nullptr);
    EXPECT_EQ(manager.baseModal, nullptr);
    manager.AddWidget(&child);
    Named home("h");
    home.AddWidget(&child);
    EXPECT_FALSE(manager.HasWidget(&child)) << "it has one parent";
}

TEST_F(WidgetTreeTest, FindsTheTopmostWidgetThatCanBeHit) {
    Named below("below"), panel("panel"), button("button");
    below.Resize(0, 0, 100, 100);
    panel.Resize(10, 10, 80, 80);
    button.Resize(20, 20, 20, 20);
    panel.AddWidget(&button);
    manager.AddWidget(&below);
    manager.AddWidget(&panel);
    int x = 0, y = 0;
    EXPECT_EQ(manager.GetWidgetAt(35, 36, &x, &y), &button);
    EXPECT_EQ(Point({x, y}), Point({5, 6}));
    EXPECT_EQ(manager.GetWidgetAt(11, 11), &panel);
    panel.mouseVisible = false;
    EXPECT_EQ(manager.GetWidgetAt(11, 11), &below);
    EXPECT_EQ(manager.GetWidgetAt(35, 35), &button);
    button.mouseInsets = {6, 0, 0, 0};
    EXPECT_EQ(manager.GetWidgetAt(35, 35), &below);
    button.mouseInsets = {};
    button.SetDisabled(true);
    EXPECT_EQ(manager.GetWidgetAt(35, 35), nullptr);
    panel.flagModifier.remove = FlagAllowMouse;
    EXPECT_EQ(manager.GetWidgetAt(35, 35), &below);
}

// Widgets come, go, move, hide and change colour. After each step only dirty ones are drawn, and the picture must be
// the one that drawing everything gives.
TEST_F(WidgetTreeTest, PictureDrawnPiecewiseEqualsTheWholeOne) {
    std::mt19937 random(7);
    auto pick = [&](int count) { return int(random() % count); };
    std::vector<std::unique_ptr<Patch>> patches;
    auto randomRect = [&] { return Rect(pick(200) - 20, pick(150) - 20, 5 + pick(80), 5 + pick(80)); };
    for (int i = 0; i < 14; ++i) {
        patches.push_back(std::make_unique<Patch>());
        patches[i]->hasAlpha = i % 3 == 1;
        patches[i]->color = Color(pick(256), pick(256), pick(256), i % 3 == 1 ? 128 : 255);
        patches[i]->Resize(randomRect());
    }
    patches[0]->Resize(0, 0, 200, 150);
    // The last ones live inside others.
    auto home = [&](int i) -> WidgetContainer& {
        return i < 10 ? static_cast<WidgetContainer&>(manager) : *patches[i - 8];
    };
    for (int i = 0; i < 14; ++i) home(i).AddWidget(patches[i].get());

    Ref<MemoryImage> whole = MakeRef<MemoryImage>(&app);
    whole->Create(200, 150);
    whole->SetImageMode(false, false);
    int drawnWidgets = 0;
    for (int step = 0; step < 3000; ++step) {
        for (int changes = 1 + pick(3); changes > 0; --changes) {
            int i = 1 + pick(13);
            Patch& patch = *patches[i];
            switch (pick(5)) {
            case 0: patch.Resize(randomRect()); break;
            case 1: patch.Move(patch.x + pick(9) - 4, patch.y + pick(9) - 4); break;
            case 2: patch.SetVisible(!patch.visible); break;
            case 3:
                patch.color = Color(pick(256), pick(256), pick(256), patch.color.alpha);
                patch.MarkDirty();
                break;
            case 4:
                if (patch.parent) patch.parent->RemoveWidget(&patch);
                else home(i).AddWidget(&patch);
            }
        }
        for (Widget* widget : manager.children) drawnWidgets += widget->dirty && widget->visible;
        manager.DrawScreen();
        Graphics graphics(whole.Get());
        manager.DrawAllChildren(graphics);
        ASSERT_TRUE(std::equal(whole->GetBits(), whole->GetBits() + 200 * 150, screen->GetBits())) << "step " << step;
    }
    EXPECT_LT(drawnWidgets, 3000 * 5);  // more would mean that everything is always dirty
}

TEST_F(WidgetTreeTest, ReorderingMarksNothing) {
    Named a("a"), b("b");
    for (Widget* widget : {&a, &b}) {
        widget->Resize(0, 0, 10, 10);
        manager.AddWidget(widget);
    }
    manager.DrawScreen();
    manager.BringToFront(&a);
    EXPECT_FALSE(a.dirty || b.dirty);
    EXPECT_FALSE(manager.DrawScreen());
}

TEST_F(WidgetTreeTest, WritesNumbers) {
    Named widget("w");
    const struct {
        int number, digits;
    } cases[] = {{0, 1}, {-5, 1}, {9, 1}, {10, 2}, {99, 2}, {999999999, 9}, {2147483647, 10}};
    for (const auto& test : cases) EXPECT_EQ(widget.CountDigits(test.number), test.digits) << test.number;

    // A strip of ten digits, 4 by 2 pixels each, digit d in the colour d + 1.
    uint32_t bits[80];
    for (int i = 0; i < 80; ++i) bits[i] = 0xFF000000u + i % 40 / 4 + 1;
    Ref<MemoryImage> strip = MakeRef<MemoryImage>(&app);
    strip->SetBits(bits, 40, 2);
    Graphics graphics(screen.Get());
    widget.DrawDigitStripNumber(graphics, 907, 10, 5, strip.Get(), 1);
    const uint32_t row[] = {10, 10, 10, 10, 0, 1, 1, 1, 1, 0, 8, 8, 8, 8, 0};
    for (int i = 0; i < 15; ++i) EXPECT_EQ(Pixel(10 + i, 5), row[i]) << i;
}

TEST_F(WidgetTreeTest, CentersLines) {
    Named widget("w");
    widget.Resize(0, 0, 100, 50);
    Graphics graphics(screen.Get());
    graphics.SetFont(font.Get());
    EXPECT_EQ(widget.WriteCenteredLine(graphics, 30, std::string("abc")), Rect(35, 18, 30, 16));
    EXPECT_EQ(widget.WriteCenteredLine(graphics, 30, std::string("abc"), Color::White, Color::Black, {-2, 3}),
              Rect(33, 18, 32, 19));
}
