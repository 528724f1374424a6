#pragma once
#include <memory>

#include "game/ispy/actions/Action.h"

namespace ispy {

// The action keywords of scene files.
class ActionFactory {
public:
    static std::unique_ptr<Action> Create(const std::string& keyword, const XmlNode& where);  // reports an unknown one
};

}
