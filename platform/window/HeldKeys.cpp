#include <SDL.h>
#include <SDL_syswm.h>
#include <X11/keysym.h>
#undef None  // one of our cursors

#include <utility>

#include "platform/window/Keys.h"
#include "platform/window/NativeWindow.h"

// The one question that SDL cannot answer; the display's own names stay within this file.
namespace platform {

bool IsSwitchKeyHeld(int key) {
    constexpr std::pair<Key, KeySym> symbols[] = {
        {KeyReturn, XK_Return}, {KeyReturn, XK_KP_Enter}, {KeyAlt, XK_Alt_L}, {KeyAlt, XK_Alt_R}};
    const Window* window = FrontWindow();
    if ((key != KeyReturn && key != KeyAlt) || !window || !window->native) return false;
    SDL_SysWMinfo system;
    SDL_VERSION(&system.version);
    if (!SDL_GetWindowWMInfo(window->native, &system) || system.subsystem != SDL_SYSWM_X11) return false;

    char held[32];  // a bit for each key
    XQueryKeymap(system.info.x11.display, held);
    for (const auto& [code, symbol] : symbols) {
        const int number = XKeysymToKeycode(system.info.x11.display, symbol);
        if (code == key && held[number / 8] & 1 << number % 8) return true;
    }
    return false;
}

}
