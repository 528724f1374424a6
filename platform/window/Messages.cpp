#include <SDL.h>

#include <deque>
#include <mutex>
#include <vector>

#include "platform/display/Presenter.h"
#include "platform/system/Time.h"
#include "platform/window/Keys.h"
#include "platform/window/NativeWindow.h"

namespace platform {
namespace {

std::mutex queueLock;
std::deque<Message> queue;

bool TakeQueued(Message& message) {
    std::lock_guard guard(queueLock);
    if (queue.empty()) return false;
    message = queue.front();
    queue.pop_front();
    return true;
}

// Only the newest position counts, and one repaint does for many.
bool ReplacesWaiting(const Message& message) {
    if (queue.empty() || (message.id != WM_MOUSEMOVE && message.id != WM_PAINT)) return false;
    Message& newest = queue.back();
    if (newest.id != message.id || newest.window != message.window) return false;
    newest = message;
    return true;
}

// Called with an empty queue, so that no more than one message of a timer waits.
void RunTimers() {
    const uint32_t now = Milliseconds();
    for (Window* window : TopLevelWindows()) {
        for (Window::Timer& timer : window->timers) {
            if (int32_t(now - timer.due) < 0) continue;
            timer.due = now + timer.period;
            PostMessage({window, WM_TIMER, timer.id, 0});
        }
    }
}

void Pump() {
    HasDisplay();
    ReadNotices();
    CheckLateKeyUps();
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        if (Window* window = WindowOf(event)) TranslateEvent(window, event);
    }
    PostLateKeyUps();
    RunTimers();
    ShowFrontPicture();
}

}

bool TakeMessage(Message& message) {
    if (TakeQueued(message)) return true;
    Pump();
    return TakeQueued(message);
}

intptr_t Dispatch(const Message& message) {
    const auto& [window, id, wParam, lParam] = message;
    if (!window) {
        for (Window* each : TopLevelWindows()) Dispatch({each, id, wParam, lParam});
        return 0;
    }
    if (!IsAlive(window)) return 0;
    WindowProcedure procedure = window->windowClass.procedure;
    return (procedure ? procedure : DefaultProcedure)(window, id, wParam, lParam);
}

void PostMessage(const Message& message) {
    std::lock_guard guard(queueLock);
    if (!ReplacesWaiting(message)) queue.push_back(message);
}

void ForgetMessages(const Window* window) {
    std::lock_guard guard(queueLock);
    std::erase_if(queue, [window](const Message& message) { return message.window == window; });
}

intptr_t DefaultProcedure(Window* window, unsigned id, uintptr_t wParam, intptr_t) {
    if (id == WM_SYSKEYDOWN && wParam == KeyF4) PostMessage({window, WM_CLOSE, 0, 0});
    if (id == WM_CLOSE) DestroyWindow(window);
    return id == WM_QUERYOPEN;
}

unsigned RegisterMessage(const std::string& name) {
    uint32_t hash = 2166136261u;
    for (unsigned char character : name) hash = (hash ^ character) * 16777619u;
    return WM_REGISTERED + hash % 0x3FFF;
}

}
