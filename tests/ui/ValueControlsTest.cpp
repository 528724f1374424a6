#include <functional>

#include "UiTest.h"
#include "framework/ui/controls/ListListener.h"
#include "framework/ui/controls/ListWidget.h"
#include "framework/ui/controls/ScrollbarWidget.h"
#include "framework/ui/controls/Slider.h"
#include "framework/ui/controls/SliderListener.h"

using namespace Lumo;

namespace {

class ValueNotes : public ScrollListener, public SliderListener, public ListListener {
public:
    void ScrollPositionChanged(int, double position) override { Note("at", position); }
    void SliderValueChanged(int, double value) override { Note("value", value); }
    void ListItemClicked(int, int row, int clicks) override { Note("click" + std::to_string(clicks) + "row", row); }
    void ListRemoved(int id) override { Note("removed", id); }
    void ListHighlightChanged(int, int from, int to) override { Note("from" + std::to_string(from) + "to", to); }

    std::string Take() { return std::exchange(text, ""); }

private:
    void Note(const std::string& what, double value) {
        std::string number = std::to_string(value);
        number.erase(number.find_last_not_of('0') + 1);
        text += what + (number.back() == '.' ? number.substr(0, number.size() - 1) : number) + " ";
    }
    std::string text;
};

}

class ValueControlsTest : public UiTest {
protected:
    struct Step {
        std::function<void()> act;
        std::string notes;
    };
    void Play(const std::vector<Step>& steps) {
        int number = 0;
        for (const Step& step : steps) {
            step.act();
            EXPECT_EQ(notes.Take(), step.notes) << "step " << number;
            ++number;
        }
    }
    ValueNotes notes;
};

// A bar of 10 by 120 at (100, 0): its track is 100 long and begins at 10.
TEST_F(ValueControlsTest, ScrollbarScrolls) {
    ScrollbarWidget bar(&notes);
    bar.ResizeScrollbar(100, 0, 10, 120);
    manager.AddWidget(&bar);
    EXPECT_TRUE(bar.disabled && bar.decrementButton.disabled);
    EXPECT_EQ(bar.GetThumbSize(), 0);
    Play({
        {[&] { Click(105, 115); }, ""},
        {[&] { bar.SetMaxValue(20), bar.SetPageSize(20); }, ""},
        {[&] { EXPECT_EQ(bar.GetThumbPosition(), 10); }, ""},
        {[&] { bar.SetPageSize(5); }, ""},
        {[&] { EXPECT_EQ(bar.GetThumbSize(), 25); }, ""},
        {[&] { Click(105, 115); }, "at1 "},
        {[&] { Click(105, 5); }, "at0 "},
        {[&] { bar.SetValue(99); }, "at15 at15 "},
        {[&] { EXPECT_TRUE(bar.AtBottom()); }, ""},
        // The thumb, at 85, is dragged up by 50 of the 75 pixels that it can move, and then past the end.
        {[&] { manager.MouseDown(105, 90, 1), manager.MouseMove(105, 40); }, "at5 "},
        {[&] { manager.MouseMove(105, -50); }, "at0 at0 "},
        {[&] { manager.MouseUp(105, -50, 1); }, ""},
        // Below the thumb: one page at once, then after 25 updates one every 5 until it is under the mouse.
        {[&] { manager.MouseDown(105, 100, 1); }, "at5 "},
        {[&] { Update(24); }, ""},
        {[&] { Update(1); }, "at10 "},
        {[&] { Update(4); }, ""},
        {[&] { Update(1); }, "at15 "},
        {[&] { Update(50); }, ""},
        {[&] { manager.MouseUp(105, 100, 1); }, ""},
        // An arrow repeats with every update.
        {[&] { manager.MouseDown(105, 5, 1), Update(24); }, "at14 "},
        {[&] { Update(3); }, "at13 at12 at11 "},
        {[&] { manager.MouseUp(105, 5, 1), Update(30); }, ""},
        {[&] { bar.SetHideWhenNoScroll(true), bar.SetMaxValue(5); }, "at0 "},
        {[&] { EXPECT_FALSE(bar.visible || bar.incrementButton.visible); }, ""},
        {[&] { bar.SetMaxValue(6), bar.GoToBottom(); }, "at1 "},
        {[&] { EXPECT_TRUE(bar.visible && bar.incrementButton.visible); }, ""},
    });
}

TEST_F(ValueControlsTest, ScrollbarIsDrawn) {
    ScrollbarWidget bar(nullptr);
    bar.SetHorizontal(true);
    bar.ResizeScrollbar(0, 100, 120, 12);
    bar.SetMaxValue(20);
    bar.SetPageSize(10);
    manager.AddWidget(&bar);
    EXPECT_EQ(Drawn(15, 106), 0xD4D4D4u) << "thumb";
    EXPECT_EQ(Drawn(100, 106), 0xE8E8E8u) << "track";
    EXPECT_EQ(Drawn(4, 106), 0u) << "the arrow's tip";
    EXPECT_EQ(Drawn(3, 106), 0xD4D4D4u);
    manager.MouseDown(100, 106, 1);
    EXPECT_EQ(Drawn(100, 106), 0xD4D4D4u);
    EXPECT_EQ(Drawn(15, 106), 0xE8E8E8u);
}

// A list of 100 by 40, a page of two rows.
TEST_F(ValueControlsTest, ListShowsSelectsAndScrolls) {
    ListWidget list(font.Get(), &notes);
    ScrollbarWidget bar(&list);
    list.scrollbar = &bar;
    list.Resize(0, 0, 100, 40);
    for (const char* line : {"a", "b", "c", "d", "e", "f", "g", "h"}) list.AddLine(line, false);
    for (Widget* widget : std::initializer_list<Widget*>{&list, &bar}) manager.AddWidget(widget);
    EXPECT_EQ(list.pageSize, 2);
    manager.SetFocus(&list);
    Play({
        {[&] { manager.MouseMove(50, 10); }, "from-1to0 "},
        {[&] { EXPECT_EQ(app.cursorNum, 1); }, ""},
        {[&] { Click(50, 25, 2); }, "from0to1 click2row1 "},
        {[&] { manager.MouseWheel(-1); }, ""},
        {[&] { EXPECT_EQ(list.position, 5); }, ""},
        {[&] { manager.MouseMove(50, 26); }, "from1to6 "},
        {[&] { list.RemoveLine(6), list.RemoveLine(6); }, ""},
        {[&] { Click(50, 26); }, "from-1to5 click1row5 "},
        {[&] { manager.MouseMove(150, 26); }, "from5to-1 "},
        {[&] { manager.MouseWheel(1); }, ""},
        {[&] { EXPECT_EQ(list.position, 0); }, ""},
        {[&] { manager.RemoveWidget(&list); }, "removed0 "},
    });
}

TEST_F(ValueControlsTest, ListIsDrawn) {
    ListWidget list(font.Get(), &notes);
    list.Resize(0, 0, 100, 40);
    list.AddLine("a", false);
    list.AddLine("b", false);
    list.SetColor("b", Color(0xFF0000));
    list.SetSelect(0);
    manager.AddWidget(&list);
    EXPECT_EQ(Drawn(5, 6), 0xFFFFFFu) << "selected text";
    EXPECT_EQ(Drawn(50, 6), 0x80u) << "selection";
    EXPECT_EQ(Drawn(5, 22), 0xFF0000u);
    manager.MouseMove(50, 25);
    EXPECT_EQ(Drawn(5, 22), 0xC000u) << "highlighted";
    list.alignment = ListWidget::AlignRight;
    list.MarkDirty();
    EXPECT_EQ(Drawn(87, 22), 0xC000u);
    EXPECT_EQ(list.GetOptimalWidth(), 26);
    EXPECT_EQ(list.GetOptimalHeight(), 40);
}

TEST_F(ValueControlsTest, ColumnsShareTheirRows) {
    ListWidget names(font.Get(), &notes), scores(font.Get(), nullptr);
    names.nextColumn = &scores;
    scores.previousColumn = &names;
    scores.minSortKeyLength = 3;
    const struct { const char *name, *score; } players[] = {{"b", "7"}, {"a", "12"}, {"c", "100"}, {"B", "12"}};
    for (const auto& player : players) scores.SetLine(names.AddLine(player.name, true), player.score);
    auto table = [&] {
        std::string text;
        for (int row = 0; row < names.GetLineCount(); ++row)
            text += names.GetStringAt(row) + scores.GetStringAt(row) + " ";
        return text;
    };
    EXPECT_EQ(table(), "B12 a12 b7 c100 ");
    scores.Sort(false);
    EXPECT_EQ(table(), "c100 B12 a12 b7 ");
    names.sortByNextColumn = true;
    names.Sort(true);
    EXPECT_EQ(table(), "b7 B12 a12 c100 ");
    scores.SetSelect(3);
    names.RemoveLine(0);
    EXPECT_EQ(table(), "B12 a12 c100 ");
    EXPECT_EQ(names.selectedRow, -1) << "there is no such row any more";
    scores.RemoveAll();
    EXPECT_EQ(table(), "");
}

// A slider of 100 by 10 with a thumb of 20.
TEST_F(ValueControlsTest, SliderSlides) {
    Slider slider(Striped({0xFF0000, 0xFF00, 0xFF}, 10, 10), Striped({0xFFFFFF}, 20, 10), 1, &notes);
    slider.Resize(0, 0, 100, 10);
    manager.AddWidget(&slider);
    auto check = [&](double value, int cursor) {
        EXPECT_DOUBLE_EQ(slider.value, value);
        EXPECT_EQ(app.cursorNum, cursor);
    };
    Play({
        {[&] { manager.MouseMove(5, 5), check(0, 1); }, ""},
        {[&] { manager.MouseDown(5, 5, 1), check(0, 2); }, ""},
        {[&] { manager.MouseMove(45, 5); }, "value0.5 "},
        {[&] { manager.MouseMove(150, 50), check(1, 2); }, "value1 "},
        {[&] { manager.MouseUp(150, 50, 1), check(1, 0); }, "value1 "},
        {[&] { manager.MouseMove(10, 5), check(1, 13); }, ""},
        {[&] { manager.MouseDown(10, 5, 1), check(0.1, 14); }, ""},
        {[&] { manager.MouseUp(10, 5, 1); }, "value0.1 "},
        {[&] { slider.SetValue(-3), check(0, 1); }, ""},
    });
    slider.SetValue(0.5);
    EXPECT_EQ(Drawn(5, 5), 0xFF0000u);
    EXPECT_EQ(Drawn(30, 5), 0xFF00u);
    EXPECT_EQ(Drawn(50, 5), 0xFFFFFFu);
    EXPECT_EQ(Drawn(85, 5), 0xFF00u);
    EXPECT_EQ(Drawn(95, 5), 0xFFu);

    // Too small for its thumb.
    slider.Resize(0, 0, 20, 10);
    manager.MouseDown(5, 5, 1);
    manager.MouseMove(15, 5);
    EXPECT_EQ(slider.value, 0);
}
