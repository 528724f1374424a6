#pragma once
#include "framework/display/geometry/FloatPoint.h"

namespace Lumo {
class Graphics;
}

namespace ispy {

class Layer;
class Object;

// What the player sees between finding an object and its being counted. This one is over at once.
class FoundData {
public:
    explicit FoundData(Object& object) : object(object) {}
    virtual ~FoundData() = default;

    virtual void Update(float /*seconds*/) {}
    virtual void Draw(Lumo::Graphics&) {}
    virtual bool IsDone() const { return true; }

    Object& object;

protected:
    // For an object with a layer.
    FloatPoint GetScreenPlace() const;
    void Calm();                 // opaque, without effectors, its pivot in its middle
    void LiftFromScene();        // from now on this record draws it, on the screen
    void AddPulse(float start);  // 0.7 seconds: small things swell, large ones shrink
};

}
