#include "tests/player/plays/Swaps.h"

#include "game/ispy/layers/Layer.h"
#include "game/minigames/swaps/blocks/K7SwapBoard.h"
#include "game/minigames/swaps/picture/SwapPuzzleBoard.h"
#include "tests/player/plays/Boards.h"

void ClickPlace(Player& player, FloatPoint place) { player.Click({int(place.x), int(place.y)}); }

void SwapOneBlock(Player& player) {
    const SwapBlocks& blocks = player.Screen<K7SwapBoard>()->GetBlocks();
    if (blocks.GetSelected()) ClickPlace(player, blocks.GetSelected()->position);
    for (const SwapBlocks::Cell& cell : blocks.GetCells()) {
        for (const SwapBlocks::Cell& lodger : blocks.GetCells()) {
            if (cell.IsHome() || cell.glides || lodger.glides || !cell.BelongsAt(lodger.position)) continue;
            ClickPlace(player, cell.position);
            return ClickPlace(player, cell.home);
        }
    }
}

bool PlayBlockSwapUntilClicking(Player& player) {
    const auto isDone = [](K7SwapBoard& board) { return board.GetStage() >= K7SwapBoard::Stage::Clicking; };
    return PlayUntil<K7SwapBoard>(player, SwapOneBlock, isDone, 0.3f);
}

bool WinBlockSwap(Player& player) {
    const auto getNext = [](K7SwapBoard& board) { return board.GetClickOrder().GetNext(); };
    const auto isDone = [&](K7SwapBoard& board) { return !getNext(board); };
    const auto clickNext = [&](Player&) {
        ClickPlace(player, getNext(*player.Screen<K7SwapBoard>())->layer->GetPosition());
    };
    return PlayBlockSwapUntilClicking(player) && PlayUntil<K7SwapBoard>(player, clickNext, isDone, 0.3f) &&
           SeeOut(player);
}

void SwapOneTile(Player& player) {
    const SwapPuzzleBoard& board = *player.Screen<SwapPuzzleBoard>();
    if (board.IsSwapping() || board.GetGrid().IsEmpty()) return;
    const GridDrawer& cells = board.GetDrawer().GetCells();
    if (const auto chosen = board.GetSelection().cell) ClickPlace(player, cells.CellCentre(*chosen));
    const SwapPuzzleElement tile = *board.GetGrid().GetAll().front();
    ClickPlace(player, cells.CellCentre(tile.cell));
    ClickPlace(player, cells.CellCentre(tile.home));
}

bool WinPictureSwap(Player& player) {
    const auto isDone = [](SwapPuzzleBoard& board) { return board.GetGrid().IsEmpty() && !board.IsSwapping(); };
    return PlayUntil<SwapPuzzleBoard>(player, SwapOneTile, isDone, 0.3f) && SeeOut(player);
}
