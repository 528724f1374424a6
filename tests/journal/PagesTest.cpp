#include "game/graphic/GameCursor.h"
#include "game/menus/journal/JournalTypesetter.h"
#include "tests/journal/JournalSitting.h"

// Pages of 200 by 100 at (10, 20) and (310, 20), and pictures of 44 by 44.
class Typesetting : public JournalSitting {
protected:
    Typesetting() { Start(); }

    std::vector<JournalSpread> Set(std::string blocks) {
        for (size_t at; (at = blocks.find("<P")) != std::string::npos;)
            blocks.replace(at, 2, "<Block image='interface/journal/needle_1'");
        game.Write("set.xml", "<Layout left_page='10,20' right_page='310,20' width='200' height='100'>"
                              "<Numbers left='0,0,50,40' right='400,0,50,40'/></Layout>"
                              "<Default interval='5' color='112233FF'/>" +
                                  blocks);
        XmlFile file("set.xml");
        return JournalTypesetter::Set(App(), file.GetChild("Layout"), file);
    }
    // Each item as "spread:x,y", from the bottom up.
    std::string Places(const std::string& blocks) {
        std::string places;
        const std::vector<JournalSpread> spreads = Set(blocks);
        for (size_t i = 0; i < spreads.size(); ++i)
            for (const JournalItem& item : spreads[i].items)
                places += testing::PrintToString(i) + ":" + testing::PrintToString(item.graphic->topLeft.x) + "," +
                          testing::PrintToString(item.graphic->topLeft.y) + " ";
        return places;
    }
};

TEST_F(Typesetting, BlocksFindTheirPageAndPlace) {
    const std::pair<const char*, const char*> cases[] = {
        {"<P/><P/><P/><P/><P/>", "0:88,20 0:88,69 0:388,20 0:388,69 1:88,20 "},
        {"<P align='1'/><P align='2'/>", "0:166,20 0:10,69 "},
        {"<P page_break='1'/><P page_break='1'/>", "0:388,20 1:88,20 "},
        {"<P interval='12'/><P/>", "0:88,20 0:88,76 "},
        {"<P interval='13'/><P/>", "0:88,20 0:388,20 "},
        {"<P interval='32'/><P gap='20'/>", "0:88,20 0:88,96 "},
        {"<P interval='33'/><P gap='20'/>", "0:88,20 0:388,20 "},
        {"<P offset='-3,4'/><P/>", "0:85,24 0:88,73 "},
        {"<P scale='0.5'/><P/>", "0:99,20 0:88,47 "},
        {"<P scale='3'/>", "0:344,20 "},
        {"<P abs='1' offset='1,500'/><P/><P abs='-1' offset='2,0'/><P/>", "0:90,20 0:88,20 0:88,69 0:89,520 "},
        {"<Block level='2'/><Block text='a' width='50'/>", "0:85,20 "},
    };
    for (const auto& [blocks, places] : cases) EXPECT_EQ(Places(blocks), places) << blocks;
}

TEST_F(Typesetting, TextsWrapAndPagesAreNumbered) {
    const auto spreads = Set("<Block text='word' color='445566FF' alpha='90'/><Block text='word word' width='45'/>"
                             "<P page_break='1'/><P page_break='1'/>");
    ASSERT_EQ(spreads.size(), 2u);
    const JournalItem &line = spreads[0].items[0], &lines = spreads[0].items[1];
    EXPECT_EQ(line.graphic->color, Color(0x44, 0x55, 0x66, 90));
    EXPECT_EQ(line.alpha, 90);
    EXPECT_EQ(lines.graphic->color, Color(0x11, 0x22, 0x33, 255));
    EXPECT_GT(lines.graphic->GetHeight(), line.graphic->GetHeight() * 3 / 2);
    EXPECT_EQ(spreads[1].numbers[0]->GetText() + spreads[1].numbers[1]->GetText(), "34");
    EXPECT_EQ(spreads[1].numbers[1]->topLeft.x, 400);
}

TEST_F(Typesetting, EntriesAppearWithTheirLevel) {
    const auto spreads = Set("<P/><P/><P/><P/><P level='3'/><P/><P level='2'/>");
    EXPECT_TRUE(spreads[0].IsUnlocked(0));
    EXPECT_FALSE(spreads[1].IsUnlocked(1.99f));
    EXPECT_TRUE(spreads[1].IsUnlocked(1.9995f));
    EXPECT_TRUE(spreads[1].items[0].IsWritten(2.96f));
    EXPECT_FALSE(spreads[1].items[0].IsWritten(2.9f));
}

// A book of seven spreads, which open at the values 0, 1, 3, 4, 6, 8 and 10.
class Paging : public JournalSitting {
protected:
    Paging() {
        const std::string picture = "<Block image='interface/journal/needle_1' ";
        std::string pages = picture + "/>";
        for (const char* level : {"0", "1", "2", "3", "4", "4", "5", "6", "7", "8", "9", "10", "11"})
            pages += picture + "page_break='1' level='" + level + "'/>";
        game.Write(cText, pages);
    }
};

TEST_F(Paging, GoesAsFarAsTheBookIsWritten) {
    Start();
    Profile().journalValue = 9;
    Read();
    using enum K7Journal::ButtonId;
    const std::pair<K7Journal::ButtonId, int> turns[] = {
        {PreviousId, -1}, {FastBackId, -1},    {FastForwardId, 4}, {PreviousId, 3}, {FastForwardId, 5},
        {NextId, -1},     {FastForwardId, -1}, {FastBackId, 1},    {FastBackId, 0}, {NextId, 1}};
    for (const auto& [button, spread] : turns) EXPECT_EQ(Turn(button), spread) << button;
    EXPECT_EQ(Profile().journalPage, 1);
}

TEST_F(Paging, IgnoresClicksWhileALeafTurns) {
    Start();
    Profile().journalValue = 11;
    Read();
    const Point next = *Journal().FindPlaceOf(K7Journal::NextId), close = *Journal().FindPlaceOf(K7Journal::CloseId);
    for (Point place : {next, next, close}) player->Click(place);
    player->Wait(0.1f);
    player->KeepFrame("turning");
    player->Wait(2);
    EXPECT_EQ(Journal().GetCurrentSpread(), 1);
    player->Click(next);
    player->Wait(2);
    EXPECT_EQ(Journal().GetCurrentSpread(), 2);
}

TEST_F(Paging, ALeafIsSolidUntilItHasTurned) {
    Start();
    std::string layers, list;
    for (const std::string name : {"a", "b", "c", "d"}) {
        layers += "<Layer name='" + name + "' path='interface/journal/needle_1'/>";
        list += "<List layer='" + name + "'/>";
    }
    game.Write("leaf.xml", layers);
    game.Write("leaf_meta.xml", "<Layout list_time='0.4'>" + list + "</Layout>");
    ispy::Level scene;
    XmlFile meta;
    scene.Load("leaf.xml", meta);
    PageFlip flip;
    flip.Load(meta.GetChild("Layout"), scene);
    const auto getStrength = [&](const char* name) {
        const ispy::Layer& picture = *scene.FindLayer(name);
        return picture.visible ? picture.graphic->color.alpha : 0;
    };
    for (const bool isForward : {true, false}) {
        flip.Start(isForward, false);
        for (int step = 1; step < 30; ++step) {
            flip.Update(0.01f);
            EXPECT_TRUE(std::ranges::any_of(std::array{"a", "b", "c", "d"}, [&](const char* name) {
                return getStrength(name) == 255;
            })) << step;
        }
        flip.Start(isForward, true);
        for (int step = 1; step < 120; ++step) {
            flip.Update(0.01f);
            EXPECT_LT(std::min(getStrength("a"), getStrength("d")), 200) << step;  // each hides a page
        }
    }
}

TEST_F(Paging, APictureOverItsButtonsTakesNoClicksFromThem) {
    game.Append(cScene, "<Layer name='shade' path='interface/journal/book' x='0' y='12'/>");
    Start();
    Profile().journalValue = 11;
    Read();
    EXPECT_EQ(Turn(K7Journal::NextId), 1);
}

TEST_F(Paging, TheButtonUnderTheMouseLightsUpAgainInSilence) {
    Start();
    Profile().journalValue = 11;
    Read();
    for (int spread = 1; spread < 4; ++spread) {
        EXPECT_EQ(Turn(K7Journal::NextId), spread);
        EXPECT_EQ(App().RequestedCursor, CursorHand);
    }
    EXPECT_EQ(player->TimesHeard("buttonhover"), 1);
}

TEST_F(Paging, AButtonGoesOutWhenThePointerLeavesTheWindow) {
    Start();
    Read();
    player->Move(*Journal().FindPlaceOf(K7Journal::CloseId));
    EXPECT_EQ(App().RequestedCursor, CursorHand);
    App().widgetManager->MouseExit();
    EXPECT_EQ(App().RequestedCursor, CursorPointer);
}

TEST_F(Paging, OpensAtTheNewsOrWhereThePlayerLeftOff) {
    Start();
    const struct {
        float value, news;
        int page, opened;
    } cases[] = {{11, 4, 6, 2}, {11, 4.5f, 0, 3}, {11, 99, 3, 0}, {11, -1, 3, 3}, {11, -1, 2'000'000'000, 6},
                 {4, -1, 6, 3}, {11, -1, -7, 0}};
    for (const auto& each : cases) {
        Profile().journalValue = each.value;
        Profile().journalShownValue = each.news;
        Profile().journalPage = each.page;
        Read();
        EXPECT_EQ(Journal().GetCurrentSpread(), each.opened) << each.news << " " << each.page;
        EXPECT_EQ(Profile().journalPage, each.opened);
        EXPECT_EQ(Profile().journalShownValue, -1);
    }
}

TEST_F(Paging, ASpreadThatHasFadedIsWholeWhenTheBookOpensThere) {
    Start();
    Profile().journalValue = 11;
    Read();
    ASSERT_EQ(Turn(K7Journal::NextId), 1);
    ASSERT_TRUE(CloseJournal(*player));
    Profile().journalPage = 0;
    Read();
    EXPECT_EQ(Journal().GetSpreads()[0].items.back().graphic->color.alpha, 255);
    EXPECT_EQ(Journal().GetSpreads()[0].numbers[0]->color.alpha, 255);
}

TEST_F(Paging, ClickAreasActAsButtonsWhereverTheBookLies) {
    game.Replace(cLayout, "<Appearing ", "<ClickArea rect='100,100,50,50' id='302'/><Appearing pos='20,-10' ");
    Start({.level = "One", .commandLine = "-developer"});  // a developer may read everything
    Read();
    for (const auto& [place, spread] : {std::pair{Point{119, 90}, 0}, {{170, 139}, 0}, {{120, 90}, 1}}) {
        player->Click(place);
        player->Wait(1);
        EXPECT_EQ(Journal().GetCurrentSpread(), spread);
    }
    EXPECT_TRUE(CloseJournal(*player));
}

TEST_F(Paging, TheTimePlayedRunsOnAndItsTextIsNoFormat) {
    game.Replace(cLayout, "JOURNAL_TIME", ":lvl:%n %s %s");
    Start();
    Profile().StartClock();
    Profile().timePlayed = 3715;
    Read();
    EXPECT_EQ(Journal().GetGameTimeText(), "%n 1 : 01 %s");
    player->Wait(10);
    EXPECT_EQ(Journal().GetGameTimeText(), "%n 1 : 02 %s");
}

using SampleBook = JournalSitting;

TEST_F(SampleBook, GivesEachLevelAPageToItself) {
    Start({.level = "Oswin's Boat"});
    Profile().journalValue = 99;
    Read();
    const int last = int(Journal().GetSpreads().size()) - 1;
    do {
        const auto& items = Journal().GetSpreads()[Journal().GetCurrentSpread()].items;
        const bool isLast = Journal().GetCurrentSpread() == last;  // it ends where the story does
        EXPECT_TRUE(isLast || std::ranges::count(items, 0, &JournalItem::abs) == 8);
        player->KeepFrame("spread-" + std::to_string(Journal().GetCurrentSpread()));
    } while (Turn(K7Journal::NextId) > 0);
    EXPECT_EQ(Journal().GetCurrentSpread(), last);
    EXPECT_EQ(player->TakeErrors(), "");
}
