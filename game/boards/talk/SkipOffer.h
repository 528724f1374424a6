#pragma once
#include "game/boards/InterfaceLock.h"

class BaseApp;
class BaseBoard;
namespace Lumo {
class Widget;
}

// Lends a skip button to the board that is played. Its play frame slides the button in and out; on a board without a
// frame it never shows. The offer must die before the button, which it then takes back.
class SkipOffer {
public:
    SkipOffer(BaseApp& app, InterfaceLock lock) : app(app), lock(lock) {}
    SkipOffer(const SkipOffer&) = delete;
    SkipOffer& operator=(const SkipOffer&) = delete;
    ~SkipOffer();

    void Offer(Lumo::Widget& skipButton);
    void Withdraw();

private:
    BaseBoard* GetBorrower() const;  // null once another screen is shown or another button has been lent
    Lumo::Widget*& GetSlot(BaseBoard& board) const;

    BaseApp& app;
    InterfaceLock lock;
    Lumo::Widget* button = nullptr;
};
