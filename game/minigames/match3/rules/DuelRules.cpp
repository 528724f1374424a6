#include "game/minigames/match3/rules/DuelRules.h"

#include <algorithm>
#include <cstdint>
#include <utility>

#include "game/graphic/Numbers.h"
#include "game/minigames/match3/rules/Match3Matcher.h"

namespace GameMatch3 {

int DuelRules::GetUsualLimit(int maximum) { return std::min(int(0.75 * maximum), maximum - 4); }

static int CountEarned(int coins) { return std::max(coins - 2, 0); }

void DuelRules::CountPass(int matched, int coins) {
    matchedThisTurn += matched;
    target[mover] += CountEarned(coins);
}

// More than a plain line earns another move, and so does, for the player, a swap that was taken back.
DuelRules::Next DuelRules::EndTurn() {
    const int matched = std::exchange(matchedThisTurn, 0);
    if (matched > Match3Matcher::cShortestLine || (matched == 0 && mover == Player)) return Next::SameSide;
    mover = mover == Player ? Opponent : Player;
    return Next::OtherSide;
}

int DuelRules::CountLit(Side side, int pictures) const {
    return int(int64_t(pictures) * std::min(progress[side], maximum) / maximum);
}

std::optional<DuelRules::Side> DuelRules::GetWinner() const {
    for (Side side : {Player, Opponent})
        if (progress[side] >= maximum) return side;
    return {};
}

std::optional<DuelRules::Side> DuelRules::GetComingWinner(int coins) const {
    DuelRules later = *this;
    later.progress = target;
    later.progress[mover] += CountEarned(coins);
    return later.GetWinner();
}

std::vector<Move> DuelRules::RankMoves(const TypeGrid& types) {
    std::vector<Move> moves = ListMoves(types);
    std::ranges::stable_sort(moves, std::greater(),
                             [](const Move& move) { return std::pair(move.type == cCoinType, move.isLong); });
    return moves;
}

// The opponent keeps the game close, and plays well only while behind.
const Move& DuelRules::ChooseForOpponent(const std::vector<Move>& ranked) const {
    const int count = int(ranked.size());
    if (progress[Opponent] > limit || progress[Opponent] > progress[Player])
        return ranked[size_t(count - 1 - (count > 5 ? RandomBelow(3) : 0))];
    if (progress[Player] > progress[Opponent] || RandomBelow(10) >= 5) return ranked.front();
    return ranked[size_t(RandomBelow(count))];
}

}
