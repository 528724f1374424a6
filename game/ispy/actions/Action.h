#pragma once
#include <string>

#include "framework/app/xml/XmlNode.h"

namespace ispy {

class Object;

// One step of a scene's script. This one only plays its sound.
class Action {
public:
    virtual ~Action() = default;

    virtual void Load(const XmlNode& node);  // `owner` is set by then
    virtual void Execute();
    virtual void Reset() { armed = true; }

    Object* owner = nullptr;
    std::string condition;
    bool armed = true;
};

}
