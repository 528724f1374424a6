#include "framework/app/LumoAppBase.h"
#include "framework/app/demo/DemoPlayer.h"
#include "platform/system/Threads.h"
#include "platform/system/Time.h"

// The mouse cursor: the system's own, or an image that the display draws and a thread moves.
namespace Lumo {

using platform::NativeCursor;

namespace {

constexpr int cImageOnly = 12;  // has no native form and shows its image always

NativeCursor NativeForm(int number) {
    constexpr NativeCursor forms[] = {NativeCursor::Arrow,      NativeCursor::Hand,     NativeCursor::Dragging,
                                      NativeCursor::Beam,       NativeCursor::No,       NativeCursor::Move,
                                      NativeCursor::ResizeNESW, NativeCursor::ResizeNS, NativeCursor::ResizeNWSE,
                                      NativeCursor::ResizeWE,   NativeCursor::Wait,     NativeCursor::None,
                                      NativeCursor::None,       NativeCursor::Hand};
    return number >= 0 && number < int(std::size(forms)) ? forms[number] : NativeCursor::Arrow;
}

}

void LumoAppBase::SetCursor(int number) {
    cursorNum = number;
    EnforceCursor();
}

void LumoAppBase::EnableCustomCursors(bool on) {
    customCursorsEnabled = on;
    EnforceCursor();
}

void LumoAppBase::SetCustomCursor(int number, Image* image) {
    if (number < 0 || number >= int(std::size(cursorImages))) return;
    cursorImages[number] = image;
    EnforceCursor();
}

void LumoAppBase::EnforceCursor() {
    if (!ddInterface) return;
    const bool isOurs = mouseIn && !hidden;
    const bool showsImage = playingDemo || customCursorsEnabled || cursorNum == cImageOnly;
    const bool hasImage = cursorNum >= 0 && cursorNum < int(std::size(cursorImages));
    Image* image = isOurs && showsImage && hasImage ? cursorImages[cursorNum] : nullptr;
    if (!isOurs) platform::ShowCursor(NativeCursor::Arrow);
    else if (!image) platform::ShowCursor(overrideCursor.value_or(NativeForm(cursorNum)));
    else platform::ShowCursor(playingDemo ? NativeCursor::No : NativeCursor::None);  // a demo ignores the real pointer
    if (ddInterface->SetCursorImage(image)) customCursorDirty = true;
}

static platform::Place PointerInWindow(const LumoAppBase& app) {
    if (app.playingDemo) return app.demoPlayer->Mouse();
    const platform::Place pointer = platform::PointerPosition();
    const platform::Box client = platform::ClientBox(app.hwnd);
    return {pointer.x - client.x, pointer.y - client.y};
}

static void FollowPointer(LumoAppBase& app) {
    DDInterface& display = *app.ddInterface;
    platform::Place last;
    while (!app.shutdown) {
        const platform::Place now = PointerInWindow(app);
        if (app.drawCount > 0) last = {display.mCursorOldX, display.mCursorOldY};
        if (now.x != last.x || now.y != last.y) {
            // A frame that has just been shown will soon be followed by the next, which takes the cursor along.
            const int32_t sinceFrame = int32_t(platform::Milliseconds() - app.nextDrawTick);
            if (sinceFrame > int32_t(display.mMillisecondsPerFrame + 5)) {
                display.SetCursorPos(now.x, now.y);
            } else {
                display.mCursorX = now.x;
                display.mCursorY = now.y;
            }
            last = now;
        }
        platform::Sleep(10);
    }
    app.cursorThreadRunning = false;
}

void LumoAppBase::StartCursorThread() {
    if (cursorThreadRunning.exchange(true)) return;
    if (!platform::StartThread("cursor", [this] { FollowPointer(*this); })) cursorThreadRunning = false;
}

}
