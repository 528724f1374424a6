#include "tests/player/plays/MatchThree.h"

#include "game/minigames/match3/duel/K7Match3Turns.h"
#include "game/minigames/match3/plain/Match3ManyBoard.h"
#include "game/minigames/match3/rules/Match3Matcher.h"
#include "tests/player/plays/Boards.h"

using namespace GameMatch3;

namespace {

constexpr int cMostMoves = 1000;
constexpr Point cShuffleButton{237, 577};

void ClickSwap(Player& player, const Match3Field& field, const Move& move) {
    if (field.selection.GetSelected()) player.Click({field.cells.left - 2, field.cells.top - 2});
    for (Point cell : {move.first, move.second}) {
        const FloatPoint centre = field.cells.CellCentre(cell);
        player.Click({int(centre.x), int(centre.y)});
    }
}

// Best is a line through the key piece, then one that stirs its surroundings.
int RateForKeyPiece(const Match3Field& field, const Move& move) {
    const std::vector<Match3Element*> all = field.grid.GetAll();
    const auto carrier = std::ranges::find_if(all, &Match3Element::GetKeyPiece);
    if (carrier == all.end()) return 0;
    TypeGrid types = field.grid.GetTypes();
    types.Set(move.first, field.grid.Get(move.second)->type);
    types.Set(move.second, field.grid.Get(move.first)->type);
    Point key = (*carrier)->cell;
    key = key == move.first ? move.second : key == move.second ? move.first : key;
    return Match3Matcher(types).IsInLine(key) ? 1 : -std::abs(key.x - move.first.x) - std::abs(key.y - move.first.y);
}

int Rate(const Match3Board& board, const Move& move) {
    const auto* many = dynamic_cast<const Match3ManyBoard*>(&board);
    return many ? many->GetEndPlaces().HasRoom(std::string(move.type)) : RateForKeyPiece(board.GetField(), move);
}

bool HasEverything(const Match3Board& board) { return board.GetItems().found == board.GetItems().total; }

bool WaitThroughHelp(Player& player, const BaseBoard& board, const std::function<bool()>& holds) {
    while (player.WaitUntil([&] { return holds() || !board.IsReadyForInput(); }, 120))
        if (holds() || !ClickThrough(player)) break;
    return holds();
}

}

bool MakeMatchThreeMove(Player& player) {
    const auto* board = player.Screen<Match3Board>();
    if (!board) return false;
    const Match3Field& field = board->GetField();
    auto canMove = [&] { return field.IsAtRest() && board->IsReadyForInput(); };
    if (!WaitThroughHelp(player, *board, [&] { return canMove() || HasEverything(*board); })) return false;
    if (HasEverything(*board)) return true;
    const std::vector<Move> moves = ListMoves(field.grid.GetTypes());
    if (moves.empty()) player.Click(cShuffleButton);
    else ClickSwap(player, field, std::ranges::max(moves, {}, [&](const Move& move) { return Rate(*board, move); }));
    return true;
}

bool PlayMatchThreeToItsGoal(Player& player) {
    const auto* board = ClickThrough(player) ? player.Screen<Match3Board>() : nullptr;
    for (int moves = 0; board && moves < cMostMoves && MakeMatchThreeMove(player); ++moves)
        if (HasEverything(*board)) return WaitThroughHelp(player, *board, [&] { return board->IsLevelFinished(); });
    return false;
}

bool WinMatchThree(Player& player) {
    if (!PlayMatchThreeToItsGoal(player)) return false;
    const Match3Board& board = *player.Screen<Match3Board>();
    if (!player.WaitUntil([&] { return !board.IsFinishEffectRunning(); }) || !ClickThrough(player)) return false;
    for (int clicks = 0; clicks < cMostMoves && player.Screen<Match3Board>() == &board; ++clicks) {
        if (board.GetEndPictures().IsFinished()) return SeeOut(player);
        player.Click({512, 300});
    }
    return player.Screen<Match3Board>() != &board;
}

void MakeDuelMove(Player& player, Effort effort) {
    const Match3Field& field = player.Screen<K7Match3Turns>()->GetField();
    const std::vector<Move> moves = DuelRules::RankMoves(field.grid.GetTypes());
    ClickSwap(player, field, effort == Effort::Best ? moves.front() : moves.back());
}

bool PlayDuel(Player& player, Effort effort) {
    const auto* board = ClickThrough(player) ? player.Screen<K7Match3Turns>() : nullptr;
    auto isDecided = [&] { return board->GetRules().GetWinner().has_value(); };
    for (int turns = 0; board && turns < cMostMoves; ++turns) {
        if (!WaitThroughHelp(player, *board, [&] { return board->IsPlayersMove() || isDecided(); })) return false;
        if (isDecided()) return true;
        MakeDuelMove(player, effort);
    }
    return false;
}

bool WinDuel(Player& player) {
    for (int duels = 0; duels < 10 && PlayDuel(player, Effort::Best); ++duels) {
        const bool won = player.Screen<K7Match3Turns>()->GetRules().GetWinner() == DuelRules::Player;
        if (!SeeOut(player)) return false;  // which says yes to another duel
        if (won) return true;
    }
    return false;
}
