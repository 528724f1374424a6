#include "platform/window/Window.h"

#include <SDL.h>
#include <png.h>

#include <algorithm>
#include <csignal>
#include <cstdlib>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <utility>

#include "platform/display/Presenter.h"
#include "platform/files/Files.h"
#include "platform/system/Time.h"
#include "platform/window/NativeWindow.h"

namespace platform {
namespace {

std::recursive_mutex windowsLock;  // other threads ask for client boxes
std::vector<std::unique_ptr<Window>> windows;
std::map<std::string, WindowClass> classes;
Window* activeWindow = nullptr;
std::optional<Place> home;  // the middle of the window in its last place
ScreenSaver screenSaver;

// What the desktop puts around a window; measured once one is shown.
struct Frame {
    int left = 1, top = 28, right = 1, bottom = 1;
} frame;

constexpr Box noDisplayDesktop{0, 0, 1920, 1080};

bool IsFullScreen(const Window& window) { return window.style & FullScreen; }

// Text and pictures are drawn for at most this width; wider desktops show them larger.
Box LimitWidth(Box desktop) {
    constexpr int widest = 1920;
    if (desktop.width > widest) {
        desktop.height = int(int64_t(desktop.height) * widest / desktop.width);
        desktop.width = widest;
    }
    return desktop;
}

void SetIcon(SDL_Window* native, const std::string& file) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (file.empty() || !png_image_begin_read_from_file(&image, NativePath(file).c_str())) return;
    image.format = PNG_FORMAT_RGBA;
    constexpr uint64_t cMostPixels = 64 << 20;  // as in every other picture
    if (uint64_t(image.width) * image.height > cMostPixels) return png_image_free(&image);
    std::vector<uint8_t> pixels(PNG_IMAGE_SIZE(image));
    if (png_image_finish_read(&image, nullptr, pixels.data(), 0, nullptr)) {
        SDL_Surface* icon = SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), int(image.width), int(image.height), 32,
                                                               int(image.width) * 4, SDL_PIXELFORMAT_RGBA32);
        SDL_SetWindowIcon(native, icon);
        SDL_FreeSurface(icon);
    }
    png_image_free(&image);
}

int HomeMonitor() {
    if (!home) return 0;
    const SDL_Point middle{home->x, home->y};
    return std::max(SDL_GetPointDisplayIndex(&middle), 0);
}

SDL_Window* MakeNative(const Window& window, const std::string& title) {
    unsigned flags = SDL_WINDOW_HIDDEN;
    if (IsFullScreen(window)) flags |= SDL_WINDOW_FULLSCREEN_DESKTOP;
    else if (!(window.style & Caption)) flags |= SDL_WINDOW_BORDERLESS;
    if (window.style & (Resizable | MaximizeBox)) flags |= SDL_WINDOW_RESIZABLE;
    // Without a window manager nobody enlarges a window that wants the whole screen.
    SDL_Rect desktop;
    const bool fills = IsFullScreen(window) && SDL_GetDisplayBounds(HomeMonitor(), &desktop) == 0;
    const Box& client = fills ? Box{desktop.x, desktop.y, desktop.w, desktop.h} : window.client;
    const auto make = [&](unsigned kind) {
        return SDL_CreateWindow(title.c_str(), client.x, client.y, client.width, client.height, flags | kind);
    };
    // The renderer that scales the picture needs an OpenGL window, and would otherwise replace this one in plain sight.
    SDL_Window* native = IsFullScreen(window) ? make(SDL_WINDOW_OPENGL) : nullptr;
    if (!native) native = make(0);
    if (!native) {
        std::fprintf(stderr, "No window: %s\n", SDL_GetError());
        return nullptr;
    }
    SetIcon(native, window.windowClass.icon);
    IsFullScreen(window) ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    return native;
}

bool TellOfNoDisplay(const std::string& why) {
    std::fprintf(stderr, "No display, so the program runs unseen: %s\n", why.c_str());
    return false;
}

// On SIGTERM, SDL ends the program in an orderly way. A terminal that is closed sends another signal, and takes with it
// the pipes to which the program writes.
void HearClosedTerminal() {
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
    std::signal(SIGPIPE, [](int) {});
}

bool StartDisplay() {
    HearClosedTerminal();
    SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");  // so that SDL_QUIT means a signal
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_SetHint(SDL_HINT_VIDEO_WAYLAND_ALLOW_LIBDECOR, "0");      // it crashes in every window after a full-screen one
    SDL_SetHint(SDL_HINT_VIDEO_WAYLAND_EMULATE_MOUSE_WARP, "0");  // it frees what it never held, and crashes
    SetIdleWork(ShowFrontPicture);
    if (SDL_Init(SDL_INIT_VIDEO) == 0) {
        const std::string driver = SDL_GetCurrentVideoDriver();
        // Shared memory beats a detour over OpenGL, but only X11 has it.
        if (driver == "x11") SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        if (driver != "dummy" && driver != "offscreen") return true;
        if (std::getenv("SDL_VIDEODRIVER")) return false;  // as it was asked for
        const char* name = std::getenv("DISPLAY");
        return TellOfNoDisplay(name ? std::string("DISPLAY \"") + name + "\" cannot be opened" : "DISPLAY is not set");
    }
    const std::string error = SDL_GetError();
    SDL_Init(SDL_INIT_EVENTS);  // signals still end the program
    return TellOfNoDisplay(error);
}

}

bool HasDisplay() {
    static const bool has = StartDisplay();
    return has;
}

void RegisterWindowClass(const WindowClass& windowClass) { classes[windowClass.name] = windowClass; }
void UnregisterWindowClass(const std::string& name) { classes.erase(name); }

Window* CreateWindow(const std::string& className, const std::string& title, unsigned style, const Box& client) {
    auto found = classes.find(className);
    if (found == classes.end()) return nullptr;
    auto made = std::make_unique<Window>();
    made->windowClass = found->second;
    made->style = style;
    made->client = client;
    made->wanted = {OuterBox(style, client).x, OuterBox(style, client).y};
    if (HasDisplay() && !(style & Invisible)) {
        made->native = MakeNative(*made, title);
        if (!made->native) return nullptr;
    }
    Window* window = made.get();
    {
        std::lock_guard guard(windowsLock);
        windows.push_back(std::move(made));
    }
    Dispatch({window, WM_CREATE, 0, 0});
    return window;
}

void DestroyWindow(Window* window) {
    if (!IsAlive(window)) return;
    Dispatch({window, WM_DESTROY, 0, 0});
    if (activeWindow == window) activeWindow = nullptr;
    DropFrontPicture(window);
    ForgetMessages(window);
    if (window->native) SDL_DestroyWindow(window->native);
    std::lock_guard guard(windowsLock);
    std::erase_if(windows, [window](const auto& candidate) { return candidate.get() == window; });
}

bool IsAlive(const Window* window) {
    std::lock_guard guard(windowsLock);
    return std::any_of(windows.begin(), windows.end(), [window](const auto& one) { return one.get() == window; });
}

Window* FindNative(unsigned nativeId) {
    for (const auto& window : windows) {
        if (window->native && SDL_GetWindowID(window->native) == nativeId) return window.get();
    }
    return nullptr;
}

std::vector<Window*> TopLevelWindows() {
    std::vector<Window*> all;
    for (const auto& window : windows) all.push_back(window.get());
    return all;
}

Window* FrontWindow() {
    auto visible =
        std::find_if(windows.begin(), windows.end(), [](const auto& one) { return !(one->style & Invisible); });
    if (visible != windows.end()) return visible->get();
    return windows.empty() ? nullptr : windows.front().get();
}

void SetUserData(Window* window, void* data) {
    if (IsAlive(window)) window->userData = data;
}
void* UserData(Window* window) { return IsAlive(window) ? window->userData : nullptr; }

void SetActiveWindow(Window* window) {
    if (window == activeWindow) return;
    Window* before = std::exchange(activeWindow, window);
    if (window) PostMessage({window, WM_ACTIVATEAPP, 1, 0});
    else PostMessage({before, WM_ACTIVATEAPP, 0, 0});
}

void ShowWindow(Window* window, Show how) {
    if (!IsAlive(window) || (window->style & Invisible)) return;
    if (how == Show::Restore && window->native && RequestActivation(*window)) return;
    window->shown = how != Show::Hide;
    if (window->native) {
        if (how == Show::Hide) SDL_HideWindow(window->native);
        else if (how == Show::Restore) SDL_RestoreWindow(window->native);
        else SDL_ShowWindow(window->native);
    }
    if (how == Show::Hide) {
        if (activeWindow == window) SetActiveWindow(nullptr);
    } else if (how != Show::NotActivated) {
        SetActiveWindow(window);
    }
    if (how == Show::Restore && window->minimized) {
        window->minimized = false;
        PostMessage({window, WM_SIZE, SIZE_RESTORED, 0});
    }
}

void ToForeground(Window* window) {
    if (IsAlive(window) && window->native) SDL_RaiseWindow(window->native);
}
void SetKeyboardFocus(Window* window) {
    if (IsAlive(window) && window->native) SDL_SetWindowInputFocus(window->native);
}

void SetTitle(Window* window, const std::string& title) {
    if (IsAlive(window) && window->native) SDL_SetWindowTitle(window->native, title.c_str());
}

void MoveWindow(Window* window, const Box& client) {
    if (!IsAlive(window)) return;
    {
        std::lock_guard guard(windowsLock);
        window->client = client;
    }
    if (!window->native || IsFullScreen(*window)) return;
    SDL_SetWindowSize(window->native, client.width, client.height);
    SDL_SetWindowPosition(window->native, client.x, client.y);
}

void PlaceWithFrame(Window* window) {
    const bool hasFrame = window->style & Caption && !IsFullScreen(*window);
    if (std::exchange(window->placed, true) || !hasFrame) return;
    Frame real;
    if (SDL_GetWindowBordersSize(window->native, &real.top, &real.left, &real.bottom, &real.right) != 0) return;
    frame = real;
    MoveWindow(window, {window->wanted.x + real.left, window->wanted.y + real.top, window->client.width,
                        window->client.height});
}

void NoteMoved(Window* window, int x, int y) {
    Place size;
    SDL_GetWindowSize(window->native, &size.x, &size.y);
    ChooseMonitor({x + size.x / 2, y + size.y / 2});
    if (IsFullScreen(*window)) return;
    std::lock_guard guard(windowsLock);
    window->client.x = x;
    window->client.y = y;
}

void SetPictureSize(Window* window, int width, int height) {
    if (!IsFullScreen(*window)) return;
    std::lock_guard guard(windowsLock);
    window->client.width = width;
    window->client.height = height;
    NotePointerAgain(*window);
}

Box PictureArea(const Window& window) {
    const Box& picture = window.client;
    Box area{0, 0, picture.width, picture.height};
    if (!window.native || picture.width <= 0 || picture.height <= 0) return area;
    int width = 0, height = 0;
    SDL_GetWindowSize(window.native, &width, &height);
    // On a wider screen the picture still fills the width: it has its own bars, or is meant to have none.
    area.width =
        IsFullScreen(window) ? width : int(std::min<int64_t>(width, int64_t(height) * picture.width / picture.height));
    area.height = int(std::min<int64_t>(height, int64_t(width) * picture.height / picture.width));
    area.x = (width - area.width) / 2;
    area.y = (height - area.height) / 2;
    return area;
}

bool IsMinimized(Window* window) { return IsAlive(window) && window->minimized; }

Place NormalPosition(Window* window) {
    if (!IsAlive(window)) return {};
    Box outer = OuterBox(window->style, window->client);
    return {outer.x, outer.y};
}

Box ClientBox(Window* window) {
    std::lock_guard guard(windowsLock);
    return IsAlive(window) ? window->client : Box{};
}

Box OuterBox(unsigned style, const Box& client) {
    if (!(style & Caption)) return client;
    return {client.x - frame.left, client.y - frame.top, client.width + frame.left + frame.right,
            client.height + frame.top + frame.bottom};
}

Window* ActiveWindow() { return activeWindow; }

void StartTimer(Window* window, unsigned id, unsigned milliseconds) {
    if (!IsAlive(window)) return;
    std::erase_if(window->timers, [id](const Window::Timer& timer) { return timer.id == id; });
    window->timers.push_back({id, milliseconds, Milliseconds() + milliseconds});
}

void CaptureMouse(Window*) {
    if (HasDisplay()) SDL_CaptureMouse(SDL_TRUE);
}
void ReleaseMouse() {
    if (HasDisplay()) SDL_CaptureMouse(SDL_FALSE);
}

void ChooseMonitor(const Place& place) { home = place; }

Box Desktop() {
    SDL_Rect bounds;
    if (!HasDisplay() || SDL_GetDisplayBounds(HomeMonitor(), &bounds) != 0) return noDisplayDesktop;
    return LimitWidth({0, 0, bounds.w, bounds.h});
}

Box WorkArea() {
    SDL_Rect bounds;
    if (!HasDisplay() || SDL_GetDisplayUsableBounds(HomeMonitor(), &bounds) != 0) return noDisplayDesktop;
    return {bounds.x, bounds.y, bounds.w, bounds.h};
}

// The picture is scaled onto the desktop, however small that is.
bool GetDisplayMode(int number, DisplayMode& mode) {
    static constexpr int sizes[][2] = {{640, 480},  {800, 600},   {1024, 768},  {1152, 864}, {1280, 720},
                                       {1280, 800}, {1280, 960},  {1280, 1024}, {1366, 768}, {1440, 900},
                                       {1600, 900}, {1600, 1200}, {1680, 1050}, {1920, 1080}};
    if (number < 0 || number >= 2 * int(std::size(sizes))) return false;
    const auto& [width, height] = sizes[number / 2];
    mode = {width, height, number % 2 ? 32 : 16, 60};
    return true;
}

ScreenSaver GetScreenSaver() { return screenSaver; }
void SetScreenSaver(const ScreenSaver& newScreenSaver) { screenSaver = newScreenSaver; }

}
