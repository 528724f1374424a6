#include "game/search/hints/MagicWandHint.h"

#include <cmath>

#include "game/ispy/Level.h"

namespace ispy {

void MagicWandHint::MouseMove(int x, int y) {
    mouse = {x, y};
    const Layer* layer = target.CurrentStateLayer();
    if (!layer) return;
    const FloatPoint point = target.level->ScreenToLevel({float(x), float(y)});
    overTarget = layer->HitTest(int(point.x), int(point.y));
    if (!overTarget)
        distanceRatio = std::hypot(point.x - layer->GetPosition().x, point.y - layer->GetPosition().y) / 300;
}

}
