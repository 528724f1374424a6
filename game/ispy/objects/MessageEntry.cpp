#include "game/ispy/objects/MessageEntry.h"

#include "game/ispy/objects/Object.h"

namespace ispy {

static bool NamesItem(const std::string& key, const Object* held) {
    return held && (key.starts_with('*') ? key.substr(1) == held->taskName : key == held->name);
}

bool MessageEntry::Matches(const Object* held) const {
    if (item.empty()) return true;
    if (item == "[none]") return !held;
    return item.starts_with('!') ? !NamesItem(item.substr(1), held) : NamesItem(item, held);
}

}
