#pragma once
#include <string>
#include <vector>

#include "game/ispy/objects/ActionList.h"

namespace ispy {

// Actions that run for one item, timer, function or condition.
struct KeyedActions {
    std::string key;
    ActionList actions;
    bool autoRemove = false;
    bool once = false;
    bool done = false;

    // Keys for items: "" any or none, "*task" those of a task, ",a,b" several names, else one name.
    int CountMatches(const Object* item) const;
};

bool RunKeyedLists(const std::vector<KeyedActions>& lists, const Object& owner, const Object* item);

}
