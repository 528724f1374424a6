#pragma once
#include "game/boards/BaseBoard.h"
#include "game/ispy/actions/Action.h"
#include "game/shell/BaseApp.h"

namespace ispy {

// Has the board teach something, or its people talk.
class TutorialDialogAction : public Action {
    void Read(const XmlNode& node) override {
        tutorial = node.GetString("tutorial");
        dialog = node.GetString("dialog");
    }

    void Run() override {
        BaseBoard* board = gBaseApp->GetCurrentBaseBoard();
        if (board && !tutorial.empty()) board->ShowEventClue(tutorial);
        else if (board && !dialog.empty()) board->PlayDialogByName(dialog);
    }

    std::string tutorial, dialog;
};

}
