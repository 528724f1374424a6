#include "game/graphic/effectors/MoveAlongSplineEffector.h"

#include <algorithm>

#include "game/graphic/Numbers.h"
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

MoveAlongSplineEffector::MoveAlongSplineEffector(const TimeWindow& window, const im::NaturalCubicSpline& spline,
                                                 float fromDistance, float toDistance,
                                                 const Lumo::Ref<modifiers::BaseModifier>& modifier)
    : EffectorWithTimeModifier(window, modifier),
      spline(spline),
      fromDistance(std::max(fromDistance, 0.0f)),
      toDistance(toDistance < 0 ? spline.GetLength() : toDistance),
      distance(this->fromDistance) {}

MoveAlongSplineEffector::MoveAlongSplineEffector(float speed, const im::NaturalCubicSpline& spline, float fromDistance,
                                                 float toDistance, const Lumo::Ref<modifiers::BaseModifier>& modifier)
    : MoveAlongSplineEffector(TimeWindow{}, spline, fromDistance, toDistance, modifier) {
    this->speed = speed;
}

void MoveAlongSplineEffector::Update(float seconds) {
    if (speed == 0) return EffectorWithTimeModifier::Update(seconds);
    time += seconds;
    Advance(seconds);
}

void MoveAlongSplineEffector::Process() {
    if (speed == 0) return EffectorWithTimeModifier::Process();
    Advance(0);
}

void MoveAlongSplineEffector::Apply() {
    distance = Lerp(fromDistance, toDistance, GetProgress());
    im::DPoint point = spline.GetPointAtF(distance);
    target->SetCenter(float(point.x), float(point.y));
}

void MoveAlongSplineEffector::Advance(float seconds) {
    if (!active) return;
    distance += speed * seconds;
    bool arrived = !(speed > 0 && distance < toDistance);  // backwards it would never arrive
    if (arrived) distance = toDistance;
    if (target) {
        Point point = spline.GetPointAt(distance);
        target->SetCenter(float(point.x), float(point.y));
    }
    if (arrived) Finish();
}

}
