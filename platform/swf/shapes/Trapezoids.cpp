#include "platform/swf/shapes/Trapezoids.h"

#include <map>
#include <set>

namespace swf {
namespace {

float XAt(const Segment& segment, float y) {
    if (y == segment.bottom.y) return segment.bottom.x;
    return Between(segment.top.x, segment.bottom.x, (y - segment.top.y) / (segment.bottom.y - segment.top.y));
}

struct Trapezoid {
    const Segment *left, *right;
    float top, bottom;
};

// Goes down from corner to corner; a trapezoid grows for as long as the same two segments face each other.
std::vector<Trapezoid> Sweep(const std::vector<Segment>& fromTop, Allowance& allowance) {
    std::set<float> levels;
    for (const Segment& segment : fromTop) levels.insert({segment.top.y, segment.bottom.y});

    std::vector<Trapezoid> trapezoids;
    std::map<const Segment*, size_t> lastRightOf;
    std::vector<const Segment*> crossed;
    auto next = fromTop.begin();
    for (auto level = levels.begin(); level != levels.end() && std::next(level) != levels.end(); ++level) {
        const float top = *level, bottom = *std::next(level), middle = (top + bottom) / 2;
        std::erase_if(crossed, [=](const Segment* segment) { return segment->bottom.y <= top; });
        for (; next != fromTop.end() && next->top.y <= top; ++next) crossed.push_back(&*next);
        allowance.Spend(int64_t(crossed.size()));
        std::ranges::sort(crossed, {}, [=](const Segment* segment) { return XAt(*segment, middle); });

        for (size_t i = 0; i + 1 < crossed.size(); i += 2) {
            const auto last = lastRightOf.find(crossed[i]);
            Trapezoid* above = last == lastRightOf.end() ? nullptr : &trapezoids[last->second];
            if (above && above->right == crossed[i + 1] && above->bottom == top) {
                above->bottom = bottom;
                continue;
            }
            lastRightOf[crossed[i]] = trapezoids.size();
            trapezoids.push_back({crossed[i], crossed[i + 1], top, bottom});
        }
    }
    return trapezoids;
}

using Corners = std::map<float, std::set<float>>;  // for each y, the x of every corner

// A trapezoid's top or bottom side, with the corners that its neighbours have on it.
std::vector<Point> Side(const Trapezoid& trapezoid, float y, const Corners& corners) {
    const float left = XAt(*trapezoid.left, y), right = XAt(*trapezoid.right, y);
    const std::set<float>& level = corners.at(y);
    std::vector<Point> side{{left, y}};
    for (auto x = level.upper_bound(left); x != level.end() && *x < right; ++x) side.push_back({*x, y});
    side.push_back({right, y});
    return side;
}

}

std::vector<Strip> CutIntoTrapezoids(std::vector<Segment> segments, Allowance& allowance) {
    std::ranges::sort(segments, {}, [](const Segment& segment) { return segment.top.y; });
    const std::vector<Trapezoid> trapezoids = Sweep(segments, allowance);

    Corners corners;
    for (const Trapezoid& trapezoid : trapezoids) {
        for (float y : {trapezoid.top, trapezoid.bottom})
            corners[y].insert({XAt(*trapezoid.left, y), XAt(*trapezoid.right, y)});
    }

    std::vector<Strip> strips;
    for (const Trapezoid& trapezoid : trapezoids) {
        const auto top = Side(trapezoid, trapezoid.top, corners), bottom = Side(trapezoid, trapezoid.bottom, corners);
        Strip& strip = strips.emplace_back();
        for (size_t i = 0; i < std::max(top.size(), bottom.size()); ++i)
            strip.insert(strip.end(), {top[std::min(i, top.size() - 1)], bottom[std::min(i, bottom.size() - 1)]});
        allowance.Spend(int64_t(strip.size()));
    }
    return strips;
}

}
