#include "game/ispy/objects/KeyedActions.h"

#include <algorithm>

#include "framework/app/basics/TextUtils.h"
#include "game/ispy/objects/Object.h"

namespace ispy {

int KeyedActions::CountMatches(const Object* item) const {
    if (key.empty() || !item) return key.empty();
    if (key[0] == '*') return key.substr(1) == item->taskName;
    if (key[0] != ',') return key == item->name;
    std::vector<std::string> names;
    Tokenize(names, key, ",");
    return int(std::ranges::count(names, item->name));
}

bool RunKeyedLists(const std::vector<KeyedActions>& lists, const Object& owner, const Object* item) {
    bool ran = false;
    for (const KeyedActions& list : lists)
        for (int left = list.CountMatches(item); left > 0; --left) ran |= RunActions(list.actions, owner);
    return ran;
}

}
