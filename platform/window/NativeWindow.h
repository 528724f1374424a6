#pragma once
#include <vector>

#include "platform/window/Window.h"

struct SDL_Window;
union SDL_Event;

// The inside of the window layer, for its own sources and a few others in platform/.
namespace platform {

class Window {
public:
    struct Timer {
        unsigned id = 0;
        uint32_t period = 0, due = 0;
    };

    WindowClass windowClass;
    unsigned style = 0;
    Box client;                    // in screen coordinates; in full screen, in pixels of the game's picture
    SDL_Window* native = nullptr;  // none without a display and for invisible windows
    Place wanted;                  // where the whole window was meant to be when it was made
    void* userData = nullptr;
    bool shown = false;
    bool placed = false;  // has been put there, with the frame that the desktop gave it
    bool minimized = false;
    std::vector<Timer> timers;
};

bool HasDisplay();  // starts SDL at the first call; its dummy driver counts as no display

// Windows.
bool IsAlive(const Window* window);
Window* FindNative(unsigned nativeId);
std::vector<Window*> TopLevelWindows();
Window* FrontWindow();                 // the one that shows the game
void SetActiveWindow(Window* window);  // notifies the window concerned
void SetPictureSize(Window* window, int width, int height);
Box PictureArea(const Window& window);  // where the picture lies inside the real window, which may be larger
// Desktops report how wide their frames are only once a window is on the screen. Only then can it go where it was meant
// to be; otherwise a window that is put back in its last place would wander a little at every start.
void PlaceWithFrame(Window* window);
void NoteMoved(Window* window, int x, int y);
// On X11 the window manager brings a window back from wherever it is, and events report it. SDL would wait until the
// window is visible, which on another workspace may take for ever. False without X11.
bool RequestActivation(const Window& window);

// Messages.
void ForgetMessages(const Window* window);
Window* WindowOf(const SDL_Event& event);                     // null for events of no window, or of one that is gone
void TranslateEvent(Window* window, const SDL_Event& event);  // into messages
int KeyOf(const SDL_Event& event);                            // of a key event; 0 for a key without a name
void NotePointerAgain(const Window& window);                  // when the picture under it has changed size
void ReadNotices();                                           // turns notices of other copies into messages

// When a window closes, SDL reports all keys as released. For Alt and Enter, which together replace the window, that is
// passed on only once it is true.
bool IsSwitchKeyHeld(int key);  // on the keyboard itself; false for all other keys, and where it is not known
void CheckLateKeyUps();         // before events are read, for the last repeats of such a key may still be among them
void PostLateKeyUps();

// The picture.
void DropFrontPicture(const Window* window);
void RepaintFrontPicture();

}
