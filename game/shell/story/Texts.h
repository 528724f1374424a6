#pragma once
#include <map>
#include <string>
#include <vector>

#include "game/shell/story/DialogLine.h"

namespace story {

// What the story's characters say to each other. In the story file a dialog is its name on a line of its own, followed
// by its lines, up to a blank one; "#" begins a comment.
class Texts {
public:
    using Dialog = std::vector<DialogLine>;

    static Texts& Instance();
    virtual ~Texts() = default;

    void Load(const std::string& path);                       // adds to what is loaded
    const Dialog* FindDialog(const std::string& name) const;  // null when there is none

private:
    std::map<std::wstring, Dialog> dialogs;
};

}
