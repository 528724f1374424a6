#include "platform/window/Boxes.h"

#include <SDL.h>
#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <sstream>
#include <utility>
#include <vector>

#include "platform/system/Text.h"
#include "platform/system/Threads.h"
#include "platform/window/NativeWindow.h"

namespace platform {
namespace {

std::function<int(const std::string&, const std::string&, unsigned)> answerBoxes;
std::string clipboardWithoutDisplay;

// The first one is what Enter presses, the last one what Escape does.
std::vector<SDL_MessageBoxButtonData> ButtonsOf(unsigned flags) {
    constexpr unsigned enter = SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT,
                       escape = SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT;
    switch (flags & 0xF) {
    case BoxYesNo: return {{enter, AnswerYes, "Yes"}, {escape, AnswerNo, "No"}};
    case BoxRetryCancel: return {{enter, AnswerRetry, "Retry"}, {escape, AnswerCancel, "Cancel"}};
    }
    return {{enter | escape, AnswerOk, "OK"}};
}

// SDL shows the box from another process and waits for that, deaf to SIGTERM.
volatile std::sig_atomic_t isAskedToEnd = 0;

void EndBox(int) {
    isAskedToEnd = 1;
    char children[256] = "";
    const int file = open("/proc/thread-self/children", O_RDONLY | O_CLOEXEC);
    if (file < 0) return;
    const bool isRead = read(file, children, sizeof children - 1) > 0;
    close(file);
    pid_t newest = 0;
    for (char* rest = children; const auto child = pid_t(std::strtol(rest, &rest, 10));) newest = child;
    if (isRead && newest) kill(newest, SIGKILL);
}

bool ShowBox(const SDL_MessageBoxData& data, int& answer) {
    const auto before = std::signal(SIGTERM, EndBox);
    const bool isShown = SDL_ShowMessageBox(&data, &answer) == 0;
    std::signal(SIGTERM, before);
    if (std::exchange(isAskedToEnd, 0)) {
        answer = -1;
        std::raise(SIGTERM);
    }
    return isShown;
}

void DropGatheredInput() {
    SDL_PumpEvents();
    SDL_FlushEvents(SDL_KEYDOWN, SDL_MOUSEWHEEL);
}

// SDL starts the opener, and reports success even when there is none.
bool HasOpener() {
    const char* path = std::getenv("PATH");
    std::istringstream folders(path ? path : "/bin:/usr/bin");
    for (std::string folder; std::getline(folders, folder, ':');)
        if (access((folder + "/xdg-open").c_str(), X_OK) == 0) return true;
    return false;
}

}

int MessageBox(Window* owner, const std::string& text, const std::string& caption, unsigned flags) {
    if (answerBoxes) return answerBoxes(text, caption, flags);
    const auto buttons = ButtonsOf(flags);
    int answer = buttons.front().buttonid;
    const unsigned icon = flags & 0xF0;
    const unsigned kind = icon == BoxStop      ? SDL_MESSAGEBOX_ERROR
                          : icon == BoxWarning ? SDL_MESSAGEBOX_WARNING
                                               : SDL_MESSAGEBOX_INFORMATION;
    SDL_MessageBoxData data{kind,
                            IsAlive(owner) ? owner->native : nullptr,
                            caption.c_str(),
                            text.c_str(),
                            int(buttons.size()),
                            buttons.data(),
                            nullptr};
    if (!IsMainThread() || !HasDisplay() || !ShowBox(data, answer)) {
        std::fprintf(stderr, "%s: %s\n", caption.c_str(), text.c_str());
    } else {
        DropGatheredInput();
    }
    return answer < 0 ? buttons.back().buttonid : answer;  // closed without a button
}

void AnswerBoxes(std::function<int(const std::string&, const std::string&, unsigned)> answer) {
    answerBoxes = std::move(answer);
}

std::string ClipboardText() {
    if (!HasDisplay()) return clipboardWithoutDisplay;
    char* text = SDL_GetClipboardText();
    std::string result = WideToCodePage(Utf8ToWide(text ? text : ""));
    SDL_free(text);
    return result;
}

bool SetClipboardText(const std::string& text) {
    if (HasDisplay()) return SDL_SetClipboardText(WideToUtf8(CodePageToWide(text)).c_str()) == 0;
    clipboardWithoutDisplay = text;
    return true;
}

bool OpenAddress(const std::string& address) {
    const std::string scheme = address.substr(0, address.find(':'));
    const bool isWeb = CompareNoCase(scheme, "http") == 0 || CompareNoCase(scheme, "https") == 0;
    const bool isClean =
        std::none_of(address.begin(), address.end(), [](unsigned char c) { return c <= ' ' || c == 127; });
    return isWeb && isClean && address.compare(scheme.size(), 3, "://") == 0 && HasOpener() &&
           SDL_OpenURL(address.c_str()) == 0;
}

void DebugOutput(const std::string& text) { std::fputs(text.c_str(), stdout); }

}
