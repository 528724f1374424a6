#include "framework/app/demo/DemoPlayer.h"

#include <algorithm>

#include "framework/app/LumoAppBase.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "platform/system/Threads.h"

namespace Lumo {

using namespace demo_bits;

namespace {

bool IsResult(DemoCommand command) {
    return command == DemoCommand::SettingsWrite || command == DemoCommand::HttpResult ||
           command == DemoCommand::SyncedData;
}

}

void DemoPlayer::ProcessDemo() {
    while (app.playingDemo && !app.shutdown && PrepareDemoCommand()) Apply(*std::exchange(pending, std::nullopt));
}

bool DemoPlayer::AllowsUpdate() const {
    return app.loaded == demoLoadingCompleted && app.updateCount < lastDemoCommandUpdate;
}

// What is left then only fills the last byte.
bool DemoPlayer::IsOver() const { return !pending && stream.BitsLeft() < cShortestCommand; }

void DemoPlayer::TakeDisplayState() {
    if (Take(DemoCommand::DisplayState)) ApplyDisplayState();
}

bool DemoPlayer::TakeSettingsResult() { return !Take(DemoCommand::SettingsWrite) || Read(1); }

void DemoPlayer::TakeData(Buffer& data) {
    if (Take(DemoCommand::SyncedData)) ReadData(data);
}

bool DemoPlayer::TakeHttpResult(int transfer, int& result, std::string& content) {
    if (!IsDue(DemoCommand::HttpResult)) return false;
    if (!pendingTransfer) pendingTransfer = stream.ReadLong();
    if (pendingTransfer != transfer) return false;
    pending.reset();
    pendingTransfer.reset();
    result = stream.ReadByte();
    content = stream.ReadString();
    return true;
}

bool DemoPlayer::PrepareDemoCommand() {
    if (IsOver()) return false;
    if (!pending) {
        lastDemoCommandUpdate += Read(cDelay);
        pending = DemoCommand(Read(1) ? cFirstShortCommand + Read(1) : Read(cLongCode));
    }
    return lastDemoCommandUpdate <= app.updateCount;
}

bool DemoPlayer::IsDue(DemoCommand wanted) {
    return !app.manualShutdown && platform::IsMainThread() && PrepareDemoCommand() && pending == wanted;
}

// Results that nobody asks for in this run are passed over; input waits for its turn.
bool DemoPlayer::Take(DemoCommand wanted) {
    if (app.manualShutdown || !platform::IsMainThread()) return false;
    while (PrepareDemoCommand() && pending != wanted && IsResult(*pending))
        Apply(*std::exchange(pending, std::nullopt));
    if (!IsDue(wanted)) return false;
    pending.reset();
    return true;
}

void DemoPlayer::Apply(DemoCommand command) {
    WidgetManager& widgets = *app.widgetManager;
    const int value = Read(OfValue(command));
    switch (command) {
    case DemoCommand::Activation: return ApplyActivation(value);
    case DemoCommand::Minimized: return ApplyMinimized(value);
    case DemoCommand::KeyDown: widgets.KeyDown(value); break;
    case DemoCommand::KeyUp: widgets.KeyUp(value); break;
    case DemoCommand::Character: widgets.KeyChar(char(Read(Read(1) ? 16 : 8))); break;
    case DemoCommand::MouseWheel: widgets.MouseWheel(int8_t(value)); break;
    case DemoCommand::Close: return app.Shutdown();
    case DemoCommand::LoadingDone: demoLoadingCompleted = true; break;
    case DemoCommand::DisplayState: return ApplyDisplayState();
    case DemoCommand::HttpResult:
        if (!std::exchange(pendingTransfer, std::nullopt)) stream.ReadLong();
        stream.ReadByte();
        stream.ReadString();
        break;
    case DemoCommand::SyncedData: {
        Buffer unwanted;
        return ReadData(unwanted);
    }
    default: ApplyMouse(command);
    }
}

void DemoPlayer::ApplyMouse(DemoCommand command) {
    WidgetManager& widgets = *app.widgetManager;
    const platform::Place before = mouse;
    const auto moveTo = [&](const platform::Place& place) {
        mouse = place;
        widgets.MouseMove(place.x, place.y);
    };
    const auto moved = [&](int from) { return int16_t(from + ReadSigned(cShortMove)); };  // as wide as in a message
    switch (command) {
    case DemoCommand::MousePosition: return moveTo({Read(cPosition), Read(cPosition)});
    case DemoCommand::MouseMove: return moveTo({moved(before.x), moved(before.y)});
    case DemoCommand::MouseButton:
        if (Read(1)) widgets.MouseDown(before.x, before.y, ReadSigned(cClickCode));
        else widgets.MouseUp(before.x, before.y, ReadSigned(cClickCode));
        break;
    case DemoCommand::MouseLeaves: widgets.MouseExit(); [[fallthrough]];
    case DemoCommand::MouseEnters:
        app.mouseIn = command == DemoCommand::MouseEnters;
        app.EnforceCursor();
        break;
    default: break;
    }
}

void DemoPlayer::ApplyActivation(bool active) {
    app.active = active;
    app.RehupFocus();
    if (active && !app.windowed) app.widgetManager->MarkAllDirty();
    if (app.openingUrl && !active) app.URLOpenSucceeded(app.openingUrlText);
}

void DemoPlayer::ApplyMinimized(bool minimized) {
    if (std::exchange(app.minimized, minimized) != minimized) {
        minimized ? app.Mute(true) : app.Unmute(true);
        if (!minimized) app.widgetManager->MarkAllDirty();
    }
    app.RehupFocus();
}

void DemoPlayer::ApplyDisplayState() {
    app.windowed = stream.ReadBoolean();
    app.refreshRate = std::clamp<int>(stream.ReadByte(), 60, 100);  // all that a display can report
}

void DemoPlayer::ReadData(Buffer& data) {
    if (ReadBlock(stream, stream.ReadLong(), data)) return;
    TellProblem(app.demoFileName, "Invalid demo file.");
    stream.Clear();
}

}
