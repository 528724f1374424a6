#pragma once
#include <map>
#include <string>
#include <vector>

#include "game/shell/story/DialogLine.h"

namespace story {

// What the persons of the story say to each other. A dialog stands in the story file as its name on a line of its own
// and then its lines, up to a blank one; "#" begins a comment.
class Texts {
public:
    using Dialog = std::vector<DialogLine>;

    static Texts& Instance();
    virtual ~Texts() = default;

    void Load(const std::string& path);                       // adds to what is there
    const Dialog* FindDialog(const std::string& name) const;  // null when there is none

private:
    std::map<std::wstring, Dialog> dialogs;
};

}
