#pragma once
#include "game/menus/dialogs/ConfirmDialog.h"

// Tells the player something, over the whole screen, until he has pressed its one button.
class MessageDlg : public ConfirmDialog {
public:
    explicit MessageDlg(BaseApp& app, const std::string& message, const std::string& layout = "");
    MessageDlg(BaseApp& app, CommonMenuWidget* listener, const std::string& message, const std::string& layout = "");
    bool Says(const std::string& message) const { return !closing && question == message; }
};

// Both open a message, which deletes itself; without a layout it looks as "interface/msgbox.xml" says. The first opens
// nothing if a message on the screen already says the same.
void ShowMessageDlg(BaseApp& app, const std::string& message, const std::string& layout = "");
void ShowMessageDlgTo(BaseApp& app, CommonMenuWidget* listener, const std::string& message,
                      const std::string& layout = "");
