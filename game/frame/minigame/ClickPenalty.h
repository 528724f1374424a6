#pragma once
#include <memory>
#include <string>

#include "game/graphic/particles/TParticlesWrapperVector.h"

class BaseApp;
class BaseBoard;

// Answers a wrong click in a minigame, and takes the cursor away from a player who clicks at random. No board of this
// game uses it.
class ClickPenalty {
public:
    ClickPenalty(BaseApp& app, BaseBoard& board) : app(app), board(board) {}
    void Load(const XmlNode& element);

    void OnWrongClick(int x, int y);
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const { live.Draw(graphics); }

private:
    BaseApp& app;
    BaseBoard& board;
    std::unique_ptr<ParticlesAutoStopWrapper> particles;
    std::string sound;
    int limit = 3;       // this many clicks,
    float delay = 0.5f;  // each within this time of the last

    int count = 0;
    float sinceLast = 0;
    ParticlesAutoStopWrapperVector live;
};
