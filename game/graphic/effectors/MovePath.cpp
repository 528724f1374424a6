#include "game/graphic/effectors/MovePath.h"

#include <tuple>

#include "game/graphic/Numbers.h"
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

void MovePath::BeginStep(int number, const TimeWindow& window) {
    Step& step = steps[number];
    step = {window, step.way, step.way};
    // Of steps that are given one by one, the first may have moved the node already.
    for (const auto& [other, earlier] : steps)
        if (other != number && earlier.window.end <= window.start) step.before = AddPoints(step.before, earlier.way);
}

void MovePath::Lead(Graphic& node, int number, FloatPoint way) {
    Step& step = steps[number];
    if (step.hasGivenWay) return;
    const FloatPoint others = FindPlaceWithout(number, node);
    step.way = AddPoints(step.before, way);
    node.SetCenter(others.x + step.way.x, others.y + step.way.y);
    last = node.center;
}

FloatPoint MovePath::FindPlaceWithout(int number, const Graphic& node) {
    start = AddPoints(start, SubtractPoints(node.center, last));
    last = node.center;
    FloatPoint place = start;
    for (auto& [other, step] : steps) {
        if (EndsBefore(other, number)) {
            step.way = {};
            step.hasGivenWay = true;
        }
        if (other != number) place = AddPoints(place, step.way);
    }
    return place;
}

// Of two steps that take no time, the one with the lower number goes first.
bool MovePath::EndsBefore(int number, int next) const {
    const TimeWindow &window = steps.at(number).window, &following = steps.at(next).window;
    return window.end <= following.start &&
           std::tuple(window.start, window.end, number) < std::tuple(following.start, following.end, next);
}

}
