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
    if (root && work > 0) Try([&](Clip::Turn& turn) { pointer.Update(*root, turn); });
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

bool Player::MovePointer(Point place, bool isHeld) {
    const Bounds& stage = movie.stage;
    const bool isInside = place.x >= 0 && place.x < 1 && place.y >= 0 && place.y < 1;
    const Point onStage{Between(stage.left, stage.right, place.x), Between(stage.top, stage.bottom, place.y)};
    bool changed = false;
    if (root)
        Try([&](Clip::Turn& turn) {
            changed = pointer.Move(isInside ? std::optional(onStage) : std::nullopt, isHeld, *root, turn);
        });
    return changed;
}

void Player::Display(int width, int height) {
    if (!root) return;
    handler.BeginFrame(movie.background, width, height, movie.stage);
    Try([&](Clip::Turn&) { painter.Paint(*root); });
}

std::vector<Action> Player::TakeCommands() { return std::exchange(commands, {}); }

}
