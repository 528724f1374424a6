#include "tests/player/plays/TeaGames.h"

#include "game/minigames/cards/fortunes/DivinationBoard.h"
#include "game/minigames/cards/pairs/CardsBoard.h"
#include "game/minigames/cards/tiles/K7Majong.h"
#include "tests/player/plays/Boards.h"

namespace {

std::optional<std::pair<const CardGraphic*, const CardGraphic*>> FindCardPair(const Cards& cards) {
    const std::vector<CardGraphic*> onTable = cards.GetOpenTableCards();
    std::vector<CardGraphic*> open = onTable;
    for (const DeckCards::Pile& pile : cards.GetDeck().piles)
        if (!pile.cards.empty()) open.push_back(pile.cards.back());
    for (const CardGraphic* second : open)
        for (const CardGraphic* first : onTable)
            if (first != second && first->GetValue() == second->GetValue()) return std::pair(first, second);
    return {};
}

}

Point MiddleOf(const Rect& rect) { return {rect.x + rect.width / 2, rect.y + rect.height / 2}; }

void TakeTilePair(Player& player) {
    const K7Majong& board = *player.Screen<K7Majong>();
    if (board.GetSelected()) return player.Click(board.GetSelected()->GetCenter());
    if (const auto pair = board.GetField().FindPair())
        for (Point place : {pair->first->GetCenter(), pair->second->GetCenter()}) player.Click(place);
}

bool WinTiles(Player& player) {
    return PlayUntil<K7Majong>(player, TakeTilePair, [](const K7Majong& board) { return board.solved; }) &&
           SeeOut(player);
}

void ClickCard(Player& player, const CardGraphic& card) { player.Click(MiddleOf(card.GetRect())); }

void DealFromStock(Player& player) {
    const DeckCards::Pile& stock = player.Screen<CardsBoard>()->GetCards().GetDeck().stock;
    const FloatPoint top = stock.PlaceOf(stock.cards.size());
    player.Click({int(top.x), int(top.y)});
}

void MakeSolitaireMove(Player& player) {
    const CardsBoard& board = *player.Screen<CardsBoard>();
    const Cards& cards = board.GetCards();
    if (cards.GetSelected()) {
        ClickCard(player, *cards.GetSelected());
    } else if (board.IsStuck()) {
        ClickButton(player, "BUTTON_SOLITAIRE_LOSS");
    } else if (cards.HasNoMoves()) {
        player.Click(MiddleOf(board.GetShuffleButton().GetRect()));
    } else if (const auto pair = FindCardPair(cards)) {
        for (const CardGraphic* card : {pair->first, pair->second}) ClickCard(player, *card);
    } else {
        DealFromStock(player);
    }
}

bool WinSolitaire(Player& player) {
    const auto clickPicture = [](Player& viewer) { viewer.Click({512, 300}); };
    return PlayUntil<CardsBoard>(player, MakeSolitaireMove, [](const CardsBoard& board) { return board.HasEnded(); }) &&
           PlayUntil<CardsBoard>(player, clickPicture,
                                 [](const CardsBoard& board) { return board.IsLevelFinished(); }) &&
           SeeOut(player);
}

bool HearFortune(Player& player, FortunePlace place) {
    if (!ClickThrough(player) || !player.Screen<DivinationBoard>()) return false;
    const DivinationBoard& board = *player.Screen<DivinationBoard>();
    player.Click(MiddleOf(board.GetRoom().GetRect(place)));
    const FortuneView* view = board.GetView();
    if (!view || !ClickButton(player, "BUTTON_FTROOM_NEXT")) return false;
    if (!player.WaitUntil([&] { return view->IsTold() || view->AwaitsTouch(); })) return false;
    if (view->AwaitsTouch()) player.Click(MiddleOf(FortuneView::cSphereRect));
    return player.WaitUntil(
        [&] { return view->IsTold() && !view->divination.IsFading() && !view->painting.IsFading(); });
}
