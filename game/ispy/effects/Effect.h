#pragma once
#include <memory>
#include <string>
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/geometry/FloatPoint.h"

namespace Lumo {
class Graphics;
}

namespace ispy {

class Layer;
class Object;

// Something that plays on a layer for a while. Its owner is a script or an object; the layer steps and draws it.
class Effect {
public:
    Effect() = default;
    Effect(const Effect&) = delete;
    Effect& operator=(const Effect&) = delete;
    virtual ~Effect();  // leaves its layers

    virtual void SetOffset(FloatPoint) {}
    virtual void Load(const XmlNode& node, Object* object);

    virtual void Start();
    virtual void Update(float /*seconds*/) {}
    virtual void Draw(Lumo::Graphics&) {}
    virtual void Stop() {}
    virtual void Finish() {}  // to its end at once
    virtual bool IsFinished() const { return true; }

    Object* object = nullptr;

private:
    friend class Layer;
    std::vector<Layer*> layers;  // that it is attached to
};

using Effects = std::vector<std::unique_ptr<Effect>>;

}
