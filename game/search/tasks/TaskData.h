#pragma once
#include <string>
#include <vector>

#include "framework/app/basics/Ref.h"
#include "framework/display/images/Image.h"

namespace ispy {

class Object;

// One entry of the list of things to find.
struct TaskData {
    enum class Kind { Objects, Scripted, Blocker };  // while a blocker is left, only blockers are listed

    // A thing to find may also be the object of chores, which go on after it has been found.
    bool IsThing(const Object& object) const;  // one that counts by being found
    bool HasTaken(const Object& object) const;

    // What a list shows of it.
    const std::string& GetName() const { return displayName.empty() ? name : displayName; }
    std::string GetCountedName() const;         // "Shell : 3"
    Lumo::Ref<Lumo::Image> GetPicture() const;  // of its next object; may be null

    std::string name;
    std::string displayName;  // "" when the table of names lacks it
    Kind kind = Kind::Objects;
    bool hidden = false;  // must be done, but is neither listed nor counted
    std::string next;
    int priority = 0;

    int remaining = 0;
    std::vector<Object*> objects;  // still to be found
    bool active = false;
    bool wasAvailable = false;
};

}
