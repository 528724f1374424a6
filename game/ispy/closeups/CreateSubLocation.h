#pragma once
#include <memory>
#include <string>

#include "game/ispy/closeups/SubLocationBase.h"

namespace ispy {

class Level;

// The close-up that a scene's "SubLocation" describes; null for an unknown type.
std::unique_ptr<SubLocationBase> CreateSubLocation(const XmlNode& node, Object* gate, Level& home);

}
