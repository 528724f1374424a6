#include <gtest/gtest.h>

#include <algorithm>
#include <climits>

#include "framework/app/basics/Helpers.h"
#include "game/minigames/cards/board/Reading.h"
#include "game/minigames/cards/games/Divination2x2.h"
#include "game/minigames/cards/games/FairwaySolitaire.h"
#include "game/minigames/cards/games/MahjongLayout.h"
#include "tests/cards/Piles.h"

using namespace cards;

TEST(Rules2x2, OfferEachPileWithTheLaterOnesOfItsSuit) {
    const std::pair<std::string, std::string> cases[] = {
        {"0123", ""}, {"0120", "ad "}, {"0101", "ac bd "}, {"1110", "abc bc "}, {"2222", "abcd bcd cd "}};
    for (const auto& [suits, expected] : cases) {
        CardBox box;
        std::array<Divination2x2::Group2x2, 4> piles;
        for (int i = 0; i < 4; ++i) piles[i].AddCard(box.Make(2, suits[i] - '0'));
        std::string lists;
        for (const auto& partners : Divination2x2::FindPairs(piles)) {
            for (Group* pile : partners) lists += char('a' + (static_cast<Divination2x2::Group2x2*>(pile) - &piles[0]));
            lists += ' ';
        }
        EXPECT_EQ(lists, expected) << suits;
    }
}

TEST(Rules2x2, ArrangingKeepsEveryCardOfADeckOfAnySize) {
    for (int size = 0; size <= 52; ++size) {
        SeedCRand(size);
        CardBox box;
        CardList deck;
        for (int i = 0; i < size; ++i) deck.push_back(&box.Make(2 + i / 4, i % 4));
        const CardList before = deck;
        ArrangeFor2x2(deck, {{1, 2}, {9, 9}}, {{0, 2}, {3, 2}, {2, 2}, {0, 3}, {1, 3}});
        EXPECT_TRUE(std::ranges::is_permutation(deck, before)) << size;
    }
}

TEST(Rules2x2, TheNamedCardsComeFirstAndLast) {
    CardBox box;
    CardList deck;
    for (int value = 2; value <= 9; ++value) deck.push_back(&box.Make(value));
    ArrangeFor2x2(deck, {{0, 4}, {0, 2}}, {{0, 8}, {0, 7}});
    // With one suit the first two piles are covered every time.
    EXPECT_EQ((std::array{deck[7]->value, deck[6]->value, deck[1]->value, deck[0]->value}), (std::array{4, 2, 8, 7}));
}

TEST(Rules2x2, TheFirstFourComeAndTheLastRemainForWhoeverCoversTheFirstPairEachTime) {
    const std::vector<CardName> first{{0, 2}, {0, 4}, {1, 5}, {2, 6}}, last{{2, 14}, {0, 3}, {3, 9}, {1, 11}};
    for (unsigned seed = 1; seed <= 20; ++seed) {
        SeedCRand(seed);
        CardBox box;
        Deck deck;
        for (int suit = 0; suit < 4; ++suit)
            for (int value = 2; value <= 14; ++value) deck.AddCard(box.Make(value, suit));
        deck.Shuffle();
        ArrangeFor2x2(deck.cards, first, last);
        std::array<Divination2x2::Group2x2, 4> piles;
        for (auto& pile : piles) pile.AddCard(*deck.TakeTop());
        for (size_t i = 0; i < piles.size(); ++i) EXPECT_TRUE(first[i].Names(piles[i].TopCard())) << seed << " " << i;
        for (auto pairs = Divination2x2::FindPairs(piles); !pairs.empty() && !deck.IsEmpty();
             pairs = Divination2x2::FindPairs(piles))
            for (size_t i : {0, 1}) pairs[0][i]->AddCard(*deck.TakeTop());
        for (size_t i = 0; i < piles.size(); ++i) EXPECT_TRUE(last[i].Names(piles[i].TopCard())) << seed << " " << i;
    }
}

TEST(RulesFairway, ACardGoesOnItsNeighbourUnlessItIsThePilesLast) {
    const struct {
        std::vector<int> pile, waste;
        bool plays;
    } cases[] = {{{9, 3}, {2}, true},   {{9, 13}, {14}, true},
                 {{9, 2}, {14}, true},  {{9, 14}, {2}, true},
                 {{9, 7}, {7}, false},  {{8, 5}, {7}, false},
                 {{9, 3}, {14}, false}, {{3}, {2}, false},
                 {{9, 3}, {}, false},   {{9, INT_MAX}, {INT_MIN}, false}};
    for (const auto& one : cases) {
        CardBox box;
        Group pile, waste;
        EXPECT_EQ(FairwaySolitaire::CanPlay(box.Fill(pile, one.pile), box.Fill(waste, one.waste)), one.plays)
            << &one - cases;
    }
}

// "Roof" lies on "left", and "right" is free.
struct SmallHouse : MahjongLayout {
    SmallHouse() {
        for (Pile* pile : {&left, &right, &roof}) pile->count = 1;
        left.lockers = {&roof};
    }
    Pile &left = piles.emplace_back(), &right = piles.emplace_back(), &roof = piles.emplace_back();
    Group &open = openPiles.emplace_back(), &otherOpen = openPiles.emplace_back();
    CardBox box;
};

TEST(RulesMahjong, AMoveNeedsAFreeCardAndAPartnerAnywhereButUnderAnother) {
    const struct {
        std::vector<int> left, right, roof, open, deck;
        bool hasMove;
    } cases[] = {
        {{2}, {3}, {3}, {}, {}, true},          {{3}, {3}, {4}, {}, {}, false},    {{3}, {3}, {}, {}, {}, true},
        {{2}, {3}, {4}, {4, 9}, {}, true},      {{2}, {3}, {4}, {}, {3, 9}, true}, {{2}, {3}, {4}, {2}, {2}, false},
        {{2}, {4, 3}, {4}, {9, 9}, {9}, false},
    };
    for (const auto& one : cases) {
        SmallHouse house;
        Group deck;
        house.box.Fill(house.left, one.left);
        house.box.Fill(house.right, one.right);
        house.box.Fill(house.roof, one.roof);
        house.box.Fill(house.open, one.open);
        EXPECT_EQ(house.HasMove(house.box.Fill(deck, one.deck)), one.hasMove) << &one - cases;
    }
}

TEST(RulesMahjong, TwoOpenPilesMakeNoPair) {
    SmallHouse house;
    for (Group* pile : std::array<Group*, 3>{&house.right, &house.open, &house.otherOpen}) house.box.Fill(*pile, {7});
    EXPECT_TRUE(house.CanPair(house.open, house.right));
    EXPECT_FALSE(house.CanPair(house.open, house.otherOpen));
    EXPECT_FALSE(house.CanPair(house.right, house.right));
    EXPECT_FALSE(house.CanPair(house.right, house.box.Fill(house.roof, {8})));
}

TEST(RulesMahjong, PilesAreDealtFromBelow) {
    SmallHouse house;
    EXPECT_FALSE(house.NeedsCard(house.roof));
    EXPECT_FALSE(house.NeedsCard(house.box.Fill(house.left, {2})));
    EXPECT_TRUE(house.NeedsCard(house.roof));
    EXPECT_TRUE(house.CanBeDealt());
    house.roof.lockers = {&house.left};
    EXPECT_FALSE(house.CanBeDealt());
}

TEST(Reading, FillsInThreeNumbersAndNothingElse) {
    const std::pair<const char*, const char*> cases[] = {{"A_%d_%d", "A_1_12"},
                                                         {"%02d%i%u%d", "01127%d"},
                                                         {"%s%n 5%% %d%", "%s%n 5% 1%"},
                                                         {"%999999999d", "%999999999d"}};
    for (const auto& [format, expected] : cases) EXPECT_EQ(Reading::FillIn(format, {1, 12, 7}), expected);
}
