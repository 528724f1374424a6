#include "platform/swf/Clip.h"

#include <utility>

namespace swf {
namespace {

constexpr int cDeepestNesting = 32;
constexpr int cChildCost = 50;  // paid at every step, which also limits how many there are

}

Clip::Clip(const Timeline& timeline, int nesting, Turn& turn) : timeline(timeline), nesting(nesting) {
    if (nesting > cDeepestNesting) throw Broken("the film's sprites lie too deep within each other");
    GoTo(0, turn);
}

void Clip::Step(Turn& turn) {
    turn.allowance.Spend(int64_t(children.size()) * cChildCost);
    for (auto& [depth, child] : children)
        if (child.clip) child.clip->Step(turn);
    if (playing) GoTo(size_t(frame + 1) < timeline.frames.size() ? frame + 1 : 0, turn);
}

void Clip::GoTo(int target, Turn& turn) {
    std::optional<int> next = target;
    while (next && Build(*next, turn)) next = FollowActions(timeline.frames[size_t(frame)].actions, turn);
}

void Clip::Run(const std::vector<Action>& actions, Turn& turn) {
    if (const std::optional<int> target = FollowActions(actions, turn)) GoTo(*target, turn);
}

bool Clip::Build(int target, Turn& turn) {
    if (timeline.frames.empty()) return false;
    target = std::clamp(target, 0, int(timeline.frames.size()) - 1);
    if (target == frame) return false;
    Children earlier;
    if (target < frame) {
        earlier.swap(children);
        frame = -1;
    }
    while (frame < target) {
        const auto& placings = timeline.frames[size_t(++frame)].placings;
        turn.allowance.Spend(int64_t(placings.size()) + 1);
        for (const Placing& placing : placings) Place(placing, turn.movie);
    }
    StartSprites(earlier, turn);
    return true;
}

void Clip::Place(const Placing& placing, const Movie& movie) {
    if (placing.removes) children.erase(placing.depth);
    if (!placing.character && !children.contains(placing.depth)) return;
    Child& child = children[placing.depth];
    if (placing.character) {
        const auto found = movie.characters.find(*placing.character);
        child.character = found == movie.characters.end() ? nullptr : &found->second;
        child.placedAt = frame;
        child.clip = nullptr;
    }
    child.matrix = placing.matrix.value_or(child.matrix);
    child.colors = placing.colors.value_or(child.colors);
    child.ratio = placing.ratio.value_or(child.ratio);
    child.masks |= placing.masks;
}

// A sprite that was already there before a jump back keeps running.
void Clip::StartSprites(Children& earlier, Turn& turn) {
    turn.allowance.Spend(int64_t(children.size() + 1) * cChildCost);
    for (auto& [depth, child] : children) {
        const Timeline* sprite = std::get_if<Timeline>(child.character);
        if (!sprite || child.clip) continue;
        Child& before = earlier[depth];
        const bool stayed = before.character == child.character && before.placedAt == child.placedAt;
        child.clip = stayed ? std::move(before.clip) : std::make_shared<Clip>(*sprite, nesting + 1, turn);
    }
}

std::optional<int> Clip::FollowActions(const std::vector<Action>& actions, Turn& turn) {
    constexpr size_t cMostCommands = 256;
    std::optional<int> target;
    const auto stopAt = [&](int wanted) {
        target = wanted;
        playing = false;
    };
    for (const Action& action : actions) {
        turn.allowance.Spend(int64_t(1 + action.name.size() + action.arguments.size()));
        switch (action.kind) {
        case Action::NextFrame: stopAt(target.value_or(frame) + 1); break;
        case Action::PreviousFrame: stopAt(target.value_or(frame) - 1); break;
        case Action::Play: playing = true; break;
        case Action::Stop: playing = false; break;
        case Action::GoToFrame: stopAt(action.frame); break;
        case Action::GoToLabel:
            if (const auto label = timeline.labels.find(action.name); label != timeline.labels.end())
                stopAt(label->second);
            break;
        case Action::Command:
            if (turn.commands.size() < cMostCommands) turn.commands.push_back(action);
        }
    }
    return target;
}

}
