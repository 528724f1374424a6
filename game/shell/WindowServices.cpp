#include <cstdio>

#include "framework/app/basics/Helpers.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "framework/display/formats/ImageLib.h"
#include "game/boards/BaseBoard.h"
#include "game/shell/BaseApp.h"
#include "platform/system/Time.h"
#include "platform/window/Window.h"

// What the window, the mouse and special keys ask of the game.

void BaseApp::LostFocus() {
    title = Title + " " + TextTable->Get("(paused)");
    platform::SetTitle(hwnd, title);
    BaseBoard* board = GetCurrentBaseBoard();
    if (!board) return;
    board->Pause();
    board->pausedByWindow = true;
    if (!DeveloperMode) board->PauseOnFocusLoss();
}

void BaseApp::GotFocus() {
    title = Title;
    platform::SetTitle(hwnd, title);
    BaseBoard* board = GetCurrentBaseBoard();
    if (!board) return;
    if (std::exchange(board->pausedByWindow, false)) board->ClosePauseDialog();
    if (widgetManager->focus) widgetManager->SetFocus(widgetManager->focus);
}

void BaseApp::SwitchScreenMode(bool toWindow) {
    if (shutdown) {  // only the next start will show it
        windowed = toWindow;
        return;
    }
    const bool isChange = toWindow != windowed;
    if (isChange && Profiles) Profiles->SaveCurrent();
    BaseBoard* board = GetCurrentBaseBoard();
    if (isChange && board) board->cursorFlight.Stop();  // its path was measured on the old picture
    LumoAppBase::SwitchScreenMode(toWindow);
    if (isChange) WriteToRegistry();
    ScreenModeChanged = true;
}

void BaseApp::SetWideScreen(bool on) {
    if (on == wideScreenMode) return;
    wideScreenMode = on;
    forceScreenModeSwitch = true;  // the next switch recreates the display even if the mode stays
}

void BaseApp::SetCursor(int number) {
    constexpr int carrying = 16, noCursor = 11;
    RequestedCursor = number;
    if (number != cursorNum) {
        Cursor->TransferAnimation = number == carrying ? CursorTransferAnimation.Get() : nullptr;
        Cursor->MarkDirty();
    }
    LumoAppBase::SetCursor(number == carrying ? noCursor : number);
}

bool BaseApp::OverrideWindowProc(platform::Window* window, unsigned id, uintptr_t wParam, intptr_t lParam,
                                 intptr_t& result) {
    if (CursorPinCount > 0 && id >= platform::WM_MOUSEMOVE && id <= platform::WM_MBUTTONDBLCLK) {
        BaseBoard* board = GetCurrentBaseBoard();
        if (board && id == platform::WM_MOUSEMOVE) board->cursorFlight.PutPointerBack();
        result = 0;
        return true;
    }
    return LumoAppBase::OverrideWindowProc(window, id, wParam, lParam, result);
}

bool BaseApp::DebugKeyDown(int key) {
    BaseBoard* board = GetCurrentBaseBoard();
    return (board && board->DebugKey(key)) || LumoAppBase::DebugKeyDown(key);
}

void BaseApp::SaveScreenshot() {
    const std::tm time = platform::LocalTime();
    const std::string folder =
        StrFormat("screen_shots/%d_%.2d_%.2d", time.tm_year + 1900, time.tm_mon + 1, time.tm_mday);
    const std::string file =
        StrFormat("./%s/%.2dh%.2dm%.2ds.jpg", folder.c_str(), time.tm_hour, time.tm_min, time.tm_sec);

    const Lumo::Ref<Lumo::DDImage> screen = ddInterface->CopyScreen();
    if (!screen) return;
    MakeDirectories(folder);
    if (ImageLib::WriteJpegImage(file, screen->CopyPixels())) std::printf("Make screenshot to [%s]\n", file.c_str());
    else TellProblem(file, "cannot be written; the picture is not saved");
}

void BaseApp::UpdateGraphicsEffectors(const std::vector<Lumo::Ref<graphic::Graphic>>& nodes, float seconds) {
    for (const auto& node : nodes) node->UpdateEffectors(seconds);
}
