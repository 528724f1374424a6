#include "platform/swf/Player.h"

#include <utility>

#include "platform/swf/reading/ReadMovie.h"

namespace swf {

template <class Work> int64_t Player::Try(Work work) {
    Clip::Turn turn{movie, commands};
    try {
        work(turn);
    } catch (const Broken& broken) {
        movie.problem = broken.what();
        root = nullptr;
    }
    return turn.allowance.Spent();
}

Player::Player(std::string_view file, RenderHandler& handler)
    : handler(handler), movie(ReadMovie(file, handler)), painter(handler, movie.stage) {
    if (movie.timeline.frames.empty()) return;
    Try([&](Clip::Turn& turn) { root = std::make_unique<Clip>(movie.timeline, 0, turn); });
}

bool Player::Advance(float seconds) {
    constexpr double cNearlyWhole = 1 - 1e-3;  // sums of hundredths fall a little short
    constexpr int64_t cMostWork = 50'000'000, cStepCost = 100;
    if (seconds > 0) framesDue += double(seconds) * movie.frameRate;
    int64_t work = 0;
    for (; root && framesDue >= cNearlyWhole && work < cMostWork; --framesDue) {
        if (!looping && CurrentFrame() == FrameCount() - 1) SetPlaying(false);
        work += cStepCost + Try([&](Clip::Turn& turn) { root->Step(turn); });
    }
    if (work >= cMostWork) framesDue = 0;  // it could never catch up
    return work > 0;
}

void Player::GoToFrame(int frame) {
    framesDue = 0;
    if (root) Try([&](Clip::Turn& turn) { root->GoTo(frame, turn); });
}

void Player::SetPlaying(bool playing) {
    if (root) root->playing = playing;
}

void Player::Display(int width, int height) {
    if (!root) return;
    handler.BeginFrame(movie.background, width, height, movie.stage);
    Try([&](Clip::Turn&) { painter.Paint(*root); });
}

std::vector<Action> Player::TakeCommands() { return std::exchange(commands, {}); }

}
