#include "game/shell/story/Texts.h"
#include "game/shell/texts/LevelNames.h"
#include "game/shell/texts/Texts.h"
#include "tests/shell/ShellApp.h"

TEST(TextsTest, FindsTextsById) {
    TempFolder folder;
    folder.Write(
        "texts.xml",
        "<text id='HELLO' value='Hello %PLAYERNAME%, %PLAYERNAME%'/><text id='A' value='1'/><text id='A' value='2'/>"
        "<text id='INCORRECT_APPLY_1' value='No.'/><text id='NOT_INCORRECT_APPLY' value='Never.'/>");
    Texts texts("texts.xml", [] { return "Mirela"; });
    EXPECT_EQ(texts.Get("HELLO"), "Hello Mirela, %PLAYERNAME%");
    EXPECT_EQ(texts.Get("A"), "2");
    EXPECT_EQ(texts.Get("a"), "Undefined text: a");
    EXPECT_EQ(&texts.Find("a"), &StringMapFindRef({}, "a"));
    EXPECT_EQ(texts.RandomIncorrectApply(), "No.");
    texts.SetIfPresent("A", "3");
    texts.SetIfPresent("B", "3");
    EXPECT_EQ(texts.Get("A"), "3");
    EXPECT_EQ(texts.Find("B"), "");
    EXPECT_EQ(Texts("missing.xml", nullptr).RandomIncorrectApply(), "");
}

TEST(TextsTest, NamesLevels) {
    TempFolder folder;
    folder.Write(
        "names.xml",
        "<text id='Quay' value='The Quay'/><level id='Quay' name='Old'/><level id='Harbour' name='The Harbour'/>");
    const LevelNames names = LevelNames::Load("names.xml");
    EXPECT_EQ(FindOrKey(names, "Quay"), "The Quay");
    EXPECT_EQ(FindOrKey(names, "Harbour"), "The Harbour");
    EXPECT_EQ(FindOrKey(names, "Loft"), "Loft");
}

TEST(StoryTextsTest, ReadsDialogs) {
    TempFolder folder;
    folder.Write("story.txt",
                 "\xEF\xBB\xBFIntro\r\nHero[yesno]: Shall we go?\r\n# a comment\r\n\r\nBye\nGuide: See you\n  "
                 "\nIntro\nHero: Again \xFF" +
                     std::string(5000, 'x') + "\nHero: End");
    story::Texts texts;
    texts.Load("story.txt");
    texts.Load("missing.txt");
    const story::Texts::Dialog* intro = texts.FindDialog(" Intro ");
    ASSERT_TRUE(intro && texts.FindDialog("Bye"));
    EXPECT_EQ(intro->size(), 2u);
    EXPECT_EQ(intro->front().GetTextUtf8().substr(0, 10), " Again \xEF\xBF\xBD");
    EXPECT_EQ(texts.FindDialog("Bye")->front().GetCharacter(), L"Guide");
    EXPECT_EQ(texts.FindDialog("intro"), nullptr);

    folder.Write("marked.txt", "\xEF\xBB\xBF# A comment\nGreeting\nGuide: Good evening");
    texts.Load("marked.txt");
    EXPECT_TRUE(texts.FindDialog("Greeting"));
}

TEST(StoryTextsTest, ReadsTags) {
    using story::DialogLine;
    const DialogLine line =
        DialogLine::Parse(L"Hero [solo][300,200][snd,a1.ogg][mirror_v][no_mirror_v][next]: Hi: you");
    EXPECT_EQ(line.character, L"Hero ");
    EXPECT_EQ(line.text, L" Hi: you");
    EXPECT_EQ(line.GetButtonsUtf8(), "next");
    EXPECT_EQ(line.position, (Point{300, 200}));
    EXPECT_EQ(line.number, 300);
    EXPECT_TRUE(line.solo);
    EXPECT_EQ(line.voice, "sounds\\dialogs\\a1.ogg");
    EXPECT_EQ(line.mirrorVertical, 0);
    EXPECT_EQ(line.mirrorHorizontal, -1);

    EXPECT_EQ(DialogLine::Parse(L"A[snd,a1.ogg][300,200]: x").position, (Point{0, 0}));
    EXPECT_EQ(DialogLine::Parse(L"A[0]: x").number, -1);
    EXPECT_EQ(DialogLine::Parse(L"A[snd,\"b.ogg\"]: x").voice, "sounds\\dialogs\\b.ogg");
    EXPECT_EQ(DialogLine::Parse(L"Hero[a:b]: x").text, L"b]: x");
    EXPECT_EQ(DialogLine::Parse(L"Hero[a:b]: x").character, L"Hero");
    EXPECT_EQ(DialogLine::Parse(L"only a name").text, L"");

    const story::DialogSwap swap = DialogLine::Parse(L"A[swapnext,\"left\",2.5,\"right\"]: x").swap;
    EXPECT_TRUE(swap.active);
    EXPECT_EQ(swap.firstName + "|" + swap.secondName, "left|right");
    EXPECT_EQ(swap.number, 2.5f);
    EXPECT_EQ(DialogLine::Parse(L"A[swapnext]: x").swap.number, 1);
}
