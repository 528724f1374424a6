#include "tests/player/plays/Divination.h"

#include "game/minigames/cards/board/K7Divination.h"
#include "game/minigames/cards/board/K7DivinationResults.h"
#include "game/minigames/cards/games/Divination2x2.h"
#include "game/minigames/cards/games/FairwaySolitaire.h"
#include "game/minigames/cards/games/MahjongSolitaire.h"
#include "tests/player/plays/Boards.h"

namespace {

using cards::CardGame, cards::Group;
using cards::Divination2x2, cards::FairwaySolitaire, cards::MahjongLayout, cards::MahjongSolitaire, cards::Solitaire;

Point DeckOf(const Solitaire& game) {
    const Rect place = game.GetDeckPlace();
    return {place.x + place.width / 2, place.y + place.height / 2};
}

std::optional<Point> NextClickIn(const Divination2x2& game) {
    if (game.GetCandidates().empty()) return std::nullopt;
    return TopCardOf(*game.GetCandidates().front().front());
}

// The lowest pile first.
std::optional<Point> NextClickIn(const FairwaySolitaire& game) {
    if (game.GetState() != FairwaySolitaire::State::Play) return std::nullopt;
    const Group* best = nullptr;
    for (const Group& pile : game.tablePiles)
        if (FairwaySolitaire::CanPlay(pile, game.waste) && (!best || pile.Size() < best->Size())) best = &pile;
    return best ? TopCardOf(*best) : DeckOf(game);
}

std::optional<Point> NextClickIn(const MahjongSolitaire& game) {
    if (game.GetState() != MahjongSolitaire::State::Play) return std::nullopt;
    std::vector<const Group*> free;
    for (const MahjongLayout::Pile& pile : game.layout.piles)
        if (!pile.IsEmpty() && !pile.IsLocked()) free.push_back(&pile);
    for (const Group& pile : game.layout.openPiles) free.push_back(&pile);
    for (const Group* one : free)
        for (const Group* other : free)
            if (game.layout.CanPair(*one, *other)) return TopCardOf(game.GetSelectedPile() == one ? *other : *one);
    return DeckOf(game);
}

}

Point TopCardOf(const Group& pile) { return {int(pile.TopCard()->GetHome().x), int(pile.TopCard()->GetHome().y)}; }

std::optional<Point> NextCardClick(const CardGame& game) {
    if (auto* corners = dynamic_cast<const Divination2x2*>(&game)) return NextClickIn(*corners);
    if (auto* fairway = dynamic_cast<const FairwaySolitaire*>(&game)) return NextClickIn(*fairway);
    if (auto* mahjong = dynamic_cast<const MahjongSolitaire*>(&game)) return NextClickIn(*mahjong);
    return std::nullopt;
}

bool PlayDivination(Player& player) {
    constexpr int mostGlances = 12000;
    if (!player.WaitFor<K7Divination>()) return false;
    for (int glance = 0; glance < mostGlances; ++glance) {
        auto* board = player.Screen<K7Divination>();
        if (!board) return false;
        const bool isOver = board->GetGame().IsFinished();
        if (board->HasHandedBack()) return isOver;
        if (isOver && !board->IsTeaching()) return true;
        if (isOver) player.Click({512, 300});  // ClickThrough would go on into the reading
        else if (!ClickThrough(player)) return false;
        else if (const auto click = NextCardClick(board->GetGame())) player.Click(*click);
        player.Wait(0.05f);
    }
    return false;
}

bool WinDivination(Player& player) { return PlayDivination(player) && SeeOut(player); }

bool CloseReading(Player& player) {
    auto* results = player.WaitFor<K7DivinationResults>();
    if (!results || !player.WaitUntil([&] { return results->GetZoom() == K7DivinationResults::Zoom::Still; }))
        return false;
    player.Click(results->FindCloseSpot().value_or(Point{512, 300}));
    return player.WaitUntil([&] { return !player.Find<K7DivinationResults>(); });
}
