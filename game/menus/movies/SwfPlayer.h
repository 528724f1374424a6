#pragma once
#include <string>

#include "game/menus/movies/RenderHandlerHollin.h"
#include "platform/swf/Player.h"

// One film from a file: it gathers time, moves on when it is drawn, and knows when it is over. A film that cannot be
// played is reported, and is over at its first update.
class SwfPlayer {
public:
    explicit SwfPlayer(const std::string& path);

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics);  // as large as the clip rectangle
    void Seek(float seconds);             // and play from there

    bool IsPlayable() const { return player.FrameCount() > 0; }
    bool IsFinished() const { return finished; }
    int GetCurrentFrame() const { return player.CurrentFrame(); }

private:
    void TellIfBroken() const;

    std::string path;
    RenderHandlerHollin handler;
    swf::Player player;
    float pendingTime = 0;
    int lastFrame = 0;
    bool finished = false;
};
