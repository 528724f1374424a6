#pragma once
#include <optional>

#include "game/graphic/nodes/Graphic.h"

namespace ispy {

class Layer;
class Object;

// What the player sees between finding an object and its being counted. This one is over at once.
class FoundData {
public:
    explicit FoundData(Object& object) : object(object) {}
    virtual ~FoundData();

    virtual void Update(float /*seconds*/) {}
    virtual void Draw(Lumo::Graphics&) {}
    virtual bool IsDone() const { return true; }

    Object& object;

protected:
    // For an object with a layer.
    FloatPoint GetScreenPlace() const;
    void Calm();                 // opaque, without effectors
    void LiftFromScene();        // from now on this record draws it, on the screen
    void AddPulse(float start);  // 0.7 seconds: small things swell, large ones shrink
    void FadeAtLanding(float start, float end, int alpha);
    bool HasLanded() const { return !landing->target; }  // whatever else plays on its picture

private:
    // How it lay in the scene, in case a script puts it back.
    struct Place {
        Layer& layer;
        FloatPoint center, offset, pivot;
        float scaleX, scaleY, angle;
        int alpha;
    };
    std::optional<Place> home;
    Lumo::Ref<graphic::Effector> landing;  // the last of its flight
};

}
