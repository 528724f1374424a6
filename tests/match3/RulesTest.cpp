#include <gtest/gtest.h>

#include <set>

#include "framework/app/basics/Helpers.h"
#include "game/minigames/grid/GridDrawer.h"
#include "game/minigames/match3/elements/Match3ElementFactory.h"
#include "game/minigames/match3/plain/Match3ManyEndPlaces.h"
#include "game/minigames/match3/rules/DuelRules.h"
#include "game/minigames/match3/rules/Match3Matcher.h"
#include "tests/TempFolder.h"
#include "tests/match3/TextGrid.h"

using namespace GameMatch3;

TEST(Lines, AreThreeOrMoreInARowOrAColumn) {
    const std::pair<const char*, const char*> beforeAndAfter[] = {
        {"AAAB", "...B"},
        {"AAAAA", "....."},
        {"AABAA", "AABAA"},
        {"AA.A ...B", "AA.A ...B"},
        {"ABC BAC CBA", "ABC BAC CBA"},
        {"ABB ACB AAA", ".BB .CB ..."},
        {"BAB AAA BAB", "B.B ... B.B"},
        {"AAAC CBBB", "...C C..."},
        {"BCAA ABCB", "BCAA ABCB"},
    };
    for (const auto& [before, after] : beforeAndAfter) {
        TypeGrid types = ParseGrid(before);
        for (Point cell : Match3Matcher(types).FindLines()) {
            EXPECT_NE(types.Get(cell), "") << "found twice in " << before;
            types.Set(cell, "");
        }
        EXPECT_EQ(PrintGrid(types), after);
    }
}

TEST(Moves, AreRankedByCoinsAndThenByLength) {
    const std::pair<const char*, const char*> positionAndRanking[] = {
        {"ABC BCA", ""},
        {"AA.A", ""},
        {"AABA", "A "},
        {"A B A A", "A "},
        {"AAB BBA", "A B "},
        {"AABAC CDAEF", "A+ A "},
        {"AABACE66F GDAHIJKL6", "6 A+ A "},
    };
    for (const auto& [position, expected] : positionAndRanking) {
        std::string ranking;
        for (const Move& move : DuelRules::RankMoves(ParseGrid(position)))
            ranking += std::string(move.type) + (move.isLong ? "+ " : " ");
        EXPECT_EQ(ranking, expected) << position;
    }
}

TEST(Moves, NeedALineAndACellBesideIt) {
    const auto canHaveMove = [](int width, int height) {
        for (int position = 0; position < 1 << width * height; ++position) {
            TypeGrid types(width, height);
            for (int cell = 0; cell < width * height; ++cell)
                types.Set({cell % width, cell / width}, position >> cell & 1 ? "A" : "B");
            if (Match3Matcher(types).FindLines().empty() && !ListMoves(types).empty()) return true;
        }
        return false;
    };
    for (int width = 1; width <= 4; ++width)
        for (int height = 1; height <= 4; ++height)
            EXPECT_EQ(HasRoomForMove(width, height), canHaveMove(width, height)) << width << " x " << height;
}

TEST(Turns, PassAfterAPlainLineAndPayForCoins) {
    struct Turn {
        std::vector<std::pair<int, int>> passes;  // elements, and the coins among them
        DuelRules::Side next;
        int player, opponent;
    };
    const Turn duel[] = {
        {{}, DuelRules::Player, 0, 0},
        {{{4, 0}}, DuelRules::Player, 0, 0},
        {{{3, 0}, {3, 0}}, DuelRules::Player, 0, 0},
        {{{3, 3}}, DuelRules::Opponent, 1, 0},
        {{{5, 5}}, DuelRules::Opponent, 1, 3},
        {{{3, 0}}, DuelRules::Player, 1, 3},
        {{{6, 6}}, DuelRules::Player, 5, 3},
        {{{3, 3}, {3, 3}}, DuelRules::Player, 7, 3},  // the second while the coins of the first are still flying
    };
    DuelRules rules(8, 4);
    for (const Turn& turn : duel) {
        for (const auto& [matched, coins] : turn.passes) rules.CountPass(matched, coins);
        rules.OnCoinsArrived();
        rules.EndTurn();
        SCOPED_TRACE(&turn - duel);
        EXPECT_EQ(rules.GetMover(), turn.next);
        EXPECT_EQ(rules.GetProgress(DuelRules::Player), turn.player);
        EXPECT_EQ(rules.GetProgress(DuelRules::Opponent), turn.opponent);
        EXPECT_FALSE(rules.GetWinner());
    }
    EXPECT_EQ(rules.CountLit(DuelRules::Opponent, 4), 1);
    rules.CountPass(5, 5);
    EXPECT_FALSE(rules.GetWinner());
    rules.OnCoinsArrived();
    EXPECT_EQ(rules.GetWinner(), DuelRules::Player);
    EXPECT_EQ(rules.CountLit(DuelRules::Player, 4), 4);
    EXPECT_EQ(DuelRules::GetUsualLimit(10), 6);
    EXPECT_EQ(DuelRules::GetUsualLimit(20), 15);
}

TEST(Opponent, PlaysWellOnlyWhileHeIsBehind) {
    struct Case {
        int player, opponent, moves;
        std::set<long> chosen;
    };
    for (const Case& one : {Case{2, 1, 8, {0}}, Case{1, 2, 8, {5, 6, 7}}, Case{1, 2, 5, {4}}, Case{7, 5, 8, {5, 6, 7}},
                            Case{1, 1, 3, {0, 1, 2}}}) {
        DuelRules rules(8, 4);
        for (int progress : {one.player, one.opponent}) {
            rules.CountPass(3, progress + 2);
            rules.OnCoinsArrived();
            rules.EndTurn();
        }
        const std::vector<Move> ranked(size_t(one.moves));
        std::set<long> chosen;
        for (int i = 0; i < 300; ++i) chosen.insert(&rules.ChooseForOpponent(ranked) - ranked.data());
        EXPECT_EQ(chosen, one.chosen) << one.player << " to " << one.opponent;
    }
}

TEST(Types, AreDrawnByWeight) {
    const Match3Drawer images;
    Match3ElementFactory factory(images);
    EXPECT_EQ(factory.Create(factory.PickType()), nullptr);
    for (const auto& [type, weight] : {std::pair("A", 1.0f), {"B", 0.0f}, {"C", 1.0f}, {"D", 2.0f}})
        factory.AddType(type, weight);
    SRand(1);
    std::map<std::string_view, int> drawn;
    for (int i = 0; i < 4000; ++i) ++drawn[factory.PickType()];
    EXPECT_NEAR(drawn["A"], 1000, 100);
    EXPECT_EQ(drawn["B"], 0);
    EXPECT_NEAR(drawn["D"], 2000, 100);
}

TEST(Types, AreAChoiceOnlyWhenTwoDifferentOnesAreMade) {
    const Match3Drawer images;
    Match3ElementFactory factory(images);
    for (const auto& [type, weight, hasChoice] : {std::tuple("A", 0.0f, false),
                                                  {"B", 1.0f, false},
                                                  {"B", 2.0f, false},
                                                  {"C", 0.0f, false},
                                                  {"C", 1.0f, true}}) {
        factory.AddType(type, weight);
        EXPECT_EQ(factory.HasChoice(), hasChoice) << type << weight;
    }
}

TEST(Cells, BeginAtTheGridsEdge) {
    const GridDrawer cells{100, 50, 20, 10};
    EXPECT_EQ(cells.CellAt({100, 50}), Point(0, 0));
    EXPECT_EQ(cells.CellAt({99, 69}), Point(-1, 1));
    EXPECT_EQ(cells.CellAt({80, 39}), Point(-1, -2));
    EXPECT_EQ(GridDrawer().CellAt({5, 5}), Point(-1, -1));
}

TEST(EndPlaces, FillRowByRow) {
    TempFolder folder;
    folder.Write("places.xml", "<Places><place type='A' x='10' y='20' w='90' h='40' amount='6' rows='2'/>"
                               "<place type='B' w='90' h='30' amount='2' rows='3'/>"
                               "<place type='C' w='90' h='30' amount='2' rows='0'/></Places>");
    XmlFile file("places.xml");
    Match3ManyEndPlaces places(file.GetChild("Places"));
    auto fill = [&](const std::string& type) {
        std::vector<FloatPoint> slots;
        for (; places.HasRoom(type); places.AddOne(type)) slots.push_back(places.SlotPosition(type));
        return slots;
    };
    EXPECT_EQ(fill("A"), (std::vector<FloatPoint>{{10, 20}, {40, 20}, {70, 20}, {10, 40}, {40, 40}, {70, 40}}));
    EXPECT_EQ(fill("B"), (std::vector<FloatPoint>{{0, 0}, {0, 10}}));
    EXPECT_TRUE(fill("stranger").empty());
    EXPECT_FALSE(places.AllFull());
    EXPECT_EQ(fill("C"), (std::vector<FloatPoint>{{0, 0}, {45, 0}}));
    EXPECT_TRUE(places.AllFull());
}
