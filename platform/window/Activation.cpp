#include <SDL.h>
#include <SDL_syswm.h>
#undef None  // one of our cursors

#include "platform/window/NativeWindow.h"

namespace platform {

bool RequestActivation(const Window& window) {
    SDL_SysWMinfo system;
    SDL_VERSION(&system.version);
    if (!SDL_GetWindowWMInfo(window.native, &system) || system.subsystem != SDL_SYSWM_X11) return false;
    Display* display = system.info.x11.display;
    XEvent event{};
    event.xclient.type = ClientMessage;
    event.xclient.window = system.info.x11.window;
    event.xclient.message_type = XInternAtom(display, "_NET_ACTIVE_WINDOW", False);
    event.xclient.format = 32;
    event.xclient.data.l[0] = 2;  // the player's own wish, which is never put off
    XSendEvent(display, DefaultRootWindow(display), False, SubstructureNotifyMask | SubstructureRedirectMask, &event);
    XFlush(display);
    return true;
}

}
