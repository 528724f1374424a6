#pragma once
#include "game/graphic/nodes/Graphic.h"

namespace cards {

// What cards and their holders do over a window of time. Glides begin where the node is now, and are slow at both ends.
void GlideTo(graphic::Graphic& node, FloatPoint center, const graphic::TimeWindow& window);
void GlideBy(graphic::Graphic& node, FloatPoint step, const graphic::TimeWindow& window);
void GlideCornerTo(graphic::Graphic& node, FloatPoint topLeft, const graphic::TimeWindow& window);
void Fade(graphic::Graphic& node, int from, int to, const graphic::TimeWindow& window);
void Spin(graphic::Graphic& node, float from, float to, const graphic::TimeWindow& window);

float RandomFraction();  // 0 to just below 1
float RandomAngle();     // within one turn
FloatPoint RandomPointIn(const Rect& area);

}
