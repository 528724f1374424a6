#pragma once

// Called when the player has clicked the last end picture away.
class ShowingPicturesHandler {
public:
    virtual void OnPicturesShown() = 0;

protected:
    ~ShowingPicturesHandler() = default;
};
