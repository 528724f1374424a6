#include <SDL.h>

#include <atomic>
#include <cmath>
#include <map>

#include "platform/system/Text.h"
#include "platform/system/Time.h"
#include "platform/window/Keys.h"
#include "platform/window/NativeWindow.h"

// Keyboard, mouse and window events of SDL become messages here.
namespace platform {
namespace {

std::atomic<Place> pointer{Place{}};
std::atomic<uint32_t> lastInputTime{0};
Window* windowUnderPointer = nullptr;
unsigned typingModifiers = 0;  // held with the last key, whose text follows it

struct LateKeyUp {
    unsigned id;
    bool isTrue = false;
};
std::map<int, LateKeyUp> lateKeyUps;  // by key

struct KeyCode {
    SDL_Keycode native;
    Key code;
};
constexpr KeyCode keyCodes[] = {
    {SDLK_BACKSPACE, KeyBackspace},
    {SDLK_TAB, KeyTab},
    {SDLK_RETURN, KeyReturn},
    {SDLK_KP_ENTER, KeyReturn},
    {SDLK_LSHIFT, KeyShift},
    {SDLK_RSHIFT, KeyShift},
    {SDLK_LCTRL, KeyControl},
    {SDLK_RCTRL, KeyControl},
    {SDLK_LALT, KeyAlt},
    {SDLK_RALT, KeyAlt},
    {SDLK_PAUSE, KeyPause},
    {SDLK_CAPSLOCK, KeyCapsLock},
    {SDLK_ESCAPE, KeyEscape},
    {SDLK_SPACE, KeySpace},
    {SDLK_PAGEUP, KeyPageUp},
    {SDLK_PAGEDOWN, KeyPageDown},
    {SDLK_END, KeyEnd},
    {SDLK_HOME, KeyHome},
    {SDLK_LEFT, KeyArrowLeft},
    {SDLK_UP, KeyArrowUp},
    {SDLK_RIGHT, KeyArrowRight},
    {SDLK_DOWN, KeyArrowDown},
    {SDLK_PRINTSCREEN, KeyPrintScreen},
    {SDLK_INSERT, KeyInsert},
    {SDLK_DELETE, KeyDelete},
    {SDLK_LGUI, KeyLeftSuper},
    {SDLK_RGUI, KeyRightSuper},
    {SDLK_APPLICATION, KeyMenu},
    {SDLK_KP_0, KeyPad0},
    {SDLK_KP_MULTIPLY, KeyPadMultiply},
    {SDLK_KP_PLUS, KeyPadPlus},
    {SDLK_KP_MINUS, KeyPadMinus},
    {SDLK_KP_PERIOD, KeyPadPeriod},
    {SDLK_KP_DIVIDE, KeyPadDivide},
    {SDLK_NUMLOCKCLEAR, KeyNumLock},
    {SDLK_SCROLLLOCK, KeyScrollLock},
    {SDLK_SEMICOLON, KeySemicolon},
    {SDLK_EQUALS, KeyEquals},
    {SDLK_COMMA, KeyComma},
    {SDLK_MINUS, KeyMinus},
    {SDLK_PERIOD, KeyPeriod},
    {SDLK_SLASH, KeySlash},
    {SDLK_BACKQUOTE, KeyBackquote},
    {SDLK_LEFTBRACKET, KeyLeftBracket},
    {SDLK_BACKSLASH, KeyBackslash},
    {SDLK_RIGHTBRACKET, KeyRightBracket},
    {SDLK_QUOTE, KeyQuote},
};

// From keypad 1 on, while Num Lock is off: the keypad moves the cursor.
constexpr Key cursorKeypad[] = {KeyEnd,  KeyArrowDown, KeyPageDown, KeyArrowLeft, KeyClear, KeyArrowRight,
                                KeyHome, KeyArrowUp,   KeyPageUp,   KeyInsert,    KeyDelete};

int ToKeyCode(const SDL_Keysym& key) {
    const bool onKeypad = key.sym >= SDLK_KP_1 && key.sym <= SDLK_KP_PERIOD;
    if (onKeypad && !(key.mod & KMOD_NUM)) return cursorKeypad[key.sym - SDLK_KP_1];
    if (key.sym >= SDLK_a && key.sym <= SDLK_z) return key.sym - SDLK_a + 'A';
    if (key.sym >= SDLK_0 && key.sym <= SDLK_9) return key.sym;
    if (key.sym >= SDLK_F1 && key.sym <= SDLK_F12) return key.sym - SDLK_F1 + KeyF1;
    if (key.sym >= SDLK_KP_1 && key.sym <= SDLK_KP_9) return key.sym - SDLK_KP_1 + 1 + KeyPad0;
    for (const KeyCode& known : keyCodes) {
        if (known.native == key.sym) return known.code;
    }
    // Layouts without Latin letters: what the key would be on one that has them.
    if (key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z) return key.scancode - SDL_SCANCODE_A + 'A';
    return 0;
}

// The character that a key types by itself, where text input reports none.
int ControlCharacter(int code, unsigned modifiers) {
    if (modifiers & KMOD_ALT) return 0;
    if (code == KeyTab) return code;  // widgets recognise Ctrl+Tab by the key held
    if (modifiers & KMOD_CTRL) return code >= 'A' && code <= 'Z' ? code - 'A' + 1 : 0;
    return code == KeyBackspace || code == KeyReturn || code == KeyEscape ? code : 0;
}

void TranslateKey(Window* window, const SDL_KeyboardEvent& event) {
    const unsigned modifiers = typingModifiers = event.keysym.mod;
    const int code = ToKeyCode(event.keysym);
    if (!code) return;
    const bool altAlone = (modifiers & KMOD_ALT || code == KeyAlt) && !(modifiers & KMOD_CTRL);
    const bool down = event.type == SDL_KEYDOWN;
    const bool system = altAlone || code == KeyF10;
    const unsigned id = system ? (down ? WM_SYSKEYDOWN : WM_SYSKEYUP) : (down ? WM_KEYDOWN : WM_KEYUP);
    if (!down && IsSwitchKeyHeld(code)) {
        lateKeyUps[code] = {id};
        return;
    }
    if (!down) lateKeyUps.erase(code);
    PostMessage({window, id, uintptr_t(code), 0});
    if (int character = down ? ControlCharacter(code, modifiers) : 0)
        PostMessage({window, WM_CHAR, uintptr_t(character), 0});
}

void TranslateText(Window* window, const SDL_TextInputEvent& event) {
    if (typingModifiers & KMOD_LALT && !(typingModifiers & (KMOD_RALT | KMOD_CTRL))) return;  // a shortcut, not text
    for (unsigned char character : WideToCodePage(Utf8ToWide(event.text))) PostMessage({window, WM_CHAR, character, 0});
}

intptr_t Pack(int x, int y) { return intptr_t(uint32_t(uint16_t(x)) | uint32_t(uint16_t(y)) << 16); }

// From a place in the real window to one in the picture; notes the pointer on the way.
Place NotePointer(const Window& window, int x, int y) {
    const Box area = PictureArea(window);
    auto scale = [](int value, int start, int real, int wanted) {
        return real == wanted || real <= 0 ? value - start : int(std::floor(double(value - start) * wanted / real));
    };
    Place place{scale(x, area.x, area.width, window.client.width), scale(y, area.y, area.height, window.client.height)};
    pointer = Place{window.client.x + place.x, window.client.y + place.y};
    return place;
}

void TranslateButton(Window* window, const SDL_MouseButtonEvent& event) {
    unsigned first = 0;  // the button's "down"; "up" and "double click" follow it
    if (event.button == SDL_BUTTON_LEFT) first = WM_LBUTTONDOWN;
    else if (event.button == SDL_BUTTON_RIGHT) first = WM_RBUTTONDOWN;
    else if (event.button == SDL_BUTTON_MIDDLE) first = WM_MBUTTONDOWN;
    else return;
    const bool twice = event.clicks % 2 == 0 && (window->windowClass.style & DoubleClicks);
    const unsigned id = event.type == SDL_MOUSEBUTTONUP ? first + 1 : twice ? first + 2 : first;
    const Place place = NotePointer(*window, event.x, event.y);
    PostMessage({window, id, 0, Pack(place.x, place.y)});
}

void NotePointerOutside() {
    windowUnderPointer = nullptr;
    Place place;
    SDL_GetGlobalMouseState(&place.x, &place.y);
    pointer = place;
}

void TranslateWindowEvent(Window* window, const SDL_WindowEvent& event) {
    switch (event.event) {
    case SDL_WINDOWEVENT_EXPOSED:
        PlaceWithFrame(window);
        RepaintFrontPicture();
        PostMessage({window, WM_PAINT, 0, 0});
        break;
    case SDL_WINDOWEVENT_MOVED:
        NoteMoved(window, event.data1, event.data2);
        PostMessage({window, WM_MOVE, 0, Pack(event.data1, event.data2)});
        break;
    case SDL_WINDOWEVENT_MINIMIZED:
        window->minimized = true;
        PostMessage({window, WM_SIZE, SIZE_MINIMIZED, 0});
        SetActiveWindow(nullptr);
        break;
    case SDL_WINDOWEVENT_MAXIMIZED: PostMessage({window, WM_SIZE, SIZE_MAXIMIZED, 0}); break;
    case SDL_WINDOWEVENT_RESTORED:
        if (window->minimized) SetActiveWindow(window);
        window->minimized = false;
        PostMessage({window, WM_SIZE, SIZE_RESTORED, Pack(window->client.width, window->client.height)});
        break;
    case SDL_WINDOWEVENT_FOCUS_GAINED: SetActiveWindow(window); break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
        if (ActiveWindow() == window) SetActiveWindow(nullptr);
        break;
    case SDL_WINDOWEVENT_ENTER:
        windowUnderPointer = window;
        PostMessage({window, WM_SETCURSOR, 0, 0});
        break;
    case SDL_WINDOWEVENT_LEAVE: NotePointerOutside(); break;
    case SDL_WINDOWEVENT_CLOSE: PostMessage({window, WM_CLOSE, 0, 0}); break;
    }
}

}

Window* WindowOf(const SDL_Event& event) {
    switch (event.type) {
    case SDL_WINDOWEVENT: return FindNative(event.window.windowID);
    case SDL_KEYDOWN: return FindNative(event.key.windowID);
    case SDL_KEYUP: return FrontWindow();  // a key held while the window was replaced is released for the new one
    case SDL_TEXTINPUT: return FindNative(event.text.windowID);
    case SDL_MOUSEMOTION: return FindNative(event.motion.windowID);
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: return FindNative(event.button.windowID);
    case SDL_MOUSEWHEEL: return FindNative(event.wheel.windowID);
    case SDL_QUIT:
    case SDL_DISPLAYEVENT: return FrontWindow();
    }
    return nullptr;
}

int KeyOf(const SDL_Event& event) { return ToKeyCode(event.key.keysym); }

void TranslateEvent(Window* window, const SDL_Event& event) {
    if (event.type >= SDL_KEYDOWN && event.type <= SDL_MOUSEWHEEL) lastInputTime = Milliseconds();
    switch (event.type) {
    case SDL_WINDOWEVENT: TranslateWindowEvent(window, event.window); break;
    case SDL_KEYDOWN:
    case SDL_KEYUP: TranslateKey(window, event.key); break;
    case SDL_TEXTINPUT: TranslateText(window, event.text); break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: TranslateButton(window, event.button); break;
    case SDL_MOUSEMOTION: {
        const Place place = NotePointer(*window, event.motion.x, event.motion.y);
        PostMessage({window, WM_MOUSEMOVE, 0, Pack(place.x, place.y)});
        break;
    }
    case SDL_MOUSEWHEEL: PostMessage({window, WM_MOUSEWHEEL, uintptr_t(uint16_t(event.wheel.y * 120)) << 16, 0}); break;
    case SDL_QUIT: PostMessage({window, WM_CLOSE, 0, 0}); break;  // a signal asks the program to end
    case SDL_DISPLAYEVENT: PostMessage({window, WM_DISPLAYCHANGE, 0, 0}); break;
    }
}

void CheckLateKeyUps() {
    for (auto& [key, keyUp] : lateKeyUps) keyUp.isTrue = !IsSwitchKeyHeld(key);
}

void PostLateKeyUps() {
    std::erase_if(lateKeyUps, [](const auto& late) {
        const auto& [key, keyUp] = late;
        if (keyUp.isTrue) PostMessage({FrontWindow(), keyUp.id, uintptr_t(key), 0});
        return keyUp.isTrue;
    });
}

void NotePointerAgain(const Window& window) {
    if (!window.native || SDL_GetMouseFocus() != window.native) return;
    Place place, corner;
    SDL_GetGlobalMouseState(&place.x, &place.y);  // only X11 counts it from the desktop's corner
    if (SDL_GetCurrentVideoDriver() == std::string("x11")) SDL_GetWindowPosition(window.native, &corner.x, &corner.y);
    NotePointer(window, place.x - corner.x, place.y - corner.y);
}

Place PointerPosition() { return pointer; }

void SetPointerPosition(const Place& screen) {
    pointer = screen;
    Window* window = WindowUnder(screen);
    if (!window) return;
    const Box client = ClientBox(window);
    const Place place{screen.x - client.x, screen.y - client.y};
    if (window->native) {
        const Box area = PictureArea(*window);
        SDL_WarpMouseInWindow(window->native, area.x + place.x * area.width / client.width,
                              area.y + place.y * area.height / client.height);
    } else {
        PostMessage({window, WM_MOUSEMOVE, 0, Pack(place.x, place.y)});
    }
}

Window* WindowUnder(const Place& screen) {
    for (Window* window : TopLevelWindows()) {
        const Box& client = window->client;
        const bool contains = screen.x >= client.x && screen.x < client.x + client.width && screen.y >= client.y &&
                              screen.y < client.y + client.height;
        const bool uncovered = !window->native || window == windowUnderPointer;
        if (contains && uncovered && window->shown && !window->minimized) return window;
    }
    return nullptr;
}

uint32_t LastInputTime() { return lastInputTime; }

}
