#pragma once
#include <string>

#include "framework/app/xml/XmlNode.h"
#include "game/graphic/Numbers.h"

namespace ispy {
class Layer;
class Level;
}

namespace cards {

// Two numbers with a comma between them, kept within what a coordinate may be.
FloatPoint ReadPair(const XmlNode& element, const std::string& attribute, FloatPoint absent = {});

// The picture under a pile: the layer that "holder" names, moved to "h_offset" from `place`. May be null.
ispy::Layer* PlaceHolder(const XmlNode& element, const ispy::Level& scene, FloatPoint place);

// Reports the problem unless the condition holds, and returns the condition.
bool Require(bool condition, const XmlNode& where, const std::string& problem);

}
