#pragma once
#include <string>

namespace ispy {

class Object;

// What an object says when the cursor rests on it or it is clicked.
struct MessageEntry {
    std::string condition;
    std::string item;  // "" whatever is held, "[none]" nothing, "*task", a name; "!" in front: anything else
    std::string message;

    bool Matches(const Object* held) const;
};

}
