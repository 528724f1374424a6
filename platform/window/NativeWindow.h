#pragma once
#include <vector>

#include "platform/window/Window.h"

struct SDL_Window;
union SDL_Event;

// What the sources of the window layer share; nobody else includes it.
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
    bool placed = false;  // there, with the frame that the desktop gave it
    bool minimized = false;
    std::vector<Timer> timers;
};

bool HasDisplay();  // starts SDL at the first call; its dummy driver counts as no display

// Windows.
bool IsAlive(const Window* window);
Window* FindNative(unsigned nativeId);
std::vector<Window*> TopLevelWindows();
Window* FrontWindow();                 // the one that shows the game
void SetActiveWindow(Window* window);  // tells the windows concerned
void SetPictureSize(Window* window, int width, int height);
Box PictureArea(const Window& window);  // where the picture lies inside the real window, which may be larger
// Desktops tell how wide their frames are once a window is on the screen. Only then can it go where it was meant to be;
// one that is put where it was the last time would else wander a little at every start.
void PlaceWithFrame(Window* window);
void NoteMoved(Window* window, int x, int y);
// On X11 the window manager brings a window back from wherever it is, and events tell of it: SDL would wait until the
// window is seen, on another workspace for ever. False elsewhere.
bool RequestActivation(const Window& window);

// Messages.
void ForgetMessages(const Window* window);
Window* WindowOf(const SDL_Event& event);                     // null for news that concern none, or one that is gone
void TranslateEvent(Window* window, const SDL_Event& event);  // into messages
int KeyOf(const SDL_Event& event);                            // of a key event; 0 for a key without a name
void NotePointerAgain(const Window& window);                  // it rests, but the picture under it has another size
void ReadNotices();                                           // those of other copies of the program, into messages

// When a window goes, SDL reports all keys as released. For Alt and Enter, which make it go, that is passed on only
// once it is true.
bool IsSwitchKeyHeld(int key);  // on the keyboard itself; false for all other keys, and where nobody knows
void CheckLateKeyUps();         // before events are read, for the last repeats of such a key may still be among them
void PostLateKeyUps();

// The picture.
void DropFrontPicture(const Window* window);
void RepaintFrontPicture();

}
