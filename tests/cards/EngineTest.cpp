#include <gtest/gtest.h>

#include "game/minigames/cards/engine/AnimatedCards.h"
#include "game/minigames/cards/engine/Deck.h"
#include "game/minigames/cards/engine/FlyingGroup.h"
#include "game/minigames/cards/engine/GroupHighlightEffect.h"
#include "game/minigames/cards/engine/Motions.h"
#include "tests/cards/Piles.h"

using namespace cards;

TEST(Card, KeepsItsOldSideUntilTheRollHasEnded) {
    CardBox box;
    Card& card = box.Make(5);
    card.Turn(Card::Face);
    EXPECT_TRUE(card.IsTurnDone());
    card.Turn(Card::Back);
    RunFor(card, 0.25f);
    card.Turn(Card::Back);
    EXPECT_NEAR(card.scaleX, 0, 0.01);
    EXPECT_TRUE(card.IsFaceUp());
    RunFor(card, 0.26f);
    EXPECT_FALSE(card.IsFaceUp());
    EXPECT_TRUE(card.IsTurnDone());
    EXPECT_EQ(card.scaleX, 1);
}

TEST(Card, IsHitWithinItsTurnedOutline) {
    CardBox box;
    Card& card = box.Make(5);
    card.SetHome({100.9f, 100.9f});
    EXPECT_TRUE(card.HitTest(64, 50));
    EXPECT_FALSE(card.HitTest(136, 100));
    card.SetAngle(1.5708f);
    EXPECT_TRUE(card.HitTest(145, 100));
    EXPECT_FALSE(card.HitTest(100, 145));
}

TEST(Deck, BringsACardInFlightToRestFaceDown) {
    CardBox box;
    Card& card = box.Make(5);
    card.Lay(Card::Back);
    card.Turn(Card::Face);
    GlideTo(card, {700, 700}, {0, 0.5f});
    RunFor(card, 0.1f);
    Deck deck;
    deck.AddCard(card);
    RunFor(deck, 1);
    EXPECT_FALSE(card.IsFaceUp());
    EXPECT_EQ(card.GetTopLeft(), FloatPoint(0, 0));
}

TEST(Group, DrawsNeitherWhatIsHiddenNorWhatFlies) {
    CardBox box;
    Group pile;
    pile.offset = {0, 1};
    pile.threshold = {2, 2};
    const CardList all = box.Fill(pile, {0, 1, 2, 3, 4, 5}).cards;
    EXPECT_EQ(pile.GetVisibleCards(), (CardList{all[1], all[3], all[5]}));
    AnimatedCards flying;
    flying.Add(*all[5]);
    EXPECT_EQ(pile.GetVisibleCards(), (CardList{all[0], all[2], all[4]}));
}

TEST(Group, LaysACardByTheHomeOfTheOneBelow) {
    CardBox box;
    Group pile;
    pile.position = {10, 20};
    pile.offset = {0, 22};
    box.Fill(pile, {2}).TopCard()->SetCenter(500, 500);
    EXPECT_EQ(box.Fill(pile, {3}).TopCard()->GetTopLeft(), FloatPoint(10, 42));
}

TEST(AnimatedCards, LetGoOfACardWhoseFlightWasCutShort) {
    CardBox box;
    Group pile;
    Card& card = *box.Fill(pile, {2}).TopCard();
    GlideTo(card, {700, 700}, {0, 0.5f});
    AnimatedCards flying;
    flying.Add(card);
    RunFor(flying, 0.1f);
    EXPECT_FALSE(flying.IsEmpty());
    GroupHighlightEffect().Highlight(&pile, false);
    RunFor(flying, 0.01f);
    EXPECT_TRUE(flying.IsEmpty());
    EXPECT_FALSE(card.animated);
}

TEST(FlyingGroup, EndsWhereItsLeaderHasTakenIt) {
    CardBox box;
    FlyingGroup pile;
    Card& leader = box.Make(0);
    box.Fill(pile, {2}).SetLeader(leader);
    GlideBy(leader, {300, -40}, {0, 1});
    for (int step = 0; step < 200 && !pile.IsLeaderIdle(); ++step) {
        leader.Update(0.01f);
        pile.Update(0.01f);
    }
    EXPECT_NEAR(pile.position.x, 300, 0.01);
    EXPECT_NEAR(pile.TopCard()->GetTopLeft().y, -40, 0.01);
}
