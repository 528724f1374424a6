#include "game/minigames/cards/engine/Motions.h"

#include <numbers>

#include "game/graphic/Numbers.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/effectors/MoveEffector.h"
#include "game/graphic/effectors/RotateEffector.h"

namespace cards {

void GlideTo(graphic::Graphic& node, FloatPoint center, const graphic::TimeWindow& window) {
    const FloatPoint from = node.GetPosition();
    node.AddEffector(
        new graphic::MoveEffector(window, from.x, from.y, center.x, center.y, new graphic::modifiers::FullArc));
}

void GlideBy(graphic::Graphic& node, FloatPoint step, const graphic::TimeWindow& window) {
    GlideTo(node, AddPoints(node.GetPosition(), step), window);
}

void GlideCornerTo(graphic::Graphic& node, FloatPoint topLeft, const graphic::TimeWindow& window) {
    GlideBy(node, SubtractPoints(topLeft, node.GetTopLeft()), window);
}

void Fade(graphic::Graphic& node, int from, int to, const graphic::TimeWindow& window) {
    node.AddEffector(new graphic::AlphaEffector(window, float(from), float(to)));
}

void Spin(graphic::Graphic& node, float from, float to, const graphic::TimeWindow& window) {
    node.AddEffector(new graphic::RotateEffector(window, from, to));
}

float RandomFraction() { return float(RandomBelow(10000)) * 0.0001f; }

float RandomAngle() { return RandomFraction() * 2 * std::numbers::pi_v<float>; }

FloatPoint RandomPointIn(const Rect& area) {
    const int down = RandomBelow(area.height);
    return {float(area.x + RandomBelow(area.width)), float(area.y + down)};
}

}
