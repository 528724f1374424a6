#pragma once
#include <functional>
#include <list>
#include <string>
#include <vector>

#include "platform/forms/FormControl.h"

struct SDL_Window;
union SDL_Event;

namespace platform {

// A small window with controls and a loop of its own, for what must work without the game's display. Main thread only.
class Form {
public:
    Form(const std::string& title, const Box& client) : title(title), client(client) {}

    FormControl& Add(FormControl::Kind kind, const std::string& text, const Box& box, const FontDescription& font,
                     std::function<void()> onUse = {});
    void AddTimer(unsigned milliseconds, std::function<void()> onTick);

    void Run();  // until Close; without a display nobody could close it, so its close box is pressed at once
    void Close() { closed = true; }

    // What the user does.
    void Click(const Place& place, int clicks = 1);
    void Type(const std::string& text);
    void Press(int key);  // Return presses `defaultButton`, Escape the close box

    const std::string title;
    const Box client;
    std::list<FormControl> controls;
    FormControl* focus = nullptr;
    FormControl* defaultButton = nullptr;
    std::function<void()> onCloseBox = [this] { Close(); };

private:
    struct Timer {
        uint32_t period, due;
        std::function<void()> onTick;
    };

    void Use(FormControl& control);
    void RunTimers();
    void Handle(const SDL_Event& event);
    void Show(SDL_Window* native);

    std::vector<Timer> timers;
    bool closed = false;
    bool changed = true;
};

// For tests: acts as the user at every turn of a form's loop, until an empty function is set.
void DriveForms(std::function<void(Form&)> user);

}
