#pragma once
#include <memory>
#include <vector>

#include "game/ispy/actions/Action.h"

namespace ispy {

using ActionList = std::vector<std::unique_ptr<Action>>;

// Appends the action that an element's "action" names, and then its "Action" children.
void ReadActions(const XmlNode& node, Object& owner, ActionList& actions);
void ReadChildActions(const XmlNode& node, Object& owner, ActionList& actions);
bool RunActions(const ActionList& actions, const Object& owner);  // returns whether any action ran

}
