#pragma once
#include <string>
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "game/boards/talk/DialogFrame.h"
#include "game/boards/talk/MagicWindow.h"
#include "game/shell/story/Texts.h"

class Characters;
class Texts;

// One dialog, read from a level's file or from the story.
struct DialogInfo {
    int CountFrames() const;
    bool SkipAllowed() const;  // not over a question, nor for a single line

    std::string name;
    MagicWindow::Look magic;
    std::vector<DialogFrames> groups;
};

std::vector<DialogFrames> ReadDialogGroups(const XmlNode& sequence, const Texts& texts);
std::vector<DialogFrames> MakeDialogGroups(const story::Texts::Dialog& lines, const Characters& characters);

// The index of the first group that has frames, counting from `from`; the number of groups when there is none.
template <class Group> int FindGroupWithFrames(const std::vector<Group>& groups, int from) {
    while (from < int(groups.size()) && groups[from].frames.empty()) ++from;
    return from;
}
