#include <set>

#include "framework/app/basics/Helpers.h"
#include "game/boards/panels/ScoreSheet.h"
#include "game/minigames/cards/pairs/CardsBoard.h"
#include "tests/tiles/OneLevel.h"

namespace {

class Solitaire : public OneLevel<CardsBoard> {
protected:
    static constexpr const char *cLevel = "minigames/patience.xml", *cLayout = "minigames/patience/layout.xml";

    Solitaire() : OneLevel("Patience") {}

    // The deal begins with three of a kind.
    void Rig(const std::string& layout) {
        game.Replace(cLevel, "<win/>", "<loss/>");
        game.Write(cLayout, layout);
    }
    // Only four cards, of which no two make a pair.
    void MakeHopeless(int shuffles) {
        std::string level = game.Read(cLevel);
        size_t fifth = 0;
        for (int i = 0; i < 5; ++i) fifth = level.find("<card ", fifth + 1);
        game.Write(cLevel, level.erase(fifth, level.find("</Cards>") - fifth));
        game.Replace(cLevel, "num=\"2\"", "num='" + std::to_string(shuffles) + "'");
        game.Write(cLayout, "<Group><Card x='300' y='200'/><Card x='300' y='230'/></Group>");
    }

    const Cards& Table() { return Board().GetCards(); }
    const DeckCards& Deck() { return Table().GetDeck(); }
    void ClickStock() {
        DealFromStock(*player);
        player->Wait(0.4f);
    }
    void ClickShuffle() { player->Click(MiddleOf(Board().GetShuffleButton().GetRect())); }
    std::multiset<const CardGraphic*> InPlay() {
        const auto cards = Table().GetCardsInPlay();
        return {cards.begin(), cards.end()};
    }
    bool OffersLoss() {
        return player->Find<FourStateButton>([](FourStateButton& button) { return button.label == "Give up"; });
    }
};

TEST(SolitaireDeal, ChanceIsHelpedAsTheFileAsks) {
    for (unsigned seed = 1; seed <= 100; ++seed) {
        SeedCRand(seed);
        for (DealKind kind : {DealKind::Free, DealKind::Loss, DealKind::Win}) {
            const std::vector<CardIdentity> order = MakeDealOrder(kind);
            std::set<int> cards, valuesByGroup;
            for (const auto [value, suit] : order) cards.insert(suit * 13 + value);
            for (int i = 0; i < 31; ++i) valuesByGroup.insert(std::min(i / 4, 6) * 13 + order[size_t(i)].value);
            EXPECT_EQ(cards.size(), 52u);
            EXPECT_TRUE(kind != DealKind::Win || valuesByGroup.size() == 31);
            EXPECT_TRUE(kind != DealKind::Loss || order[0].value + order[1].value + order[2].value == 0);
        }
    }
}

TEST_F(Solitaire, TheSampleIsWonByMouseAndNoCardIsLostOrDoubled) {
    int givenUp = 0, shuffles = 0;
    for (unsigned seed = 1; seed <= CountSeeds(); ++seed) {
        Sit(seed);
        Profile().SetLevelCompleted(level, false);
        ASSERT_EQ(player->TakeErrors(), "");
        for (int move = 0; move < 3000 && ClickThrough(*player) && !Board().HasEnded(); ++move) {
            if (seed == 1 && move == 12) player->KeepFrame("patience");
            MakeSolitaireMove(*player);
            const auto cards = InPlay();
            ASSERT_EQ(std::set(cards.begin(), cards.end()).size(), cards.size());
            ASSERT_EQ(int(cards.size()), 52 - 2 * player->TimesHeard("puzzlematch"));
            player->Wait(0.03f * float(move % 7));
        }
        givenUp += !Table().IsTableEmpty();
        shuffles += Board().result.hintsUsed;
        const int pointsForTime = Board().GetStatistic(ScoreSheet::TimeRow);
        player->Wait(1);
        EXPECT_EQ(Board().GetStatistic(ScoreSheet::TimeRow), pointsForTime);
        if (seed == 1) player->KeepFrame("patience_end");
        ASSERT_TRUE(WinSolitaire(*player)) << seed;
        EXPECT_TRUE(IsCompleted());
    }
    RecordProperty("given up", givenUp);
    RecordProperty("shuffles", shuffles);
    EXPECT_LE(givenUp, int(CountSeeds()) / 10);
}

TEST_F(Solitaire, ClicksSelectDeselectAndPair) {
    Rig("<Group><Card x='200' y='200'/><Card x='210' y='200'/></Group><Group><Card x='400' y='200'/></Group>");
    Sit();
    const auto cards = Table().GetCardsInPlay();
    EXPECT_FALSE(cards[0]->IsFaceUp());
    EXPECT_EQ(Deck().stock.cards[8]->GetPosition().x, 458);
    const struct {
        Point at;
        Player::Button button;
        const CardGraphic* selected;
    } clicks[] = {{{168, 200}, Player::Left, nullptr},  {{400, 200}, Player::Right, nullptr},
                  {{400, 200}, Player::Left, cards[2]}, {{700, 300}, Player::Left, cards[2]},
                  {{400, 200}, Player::Left, nullptr},  {{210, 200}, Player::Left, cards[1]}};
    for (const auto& [at, button, selected] : clicks) {
        player->Click(at, button);
        EXPECT_EQ(Table().GetSelected(), selected) << at.x;
    }
    const int score = Board().GetScorePanel()->GetScore();
    player->Click({400, 200});
    player->Wait(0.4f);
    EXPECT_TRUE(cards[0]->IsFaceUp());
    EXPECT_EQ(Board().GetCounter().GetDigits(), "02/03");
    EXPECT_EQ(Board().GetScorePanel()->GetScore(), score + 300);
}

TEST_F(Solitaire, AClickTakesTheCardThatIsSeenThere) {
    const auto card = [](int x, int y = 200) { return StrFormat("<Card x='%d' y='%d'/>", x, y); };
    const struct {
        const char* scale;
        std::string layout;
        Point click;
        int taken;  // -1: none
    } cases[] = {
        {"1", "<Group>" + card(200) + card(245) + "</Group>", {215, 200}, 1},
        {"1", "<Group>" + card(200) + card(245) + "</Group>", {170, 200}, 0},
        {"0.7", "<Group>" + card(200) + card(232) + "</Group>", {215, 200}, 1},
        {"0.7", "<Group>" + card(200) + "</Group>", {160, 200}, -1},
        {"1", "<Group>" + card(200) + "</Group><Group>" + card(210) + "</Group>", {200, 200}, 1},
        {"1", "<Group>" + card(200) + card(245) + card(245, 210) + "</Group>", {215, 150}, -1},  // a closed one's edge
    };
    const std::string intact = game.Read(cLevel);
    for (const auto& [scale, layout, click, taken] : cases) {
        game.Write(cLevel, intact);
        ReplaceAll(cLevel, "initial_scale=\"1\"", StrFormat("initial_scale='%s'", scale));
        game.Write(cLayout, layout);
        Sit();
        player->Click(click);
        EXPECT_EQ(Table().GetSelected(), taken < 0 ? nullptr : Table().GetCardsInPlay()[size_t(taken)]) << layout;
    }
}

TEST_F(Solitaire, TwoCardsOfTheDeckAreNoPairAndACoveredOneIsNotKeptSelected) {
    Rig("<Group><Card x='200' y='200'/></Group>");
    const auto top = [&](size_t pile) { return Deck().piles[pile].cards.back(); };
    const auto hasTwins = [&] {
        const auto& stock = Deck().stock.cards;
        for (size_t i = stock.size(); i >= 2; i -= 2)
            if (stock[i - 1]->GetValue() == stock[i - 2]->GetValue()) return true;
        return false;
    };
    unsigned seed = 0;
    do Sit(++seed);
    while (!hasTwins());
    do ClickStock();
    while (top(0)->GetValue() != top(1)->GetValue());
    ClickCard(*player, *top(0));
    ClickCard(*player, *top(1));
    EXPECT_EQ(InPlay().size(), 52u);
    EXPECT_FALSE(Table().GetSelected());

    int flops = player->TimesHeard("card_flop");
    for (bool takesBack = false; !takesBack;) {
        takesBack = Deck().IsStockEmpty();
        ClickCard(*player, *top(0));
        ASSERT_EQ(Table().GetSelected(), top(0));
        ClickStock();
        EXPECT_FALSE(Table().GetSelected());
        EXPECT_EQ(player->TimesHeard("card_flop"), ++flops);
    }
    EXPECT_EQ(Deck().stock.cards.size(), 51u);
    EXPECT_TRUE(std::ranges::none_of(Deck().stock.cards, &CardGraphic::IsFaceUp));
}

TEST_F(Solitaire, TheShuffleButtonGoesOutWhenThePointerIsOnItsNeighbour) {
    Sit();
    const Point shuffle = MiddleOf(Board().GetShuffleButton().GetRect());
    const auto* menu = player->Find<FourStateButton>([](FourStateButton& button) { return button.label == "Menu"; });
    ASSERT_TRUE(menu);
    player->Move(shuffle);
    player->Move(Player::CenterOf(*menu));
    const int heard = player->TimesHeard("buttonhover");
    player->Move(shuffle);
    EXPECT_EQ(player->TimesHeard("buttonhover"), heard + 1);
}

TEST_F(Solitaire, EveryUncoveredCardOfAGroupCountsAsAMove) {
    Rig("<Group><Card x='200' y='200'/><Card x='300' y='200'/></Group>");
    Sit();
    EXPECT_TRUE(Table().HasPairOnTable());
}

TEST_F(Solitaire, AShuffleLeavesTheScreenAndFillsTheSamePlaces) {
    Sit();
    const auto before = Table().GetCardsInPlay();
    const auto describe = [&] {
        std::vector<std::tuple<int, int, bool>> places;
        for (const CardGraphic* card : Table().GetCardsInPlay())
            places.emplace_back(MiddleOf(card->GetRect()).x, MiddleOf(card->GetRect()).y, card->IsFaceUp());
        return places;
    };
    const auto places = describe();
    DealFromStock(*player);
    ClickShuffle();
    ClickShuffle();
    EXPECT_EQ(Board().GetShuffleButton().GetCount(), 1);
    const auto isOnScreen = [](const CardGraphic* card) { return RectsIntersect(card->GetRect(), {0, 0, 1024, 768}); };
    EXPECT_TRUE(player->WaitUntil([&] { return std::ranges::none_of(before, isOnScreen); }, 2));
    ASSERT_TRUE(player->WaitUntil([&] { return !Table().IsShuffling() && Table().IsIdle(); }));
    EXPECT_EQ(describe(), places);
    EXPECT_NE(Table().GetCardsInPlay(), before);
    EXPECT_THAT(Table().GetCardsInPlay(), testing::UnorderedElementsAreArray(before));
}

TEST_F(Solitaire, WithoutAMoveThePlayerIsSentToTheShuffleAndThenMayGiveUp) {
    MakeHopeless(1);
    Sit();
    Profile().SetHelpSeen("minigameShuffle", true);  // in match three
    EXPECT_TRUE(player->WaitUntil([&] { return Board().IsTeaching(); }, 10));
    ASSERT_TRUE(ClickThrough(*player));
    EXPECT_FALSE(OffersLoss());
    ClickShuffle();
    player->Wait(1);
    EXPECT_FALSE(OffersLoss()) << "the shuffle may yet help";
    ASSERT_TRUE(player->WaitUntil([&] { return OffersLoss(); }, 3));
    EXPECT_TRUE(Board().IsTeaching());
    player->Wait(3);
    player->KeepFrame("patience_loss");
    EXPECT_TRUE(WinSolitaire(*player));
}

TEST_F(Solitaire, WithoutAButtonToGiveUpAStuckLevelEndsByItself) {
    MakeHopeless(0);
    ReplaceAll(cLevel, "loss_button", "other");
    Sit();
    EXPECT_TRUE(player->WaitUntil([&] { return Board().HasEnded(); }, 3));
    EXPECT_TRUE(WinSolitaire(*player));
    EXPECT_TRUE(IsCompleted());
}

TEST_F(Solitaire, AFileWithoutAGameIsLeftAndALayoutTooLargeIsCut) {
    std::string cards;
    for (int i = 0; i < 60; ++i) cards += "<Card y='200'/>";
    game.Write(cLayout, "<Group>" + cards + "</Group>");
    Start();
    EXPECT_EQ(Table().TableCount(), 52);
    EXPECT_THAT(player->TakeErrors(), testing::HasSubstr("no card left"));
    ExpectToSurviveWildNumbers(cLevel, [&] {
        if (!Board().IsStuck()) MakeSolitaireMove(*player);  // to give up would count as a win
    });
    game.Write(cLayout, "<Group><Card");
    ExpectToLeaveWithoutWin();
    game.Remove(cLevel);
    ExpectToLeaveWithoutWin();
}

}
