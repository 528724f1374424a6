#pragma once
#include <memory>
#include <string>

#include "framework/app/xml/XmlNode.h"

namespace ispy {

class Level;
class Object;
class SceneHost;

// A close-up that opens over a scene.
class SubLocationBase {
public:
    virtual ~SubLocationBase() = default;

    virtual void Prepare(SceneHost*) {}
    virtual void Show(SceneHost& host, bool open);
    virtual void Complete() {}
    virtual void Release() {}  // before the objects of its scene go

    const std::string& GetId() const { return id; }

protected:
    std::string id;
};

// From the game's factory; null for a type that it lacks, which is told.
std::unique_ptr<SubLocationBase> CreateSubLocation(const XmlNode& node, Object* gate, Level& level);

}
