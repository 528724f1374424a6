#include "platform/swf/Pointer.h"

#include <algorithm>
#include <ranges>
#include <utility>

namespace swf {
namespace {

bool IsInTriangle(Point point, Point a, Point b, Point c) {
    const auto side = [=](Point from, Point to) {
        return (double(to.x) - from.x) * (double(point.y) - from.y) -
               (double(to.y) - from.y) * (double(point.x) - from.x);
    };
    const auto [least, most] = std::minmax({side(a, b), side(b, c), side(c, a)});
    return (least >= 0 && most > 0) || (most <= 0 && least < 0);
}

struct Found {
    std::shared_ptr<Clip> button;
    Clip* timeline = nullptr;  // that shows the button
};

// Finds the topmost button by the hit areas, in which sprites are tested in their first frame.
class ButtonSearch {
public:
    ButtonSearch(Point point, Clip::Turn& turn) : point(point), turn(turn) {}

    Found Find(Clip& clip, const Matrix& outer = {}) {
        turn.allowance.Spend(int64_t(clip.GetChildren().size()));
        for (const auto& [depth, child] : std::views::reverse(clip.GetChildren())) {
            if (!child.clip || child.masks) continue;
            const Matrix matrix = outer * child.matrix;
            if (const std::optional<Button>& button = child.clip->GetTimeline().button) {
                if (Covers(button->hitArea, matrix)) return {child.clip, &clip};
            } else if (const auto found = Find(*child.clip, matrix); found.button) {
                return found;
            }
        }
        return {};
    }

private:
    bool Covers(const std::vector<Placing>& placings, const Matrix& outer, int nesting = 0) {
        constexpr int cDeepestNesting = 32;
        for (const Placing& placing : placings) {
            turn.allowance.Spend(1);
            const auto found = turn.movie.characters.find(placing.character.value_or(-1));
            if (found == turn.movie.characters.end() || nesting > cDeepestNesting) continue;
            const Matrix matrix = outer * placing.matrix.value_or(Matrix());
            const Timeline* sprite = std::get_if<Timeline>(&found->second);
            if (sprite && !sprite->frames.empty() && Covers(sprite->frames[0].placings, matrix, nesting + 1))
                return true;
            if (const Mesh* mesh = std::get_if<Mesh>(&found->second); mesh && Covers(*mesh, matrix)) return true;
            if (const Text* text = std::get_if<Text>(&found->second); text && Covers(*text, matrix)) return true;
        }
        return false;
    }

    bool Covers(const Mesh& mesh, const Matrix& matrix) {
        for (const Patch& patch : mesh)
            for (const Strip& strip : patch.strips)
                if (Covers(strip, 1, matrix)) return true;
        return false;
    }

    bool Covers(const Text& text, const Matrix& matrix) {
        return std::ranges::any_of(
            text, [&](const Letter& letter) { return Covers(*letter.triangles, 3, matrix * letter.matrix); });
    }

    bool Covers(const std::vector<Point>& corners, size_t step, const Matrix& matrix) {
        turn.allowance.Spend(int64_t(corners.size()) + 1);
        for (size_t i = 0; i + 2 < corners.size(); i += step)
            if (IsInTriangle(point, matrix.Apply(corners[i]), matrix.Apply(corners[i + 1]),
                             matrix.Apply(corners[i + 2])))
                return true;
        return false;
    }

    Point point;
    Clip::Turn& turn;
};

Found FindButton(std::optional<Point> place, Clip& root, Clip::Turn& turn) {
    return place ? ButtonSearch(*place, turn).Find(root) : Found();
}

}

bool Pointer::Move(std::optional<Point> newPlace, bool isDown, Clip& root, Clip::Turn& turn) {
    place = newPlace;
    const bool wasHeld = std::exchange(isHeld, isDown);
    const Found found = FindButton(place, root, turn);
    if (isHeld && !wasHeld) pressed = found.button;
    const bool isClick = wasHeld && !isHeld && found.button && found.button == pressed.lock();
    const bool changed = Show(found.button, turn);
    if (!isClick) return changed;
    found.timeline->Run(found.button->GetTimeline().button->onRelease, turn);
    Update(root, turn);
    return true;
}

bool Pointer::Update(Clip& root, Clip::Turn& turn) { return Show(FindButton(place, root, turn).button, turn); }

bool Pointer::Show(const std::shared_ptr<Clip>& button, Clip::Turn& turn) {
    const std::shared_ptr<Clip> before = shown.lock(), now = isHeld && button != pressed.lock() ? nullptr : button;
    const int state = isHeld ? Button::Down : Button::Over;
    if (now == before && (!now || now->CurrentFrame() == state)) return false;
    if (before && before != now) before->GoTo(Button::Up, turn);
    if (now) now->GoTo(state, turn);
    shown = now;
    return true;
}

}
