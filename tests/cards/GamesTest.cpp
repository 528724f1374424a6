#include <cstdlib>
#include <random>
#include <set>

#include "game/graphic/GameCursor.h"
#include "game/ispy/Level.h"
#include "game/minigames/cards/games/Divination2x2.h"
#include "game/minigames/cards/games/FairwaySolitaire.h"
#include "game/minigames/cards/games/MahjongSolitaire.h"
#include "tests/cards/AtTheTable.h"

using namespace cards;

namespace {

constexpr const char *cCornersFile = "minigames/four_corners_meta.xml", *cFairwayFile = "minigames/fairway_meta.xml",
                     *cHouseFile = "minigames/house_of_cards_meta.xml";

std::vector<const Group*> PilesOf(const CardGame& game) {
    std::vector<const Group*> piles{&game.deck};
    auto add = [&](const auto& some) {
        for (const Group& pile : some) piles.push_back(&pile);
    };
    if (auto* corners = dynamic_cast<const Divination2x2*>(&game)) add(corners->piles);
    if (auto* fairway = dynamic_cast<const FairwaySolitaire*>(&game)) {
        add(fairway->tablePiles);
        piles.push_back(&fairway->waste);
    }
    if (auto* mahjong = dynamic_cast<const MahjongSolitaire*>(&game)) {
        add(mahjong->layout.piles);
        add(mahjong->layout.openPiles);
    }
    return piles;
}

CardList CardsOf(const CardGame& game) {
    CardList all = game.FinalCards();
    for (const Group* pile : PilesOf(game)) all.insert(all.end(), pile->cards.begin(), pile->cards.end());
    return all;
}

// No card appears twice, and only the game of pairs may have lost some, two of one value at a time.
void ExpectWholeDeck(const CardGame& game) {
    const CardList all = CardsOf(game);
    EXPECT_EQ(std::set(all.begin(), all.end()).size(), all.size());
    const bool losesPairs = dynamic_cast<const MahjongSolitaire*>(&game);
    for (int value = 2; value <= 14; ++value) {
        const auto left = std::ranges::count(all, value, &Card::value);
        EXPECT_TRUE(left == 4 || (losesPairs && left % 2 == 0)) << left << " of value " << value;
    }
}

int CountSeeds() { return std::getenv("ORVESSA_SEEDS") ? std::atoi(std::getenv("ORVESSA_SEEDS")) : 2; }

}

struct EveryGame : AtTheTable, testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(, EveryGame, testing::Values("Tea House", "The Fairway", "House of Cards"));

TEST_P(EveryGame, IsWonByMouse) {
    const std::string level = GetParam();
    Sit(level);
    ASSERT_TRUE(ClickThrough(*player));
    player->Wait(1.2f);
    player->KeepFrame(level + " 1 start");
    ASSERT_TRUE(player->WaitUntil([&] { return player->Screen<BaseBoard>()->IsTeaching(); }));
    player->Wait(1);
    player->KeepFrame(level + " 2 tip");
    for (int click = 0; click < 11; ++click) {
        ASSERT_TRUE(AwaitTurn());
        player->Click(*NextCardClick(Played()));
    }
    player->Wait(0.3f);
    player->KeepFrame(level + " 3 play");
    ASSERT_TRUE(PlayDivination(*player));
    player->KeepFrame(level + " 4 end");
    EXPECT_EQ(Played().FinalCards().size(), 4u);
    for (const Card* card : Played().FinalCards()) {
        EXPECT_TRUE(card->IsFaceUp());
        EXPECT_EQ(card->color, Color::White);
        EXPECT_TRUE(Rect(312, 48, 400, 552).Contains(int(card->center.x), int(card->center.y)));
    }
    const int pairsGone = (52 - int(CardsOf(Played()).size())) / 2;
    EXPECT_EQ(player->TimesHeard("cards_disappear"), pairsGone + 1);
    EXPECT_EQ(player->TakeErrors(), "");
    ASSERT_TRUE(SeeOut(*player));
    EXPECT_TRUE(IsCompleted(level));
    EXPECT_EQ(player->App().Profiles->GetCurrent().journalValue > 0, level == "Tea House");
}

// ORVESSA_SEEDS=100 plays more games.
TEST_P(EveryGame, SurvivesClicksAtAnyMoment) {
    for (int seed = 1; seed <= CountSeeds(); ++seed) {
        SCOPED_TRACE(seed);
        Sit(GetParam(), seed + 1);
        std::mt19937 chance(seed);
        for (int click = 0; click < 500 && !Played().IsFinished() && ClickThrough(*player); ++click) {
            const std::vector<const Group*> piles = PilesOf(Played());
            const FloatPoint corner = piles[chance() % 3 ? chance() % piles.size() : 0]->position;
            const Point anywhere{int(corner.x + chance() % 90) - 9, int(corner.y + chance() % 118) - 9};
            player->Click(chance() % 4 ? anywhere : NextCardClick(Played()).value_or(anywhere));
            player->Wait(0.01f * float(chance() % 12));
        }
        ASSERT_TRUE(PlayDivination(*player));
        ExpectWholeDeck(Played());
    }
}

TEST_P(EveryGame, LetsGoOfACardWhenThePointerLeavesTheTable) {
    Sit(GetParam());
    ASSERT_TRUE(AwaitTurn());
    player->Move(*NextCardClick(Played()));
    EXPECT_EQ(player->App().RequestedCursor, CursorHand);
    player->Move({500, 700});
    EXPECT_EQ(player->App().RequestedCursor, CursorPointer);
    player->Wait(0.6f);
    for (const Group* pile : PilesOf(Played())) EXPECT_FALSE(pile->TopCard() && pile->TopCard()->IsScaled());
}

TEST_F(AtTheTable, OnlyThePartnersOfAPickedPileCanFollowIt) {
    Change(cCornersFile, "<EndActions", R"(<Predefined><First suit="0" value="2"/><First suit="0" value="3"/>
        <First suit="0" value="4"/><First suit="1" value="5"/></Predefined><EndActions)");
    Change("minigames/deck.xml", R"x(<Card [^>]*(value="([6-9]|1.)"|suit="[23]")[^>]*>)x", "");
    Sit("Four Corners");
    ASSERT_TRUE(AwaitTurn());
    auto& game = Played<Divination2x2>();
    auto& piles = game.piles;
    ASSERT_EQ(piles[2].TopCard()->suit, piles[0].TopCard()->suit);
    ASSERT_NE(piles[3].TopCard()->suit, piles[0].TopCard()->suit);
    player->Move(TopCardOf(piles[1]));
    EXPECT_EQ(player->App().RequestedCursor, CursorHand);
    player->Wait(0.6f);
    EXPECT_EQ(player->TimesHeard("card_activate"), 3);
    for (int pile : {3, 1, 1, 3, 2, 0}) player->Click(TopCardOf(piles[pile]));
    EXPECT_EQ((std::array{piles[0].Size(), piles[1].Size(), piles[2].Size(), piles[3].Size()}),
              (std::array{1, 2, 2, 1}));
}

TEST_F(AtTheTable, EndActionsRunWhenNoPairIsLeft) {
    Change(cCornersFile, "<EndActions[^>]*>", R"(<EndActions><Action name="removelayer" layer="doily"/></EndActions>)");
    Sit("Four Corners");
    ASSERT_TRUE(AwaitTurn());
    const ispy::Level& scene = *player->Screen<K7Divination>()->scene;
    EXPECT_TRUE(scene.FindLayer("doily"));
    ASSERT_TRUE(PlayDivination(*player));
    EXPECT_FALSE(scene.FindLayer("doily"));
}

TEST_F(AtTheTable, AClickJustAfterTheLastCardLosesNoFortune) {
    Sit("Four Corners");
    const auto& game = Played<Divination2x2>();
    const auto isOver = [&] { return game.GetState() == Divination2x2::State::Over; };
    while (!player->WaitUntil(isOver, 1.5f)) {
        ASSERT_TRUE(AwaitTurn());
        player->Click(*NextCardClick(game));
    }
    for (unsigned message : {platform::WM_LBUTTONDOWN, platform::WM_LBUTTONUP})  // a Click would come a step later
        player->Post(message, 0, 300 << 16 | 500);
    ASSERT_TRUE(PlayDivination(*player));
    EXPECT_EQ(game.FinalCards().size(), 4u);
}

TEST_F(AtTheTable, TheFairwayRefusesAWrongCardAndHintsAtTheRightOnes) {
    Sit("The Fairway");
    ASSERT_TRUE(AwaitTurn());
    auto& game = Played<FairwaySolitaire>();
    auto canPlay = [&](const Group& pile) { return FairwaySolitaire::CanPlay(pile, game.waste); };
    player->Click(TopCardOf(*std::ranges::find_if_not(game.tablePiles, canPlay)));
    player->Wait(0.5f);
    player->KeepFrame("The Fairway 5 wrong");
    EXPECT_EQ(player->TimesHeard("div_card_wrong"), 1);
    EXPECT_EQ(game.waste.Size(), 1);
    player->Wait(8);
    for (const Group& pile : game.tablePiles) {
        EXPECT_EQ(pile.TopCard()->IsScaled(), canPlay(pile));
        EXPECT_EQ(std::ranges::count_if(pile.cards, &Card::IsFaceUp), 1);
    }
    EXPECT_EQ(game.deck.TopCard()->IsScaled(), std::ranges::none_of(game.tablePiles, canPlay));
}

TEST_F(AtTheTable, TheWasteIsTurnedOverWithCardsStillInFlight) {
    Sit("The Fairway");
    ASSERT_TRUE(AwaitTurn());
    auto& game = Played<FairwaySolitaire>();
    const Card* first = game.waste.TopCard();
    const Point deck = TopCardOf(game.deck);
    for (int clicks = game.deck.Size() + 1; clicks > 0; --clicks) player->Click(deck);
    ASSERT_TRUE(AwaitTurn());
    EXPECT_EQ(game.waste.cards, CardList{const_cast<Card*>(first)});
    for (const Card* card : game.deck.cards) {
        EXPECT_FALSE(card->IsFaceUp());
        EXPECT_TRUE(card->HitTest(deck.x, deck.y));
    }
}

TEST_F(AtTheTable, AHouseWithoutAMoveIsDealtAnewAndForgetsTheSelection) {
    int value = 0;
    std::string deck = R"(<Cards back="minigames/deck/back">)";
    while (++value <= 30) deck += R"(<Card image="minigames/deck/clubs_2" value=")" + std::to_string(value) + "\"/>";
    data.Write("minigames/deck.xml", deck + "</Cards>");
    Sit("House of Cards");
    EXPECT_NE(player->TakeErrors().find("more cards in the deck"), std::string::npos);
    player->App().SetTips(false);
    ASSERT_TRUE(AwaitTurn());
    auto& game = Played<MahjongSolitaire>();
    const CardList before = game.layout.piles.front().cards;
    player->Click(TopCardOf(game.layout.openPiles.back()));
    ASSERT_TRUE(game.GetSelectedPile());
    player->Wait(0.5f);
    player->KeepFrame("House of Cards 5 selected");
    player->Click({game.GetDeckPlace().x + 5, game.GetDeckPlace().y + 60});
    EXPECT_EQ(game.GetState(), MahjongSolitaire::State::InAir);
    ASSERT_TRUE(AwaitTurn());
    EXPECT_FALSE(game.GetSelectedPile());
    EXPECT_NE(game.layout.piles.front().cards, before);
    EXPECT_EQ(game.deck.Size(), 3);
    for (const auto& pile : game.layout.piles) {
        EXPECT_EQ(pile.Size(), pile.goal ? 3 : 1);
        EXPECT_EQ(pile.TopCard()->IsFaceUp(), !pile.IsLocked());
    }
}

TEST_F(AtTheTable, AFoundCardFreesThePileUnderIt) {
    Change(cHouseFile, "<Group[^>]*>", "");
    Change(cHouseFile, "<Final", R"(<Group name="a" goal="1" count="2" position="500,200" lock="b"/>
        <Group name="b" goal="1" count="1" position="500,150"/><Group goal="1" count="2" position="600,200"/>
        <Group goal="1" count="2" position="700,200"/><Final)");
    Sit("House of Cards");
    ASSERT_TRUE(AwaitTurn());
    player->Wait(0.6f);
    EXPECT_TRUE(Played<MahjongSolitaire>().layout.piles.front().TopCard()->IsFaceUp());
}

TEST_F(AtTheTable, ASingleGoalCardIsFoundOnlyOnceItIsUncovered) {
    Change(cHouseFile, "<Group[^>]*>", "");
    Change(cHouseFile, "<Final", R"(<Group goal="1" count="1" position="500,200" lock="lid"/>
        <Group name="lid" count="1" position="500,150"/><Group goal="1" count="2" position="600,200"/>
        <Group goal="1" count="2" position="700,200"/><Group goal="1" count="2" position="400,200"/><Final)");
    Sit("House of Cards");
    ASSERT_TRUE(AwaitTurn());
    player->App().SetTips(false);
    const auto& game = Played<MahjongSolitaire>();
    const Group &covered = game.layout.piles[0], &lid = game.layout.piles[1];
    while (!lid.IsEmpty()) {
        ASSERT_EQ(covered.Size(), 1);
        player->Click(*NextCardClick(game));
        ASSERT_TRUE(player->WaitUntil([&] { return lid.IsEmpty() || NextCardClick(game); }));
    }
    ASSERT_TRUE(PlayDivination(*player));
}

TEST_F(AtTheTable, GamesEndWithoutHoldersAndEffects) {
    for (const auto& [level, file] :
         {std::pair("Four Corners", cCornersFile), {"The Fairway", cFairwayFile}, {"House of Cards", cHouseFile}}) {
        Change(file, R"( (holder|move|particles)="[^"]*")", "");
        Sit(level);
        ASSERT_TRUE(PlayDivination(*player)) << level;
        EXPECT_EQ(Played().FinalCards().size(), 4u);
    }
}

TEST_F(AtTheTable, ALevelThatCannotBePlayedIsToldAndLeftWithoutAWin) {
    const struct {
        const char *level, *file, *pattern, *by, *told;
    } cases[] = {
        {"Four Corners", cCornersFile, "</Game>", "", "four_corners_meta.xml"},
        {"Four Corners", cCornersFile, "2x2", "poker", "no card game \"poker\""},
        {"Four Corners", cCornersFile, "<Cards[^>]*>", "", "too few cards"},
        {"Four Corners", cCornersFile, "<Group[^>]*>", "", "four \"Group\""},
        {"Four Corners", "minigames/deck.xml", "clubs_7", "clubs_77", "a face and a back"},
        {"The Fairway", cFairwayFile, "count=\"6\"", "count=\"2000000000\"", "too few cards"},
        {"The Fairway", cFairwayFile, "count=\"6\"", "count=\"-1\"", "two cards or more"},
        {"House of Cards", cHouseFile, "<Opened[^>]*>", "", "\"Opened\""},
        {"House of Cards", cHouseFile, "goal=\"1\"", "", "goals"},
        {"House of Cards", cHouseFile, "name=\"0_600\"", "name=\"0_600\" lock=\"1_558\"", "under itself"},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.told);
        const std::string intact = data.Read(one.file);
        Change(one.file, one.pattern, one.by);
        Sit(one.level);
        EXPECT_TRUE(player->WaitUntil([&] { return !player->Screen<K7Divination>(); }));
        EXPECT_NE(player->TakeErrors().find(one.told), std::string::npos);
        EXPECT_FALSE(IsCompleted(one.level));
        data.Write(one.file, intact);
    }
}

TEST_F(AtTheTable, AGameMayLieInAFileOfItsOwnAndBeNamedInAnyCase) {
    data.Write("minigames/game.xml", data.Read(cFairwayFile));
    Change(cFairwayFile, "<Goal", R"(<Game type="FairWay" path="minigames/game.xml"/><Goal)");
    Sit("The Fairway");
    EXPECT_EQ(Played<FairwaySolitaire>().tablePiles.size(), 6u);
}
