#include "game/boards/talk/SkipOffer.h"

#include "game/boards/BaseBoard.h"
#include "game/shell/BaseApp.h"

SkipOffer::~SkipOffer() {
    Withdraw();
    if (BaseBoard* board = GetBorrower()) GetSlot(*board) = nullptr;
}

void SkipOffer::Offer(Lumo::Widget& skipButton) {
    BaseBoard* board = app.GetCurrentBaseBoard();
    if (!board) return;
    GetSlot(*board) = button = &skipButton;
    board->SetInterfaceLock(lock, true);
    if (button->parent) button->parent->BringToFront(button);
}

void SkipOffer::Withdraw() {
    if (BaseBoard* board = GetBorrower()) board->SetInterfaceLock(lock, false);
}

// A board that was built ahead and never shown dies on the loader thread. It has lent no button, so it leaves
// the application alone.
BaseBoard* SkipOffer::GetBorrower() const {
    BaseBoard* board = button ? app.GetCurrentBaseBoard() : nullptr;
    return board && GetSlot(*board) == button ? board : nullptr;
}

Lumo::Widget*& SkipOffer::GetSlot(BaseBoard& board) const {
    return lock == LockTutorialFrame ? board.tutorialWidget : board.dialogWidget;
}
