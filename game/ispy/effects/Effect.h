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
class MovePaths;
class Object;

// Something that plays on a layer for a while. Its owner is a script or an object; the layer steps and draws it.
class Effect {
public:
    Effect() = default;
    Effect(const Effect&) = delete;
    Effect& operator=(const Effect&) = delete;
    virtual ~Effect() { SitOn(nullptr); }

    virtual void SetOffset(FloatPoint) {}                        // the level's; set it before Load
    virtual void SetPaths(const std::shared_ptr<MovePaths>&) {}  // those of the list that it stands in
    void Load(const XmlNode& node, Object* object);
    Layer* GetTargetLayer() const;  // the one it names, else its object's present state; may be null

    virtual void Start();  // this one only plays its sound
    virtual void Update(float /*seconds*/) {}
    virtual void Draw(Lumo::Graphics&) {}
    virtual void Stop() {}
    virtual void Finish() {}  // jumps to its end
    virtual bool IsFinished() const { return true; }
    virtual bool GivesWayTo(const Effect& /*newer*/) const { return false; }  // when that starts on the same layer

    Layer* GetLayer() const { return layers.empty() ? nullptr : layers.back(); }  // the last one it was attached to
    Object* object = nullptr;

protected:
    virtual void Read(const XmlNode&) {}
    void SitOn(Layer* layer);  // attaches to this layer only
    bool MayBeHeard() const;

    std::string sound;

private:
    friend class Layer;
    std::vector<Layer*> layers;  // those it is attached to
    std::string targetLayer;
    std::string place;  // in its file
};

using Effects = std::vector<std::unique_ptr<Effect>>;

}
