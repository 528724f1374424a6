#pragma once

class CardGraphic;

// Is notified of what happens on the solitaire's table.
class CardsHandler {
public:
    virtual void OnPairRemoved(const CardGraphic& first, const CardGraphic& second) = 0;
    virtual void OnShuffleFinished() = 0;

protected:
    ~CardsHandler() = default;
};
