#include "UiTest.h"
#include "framework/app/basics/TextUtils.h"
#include "framework/ui/controls/EditListener.h"
#include "framework/ui/controls/EditWidget.h"

using namespace Lumo;

namespace {

class Guard : public EditListener {
public:
    void EditTextEntered(int, const std::wstring& text) override { entered = text; }
    bool AllowEditKey(int, int key) override { return key != forbiddenKey; }
    bool AllowEditChar(int, wchar_t character) override { return character != L'#'; }
    bool AllowEditText(int, const std::wstring& text) override { return text != L"bad"; }

    std::wstring entered;
    int forbiddenKey = 0;
};

constexpr int ctrlC = 3, ctrlV = 22, ctrlX = 24, ctrlZ = 26;

}

// A field of 108 by 20: ten characters are visible.
class EditWidgetTest : public UiTest {
protected:
    EditWidgetTest() {
        edit.SetFont(font.Get());
        edit.Resize(0, 0, 108, 20);
        manager.AddWidget(&edit);
        manager.SetFocus(&edit);
    }

    // Plays keys as a keyboard sends them: letters as they are, "<" Left, ">" Right, "{" Home, "}" End, "~" Backspace,
    // "!" Delete, "|" Return. Keys after "S" or "C" are pressed with Shift or Ctrl held, until the next blank.
    void Type(const std::string& keys) {
        const struct {
            char name;
            int key;
            char character;
        } special[] = {{'<', 37, 0}, {'>', 39, 0}, {'{', 36, 0}, {'}', 35, 0},
                       {'~', 8, 8},  {'!', 46, 0}, {'|', 13, 13}};
        for (char name : keys) {
            if (name == 'S') manager.KeyDown(16);
            else if (name == 'C') manager.KeyDown(17);
            else if (name == ' ') manager.KeyUp(16), manager.KeyUp(17);
            else if (auto found = std::find_if(std::begin(special), std::end(special),
                                               [&](auto& one) { return one.name == name; });
                     found != std::end(special))
                Press(found->key, found->character);
            else Press(std::toupper(name), name);
        }
        manager.KeyUp(16);
        manager.KeyUp(17);
    }
    void Press(int key, char character) {
        manager.KeyDown(key);
        if (character) manager.KeyChar(character);
        manager.KeyUp(key);
    }
    // The text with its selection in brackets and the cursor as a bar.
    std::string State() {
        std::wstring state = edit.text;
        const bool forwards = edit.anchor < edit.cursor;
        if (edit.anchor == -1) return WideToUtf8(state.insert(edit.cursor, L"|"));
        state.insert(std::max(edit.anchor, edit.cursor), forwards ? L"|]" : L"]");
        return WideToUtf8(state.insert(std::min(edit.anchor, edit.cursor), forwards ? L"[" : L"[|"));
    }

    Guard guard;
    EditWidget edit{&guard};
};

TEST_F(EditWidgetTest, EditsAsAPlayerExpects) {
    const struct {
        std::wstring start;
        std::string keys, state;
    } cases[] = {
        {L"", "abc", "abc|"},
        {L"", "~!", "|"},
        {L"old", "x", "x|"},
        {L"old", "~", "|"},
        {L"old", "<x", "x|old"},
        {L"old", ">x", "oldx|"},
        {L"abcd", "}<<x~!", "ab|d"},
        {L"abcd", "{S>> ", "[ab|]cd"},
        {L"abcd", "{S>> <", "|abcd"},
        {L"abcd", "{S>> >", "ab|cd"},
        {L"abcd", "{>S}! ", "a|"},
        {L"abcd", "}S<< x", "abx|"},
        {L"one two", "{C> ", "one |two"},
        {L"one two", "}C< ", "one |two"},
        {L"one two", "}SC< ", "one [|two]"},
        {L"one", "}#", "one|"},
        {L"ba", "}d", "ba|"},
    };
    for (const auto& test : cases) {
        edit.SetText(test.start);
        Type(test.keys);
        EXPECT_EQ(State(), test.state) << edit.GetTextUtf8() << " after " << test.keys;
    }
    edit.SetText(L"Tobbe");
    EXPECT_EQ(State(), "[Tobbe|]");
    Type("|");
    EXPECT_EQ(guard.entered, L"Tobbe");
    guard.forbiddenKey = 8;
    Type("}~");
    EXPECT_EQ(State(), "Tobbe|");
}

TEST_F(EditWidgetTest, UndoesWhatWasTypedTogether) {
    Type("abc");
    edit.KeyChar(ctrlZ);
    EXPECT_EQ(edit.text, L"");
    edit.KeyChar(ctrlZ);
    EXPECT_EQ(edit.text, L"abc");
    Type("}~~");
    edit.KeyChar(ctrlZ);
    EXPECT_EQ(edit.text, L"abc");
    Type("{x}y");
    edit.KeyChar(ctrlZ);
    EXPECT_EQ(edit.text, L"xabc");
    app.clipboard = "def";
    edit.KeyChar(ctrlV);
    Type("gh");
    edit.KeyChar(ctrlZ);
    EXPECT_EQ(edit.text, L"xabcdef");

    edit.maxChars = 3;
    for (const char* keys : {"new", "~new", "badr", "newxyz"}) {  // the "d" is refused, "xyz" finds the field full
        edit.SetText(L"old");
        Type(keys);
        edit.KeyChar(ctrlZ);
        EXPECT_EQ(edit.text, L"old") << keys;
    }
}

TEST_F(EditWidgetTest, UsesTheClipboard) {
    edit.SetText(L"abcd");
    Type("{>S> ");
    edit.KeyChar(ctrlC);
    EXPECT_EQ(State(), "a[b|]cd");
    app.clipboard = "x#\xE9\ny";
    edit.KeyChar(ctrlV);
    EXPECT_EQ(State(), "ax\xC3\xA9|cd");
    Type("S} ");
    edit.KeyChar(ctrlX);
    EXPECT_EQ(edit.text, L"ax\xE9");
    edit.KeyChar(ctrlX);
    EXPECT_EQ(edit.text, L"ax\xE9");
}

TEST_F(EditWidgetTest, KeepsItsLimits) {
    edit.maxChars = 8;
    Type("123456789");
    EXPECT_EQ(edit.text, L"12345678");
    edit.maxPixels = 35;
    Type("~");
    EXPECT_EQ(State(), "123|");
    edit.SetFont(font.Get(), font.Get());
    edit.widthLimits[0].width = 20;
    Type("4");
    EXPECT_EQ(State(), "12|");
}

TEST_F(EditWidgetTest, ScrollsToTheCursor) {
    edit.SetText(L"0123456789abcdefghijklmnop", true);
    Type("}");
    EXPECT_GT(edit.leftPosition, 15);
    EXPECT_LT(edit.leftPosition, 26);
    Type("{");
    EXPECT_EQ(edit.leftPosition, 0);
    // One character wider than the field.
    edit.Resize(0, 0, 16, 20);
    Type("}<<<");
    EXPECT_LE(edit.leftPosition, edit.cursor);
    edit.Resize(0, 0, 4, 20);
    edit.Draw(*std::make_unique<Graphics>(screen.Get()));
}

TEST_F(EditWidgetTest, TheMouseSelects) {
    edit.SetText(L"one two");
    manager.MouseMove(30, 10);
    EXPECT_EQ(app.cursorNum, 3);
    manager.MouseDown(26, 10, 1);
    EXPECT_EQ(State(), "on|e two");
    manager.MouseMove(47, 10);
    EXPECT_EQ(State(), "on[e |]two");
    manager.MouseUp(47, 10, 1);
    EXPECT_EQ(State(), "on[e |]two");
    Click(56, 10);
    EXPECT_EQ(State(), "one t|wo");
    Click(56, 10, 2);
    EXPECT_EQ(State(), "one [two|]");
    edit.passwordChar = L'*';
    Click(56, 10, 2);
    EXPECT_EQ(State(), "one t[w|]o") << "where a password's words end is not shown";
}

TEST_F(EditWidgetTest, IsDrawnWithABlinkingCursor) {
    edit.SetText(L"ab");
    Type("}");
    EXPECT_EQ(Drawn(5, 5), 0u) << "text";
    EXPECT_EQ(Drawn(24, 5), 0u) << "cursor";
    EXPECT_EQ(Drawn(26, 5), 0xFFFFFFu);
    Update(41);
    EXPECT_EQ(Drawn(24, 5), 0xFFFFFFu);
    Update(41);
    EXPECT_EQ(Drawn(24, 5), 0u);
    Type("S{ ");
    EXPECT_EQ(Drawn(5, 5), 0xFFFFFFu) << "selected text";
    EXPECT_EQ(Drawn(13, 5), 0u) << "selection";
    manager.SetFocus(nullptr);
    EXPECT_EQ(Drawn(13, 5), 0xFFFFFFu);
}

TEST_F(EditWidgetTest, AnEmptyFieldShowsItsCursorAtOnce) {
    edit.SetText(L"");
    EXPECT_EQ(Drawn(4, 5), 0u);
    Update(41);
    EXPECT_EQ(Drawn(4, 5), 0xFFFFFFu);
}

TEST_F(EditWidgetTest, AFieldWithoutWidthOrHeightPaintsNothingBesideItself) {
    edit.SetColor(EditWidget::OutlineColor, Color::White);
    for (const Rect place : {Rect(50, 50, 0, 20), Rect(50, 50, 30, 0)}) {
        edit.Resize(place.x, place.y, place.width, place.height);
        manager.MarkAllDirty();
        EXPECT_EQ(Drawn(49, 50) | Drawn(50, 49), 0u) << place.width;
    }
}
