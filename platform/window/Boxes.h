#pragma once
#include <functional>
#include <string>

#include "platform/window/Window.h"

// What the desktop does for the program: message boxes, the clipboard, web addresses.
namespace platform {

enum BoxFlags : unsigned {
    BoxOk = 0,
    BoxRetryCancel = 5,
    BoxYesNo = 4,
    BoxStop = 0x10,
    BoxQuestion = 0x20,
    BoxWarning = 0x30
};
enum BoxAnswer { AnswerOk = 1, AnswerCancel = 2, AnswerRetry = 4, AnswerYes = 6, AnswerNo = 7 };

// Without a display the text goes to the error output and the first button is chosen at once. Keys and clicks
// that the game's window got meanwhile are dropped. SIGTERM chooses the last button, and then ends the program.
int MessageBox(Window* owner, const std::string& text, const std::string& caption, unsigned flags);
// For tests: answers the boxes, until an empty function is set.
void AnswerBoxes(std::function<int(const std::string& text, const std::string& caption, unsigned flags)> answer);

std::string ClipboardText();
bool SetClipboardText(const std::string& text);

// Opens http and https addresses in the browser, without a shell in between; false for everything else, and
// where there is nothing to open them with.
bool OpenAddress(const std::string& address);

void DebugOutput(const std::string& text);  // to the standard output: the error output is for what is wrong

}
