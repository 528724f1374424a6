#include "platform/forms/Form.h"

#include <SDL.h>

#include <utility>

#include "platform/forms/FormPainter.h"
#include "platform/system/Text.h"
#include "platform/system/Time.h"
#include "platform/window/Keys.h"
#include "platform/window/NativeWindow.h"

namespace platform {
namespace {

std::function<void(Form&)> formUser;

// The game's windows take no input meanwhile, but must learn what becomes of them and of the keys held.
bool PassToGame(const SDL_Event& event) {
    Window* window = WindowOf(event);
    const bool isNews = event.type == SDL_WINDOWEVENT || event.type == SDL_KEYUP || event.type == SDL_QUIT;
    if (window && isNews) TranslateEvent(window, event);
    return window && event.type != SDL_QUIT;
}

}

void DriveForms(std::function<void(Form&)> user) { formUser = std::move(user); }

FormControl& Form::Add(FormControl::Kind kind, const std::string& text, const Box& box, const FontDescription& font,
                       std::function<void()> onUse) {
    FormControl& control = controls.emplace_back(kind, text, box, font);
    control.onUse = std::move(onUse);
    if (!focus && (control.IsEditable() || control.Scrolls())) focus = &control;
    return control;
}

void Form::AddTimer(unsigned milliseconds, std::function<void()> onTick) {
    timers.push_back({milliseconds, Milliseconds() + milliseconds, std::move(onTick)});
}

void Form::Run() {
    std::unique_ptr<SDL_Window, void (*)(SDL_Window*)> native(
        HasDisplay() ? SDL_CreateWindow(title.c_str(), client.x, client.y, client.width, client.height, 0) : nullptr,
        SDL_DestroyWindow);
    if (native) ShowCursor(NativeCursor::Arrow);
    while (!closed) {
        if (formUser) formUser(*this);
        else if (!native) onCloseBox();
        for (SDL_Event event; native && !closed && SDL_PollEvent(&event);)
            if (!PassToGame(event)) Handle(event);
        RunTimers();
        if (native && std::exchange(changed, false)) Show(native.get());
        Sleep(10);
    }
    native = nullptr;
    SetKeyboardFocus(FrontWindow());  // not every desktop gives it back
}

void Form::Click(const Place& place, int clicks) {
    for (FormControl& control : controls) {
        if (!control.Contains(place)) continue;
        control.Click(place);
        if (control.IsEditable() || control.Scrolls()) focus = &control;
        if (control.kind == FormControl::Button || (clicks == 2 && control.selectedRow >= 0)) Use(control);
    }
}

void Form::Type(const std::string& text) {
    if (focus) focus->Type(Utf8ToWide(text));
}

void Form::Press(int key) {
    const bool takesReturn = focus && focus->kind == FormControl::TextEdit;
    if (key == KeyEscape) onCloseBox();
    else if (key == KeyReturn && !takesReturn) defaultButton ? Use(*defaultButton) : void();
    else if (focus) focus->Press(key);
}

void Form::Use(FormControl& control) {
    if (control.enabled && control.onUse) control.onUse();
}

void Form::RunTimers() {
    for (Timer& timer : timers) {
        if (closed || int32_t(Milliseconds() - timer.due) < 0) continue;
        timer.onTick();
        timer.due = Milliseconds() + timer.period;
        changed = true;
    }
}

void Form::Handle(const SDL_Event& event) {
    constexpr int cRowsPerNotch = 3;
    changed |= event.type != SDL_MOUSEMOTION;
    switch (event.type) {
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) Click({event.button.x, event.button.y}, event.button.clicks);
        break;
    case SDL_MOUSEWHEEL:
        if (focus) focus->Scroll(-cRowsPerNotch * event.wheel.y);
        break;
    case SDL_TEXTINPUT: return Type(event.text.text);
    case SDL_KEYDOWN: return Press(KeyOf(event));
    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_CLOSE) onCloseBox();
        break;
    case SDL_QUIT: return onCloseBox();
    }
}

void Form::Show(SDL_Window* native) {
    FormPainter painter(client.width, client.height);
    for (const FormControl& control : controls) painter.Paint(control, &control == focus);
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormatFrom(painter.pixels.data(), client.width, client.height, 32,
                                                              client.width * 4, SDL_PIXELFORMAT_RGB888);
    SDL_BlitSurface(picture, nullptr, SDL_GetWindowSurface(native), nullptr);
    SDL_FreeSurface(picture);
    SDL_UpdateWindowSurface(native);
}

}
