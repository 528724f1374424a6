#pragma once
#include "framework/display/geometry/FloatPoint.h"
#include "framework/display/geometry/Point.h"
#include "framework/display/geometry/Rect.h"
#include "game/graphic/effectors/MoveEffector.h"

namespace ispy {

class Layer;
class Object;

// An object on its way with the cursor, and then to where it lands. Meanwhile its layer is hidden from the scene and
// placed on the screen.
class Drag {
public:
    Drag(Object& object, Point mouse);  // one with a layer and a drag record

    void MoveTo(Point mouse);
    void Release(Point mouse);
    void Update(float seconds);  // its layer's effects go on, but don't move it
    bool HasLanded() const { return released && (!glide || glide->IsFinished()); }
    bool LandsOn(Point place) const;
    void Settle();  // the scene gets the layer back, also in mid-glide

    Object& object;
    Layer& layer;
    bool released = false;
    bool inside = false;  // it was dropped where it belongs

private:
    Point KeepInArea(Point mouse) const;  // the cursor, as if it were led along with the object
    FloatPoint GetCornerAt(Point mouse) const;
    Rect GetReach(Point mouse) const;  // what must lie within the areas: the picture, a point of it, or the cursor
    Layer* GetBlinkLayer() const;
    void Reorder() const;
    void GlideTo(FloatPoint corner);

    FloatPoint start, grip;
    Lumo::Ref<graphic::MoveEffector> glide;
};

}
