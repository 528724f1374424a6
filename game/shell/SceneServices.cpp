#include <algorithm>
#include <cmath>

#include "game/boards/BaseBoard.h"
#include "game/shell/BaseApp.h"

// What the game does for the scenes that it shows.

std::string BaseApp::GetText(const std::string& id) const { return TextTable->Get(id); }

void BaseApp::Teach(const std::string& lesson) {
    if (BaseBoard* board = GetCurrentBaseBoard()) board->ShowEventClue(lesson);
}

void BaseApp::Talk(const std::string& dialog) {
    if (BaseBoard* board = GetCurrentBaseBoard()) board->PlayDialogByName(dialog);
}

void BaseApp::Zoom(const Rect& source, const Rect& target, float seconds, float holdSeconds, ZoomHandler* handler) {
    if (BaseBoard* board = GetCurrentBaseBoard()) board->StartZoom(source, target, seconds, holdSeconds, handler);
}

void BaseApp::OfferSkip(bool on, float seconds) {
    if (BaseBoard* board = GetCurrentBaseBoard()) board->LockHint(on, on ? seconds : 0);
}

bool BaseApp::Cover(Lumo::Widget& widget) {
    if (CurrentScreen) CurrentScreen->AddWidget(&widget);
    return CurrentScreen;
}

void BaseApp::PinCursor(bool on) { CursorPinCount = std::max(CursorPinCount + (on ? 1 : -1), 0); }

void BaseApp::ExtendJournal(float level, float subLevel) {
    PlayerProfile& player = Profiles->GetCurrent();
    const auto reach = [&](float value) {
        const bool isNew = value > player.journalValue;
        player.journalShownValue = player.journalValue = value;
        if (isNew && player.IsLevelCompleted(CurrentLevelName)) Profiles->SaveCurrent();  // the win is already saved
    };
    if (level > 0 && level + 0.01f > player.journalValue) reach(level);
    const float step = subLevel + std::trunc(player.journalValue.load());
    if (subLevel > 0 && step > player.journalValue) reach(step);
}

void BaseApp::WarnInLog(const std::string& problem) { Log->Write("WARNING: %s", problem.c_str()); }
