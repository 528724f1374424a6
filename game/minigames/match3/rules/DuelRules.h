#pragma once
#include <array>
#include <optional>

#include "game/minigames/match3/rules/Move.h"

namespace GameMatch3 {

// The book-keeping of the duel: whose turn it is, who has how many coins, and how well the opponent cares to play.
class DuelRules {
public:
    enum Side { Player, Opponent };
    enum class Next { SameSide, OtherSide };
    static constexpr std::string_view cCoinType = "6";

    static int GetUsualLimit(int maximum);
    DuelRules(int maximum, int limit) : maximum(maximum), limit(limit) {}

    // A turn: a swap, any number of passes that remove lines, and its end when everything is at rest.
    Side GetMover() const { return mover; }
    void CountPass(int matched, int coins);
    void OnCoinsArrived() { progress[mover] = target[mover]; }
    Next EndTurn();

    int GetProgress(Side side) const { return progress[side]; }
    int CountLit(Side side, int pictures) const;  // how many of `pictures` are lit to show the progress
    std::optional<Side> GetWinner() const;
    std::optional<Side> GetComingWinner(int coins) const;  // once all coins have arrived, with `coins` not yet matched
    void LetOpponentWin() { progress[Opponent] = target[Opponent] = maximum; }

    static std::vector<Move> RankMoves(const TypeGrid& types);             // coins first, then long lines
    const Move& ChooseForOpponent(const std::vector<Move>& ranked) const;  // there must be one

private:
    int maximum;
    int limit;  // beyond it the opponent plays badly
    Side mover = Player;
    int matchedThisTurn = 0;
    std::array<int, 2> progress{}, target{};  // the target counts the coins that still fly
};

}
