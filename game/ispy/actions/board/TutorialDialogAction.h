#pragma once
#include "game/ispy/SceneServices.h"
#include "game/ispy/actions/Action.h"

namespace ispy {

// Has the board give a lesson, or its characters talk.
class TutorialDialogAction : public Action {
    void Read(const XmlNode& node) override {
        tutorial = node.GetString("tutorial");
        dialog = node.GetString("dialog");
    }

    void Run() override {
        if (!tutorial.empty()) SceneServices::Current()->Teach(tutorial);
        else if (!dialog.empty()) SceneServices::Current()->Talk(dialog);
    }

    std::string tutorial, dialog;
};

}
