#include "framework/app/demo/DemoControls.h"

#include <algorithm>
#include <cctype>
#include <sstream>

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/ClockText.h"
#include "framework/app/demo/DemoPlayer.h"
#include "framework/app/files/SettingsStore.h"
#include "platform/forms/Form.h"
#include "platform/system/Time.h"

namespace Lumo {

using platform::Form;
using platform::FormControl;

namespace {

constexpr int cSecondsBeforeEnd[] = {120, 90, 60, 30, 10, 5};  // keys 4 to 9
constexpr double cSpeedStep = 1.5;
constexpr char cJumpTimeSetting[] = "DemoJumpTime";

// "1:02:03", "2:03" or "3".
int64_t ToSeconds(const std::string& time) {
    const auto limited = [](int64_t value) { return std::clamp<int64_t>(value, INT32_MIN, INT32_MAX); };
    std::istringstream numbers(time);
    int64_t seconds = 0;
    for (std::string number; std::getline(numbers, number, ':');)
        seconds = limited(seconds * 60 + limited(std::strtoll(number.c_str(), nullptr, 10)));
    return seconds;
}

platform::Box OverGame(const LumoAppBase& app, int width, int height) {
    const platform::Box game = platform::ClientBox(app.hwnd);
    return {game.x + 16, game.y + 16, width, height};
}

}

void DemoControls::KeyChar(char character) {
    if (character >= '4' && character <= '9') return JumpBeforeEnd(cSecondsBeforeEnd[character - '4']);
    switch (std::toupper(uint8_t(character))) {
    case '+': app.updateMultiplier *= cSpeedStep; break;
    case '-': app.updateMultiplier /= cSpeedStep; break;
    case '=': app.updateMultiplier = 1; break;
    case '0': return JumpBeforeEnd(0);
    case 'J': return ShowJumpToTimeDialog();
    case 'L': return ShowMarkerList();
    case 'M': fastForwardToMarker = true; break;
    case 'N':
        fastForwardToUpdate = app.updateCount + 1;
        fastForwardStep = true;
        break;
    case 'P':
        app.paused = !app.paused;
        app.ClearUpdateBacklog();
        break;
    case 'S': return ToggleDemoSound();
    }
}

void DemoControls::ShowMarkerList() {
    const DemoFile& file = app.demoPlayer->file;
    std::vector<int> updates;
    std::string rows;
    for (auto [name, update] : file.demoMarkers) {
        if (update <= app.updateCount) continue;
        std::replace(name.begin(), name.end(), '\n', ' ');
        if (!updates.empty()) rows += '\n';
        rows += name + " (" + ClockText((int64_t(file.demoEndUpdate) - update) * app.frameTime) + ")";
        updates.push_back(update);
    }
    Form form("Marker List", OverGame(app, 300, 325));
    FormControl& list = form.Add(FormControl::List, rows, {10, 10, 280, 305}, platform::PointFont("Tahoma", 8));
    list.onUse = [&] {
        fastForwardToUpdate = updates[size_t(list.selectedRow)];
        form.Close();
    };
    form.Run();
    app.ClearUpdateBacklog();
}

// The time is the watcher's own setting, not part of the run, so it bypasses the demo.
void DemoControls::ShowJumpToTimeDialog() {
    const platform::FontDescription font = platform::PointFont("Tahoma", 8);
    std::string lastTime;
    app.RegistryReadString(cJumpTimeSetting, lastTime);
    Form form("Jump To Time", OverGame(app, 300, 81));
    FormControl& time = form.Add(FormControl::LineEdit, lastTime, {8, 8, 285, 24}, font);
    time.limit = 500;
    time.allSelected = true;
    form.defaultButton = &form.Add(FormControl::Button, "Ok", {45, 41, 90, 24}, font, [&] {
        WriteSetting(cJumpTimeSetting, time.Text());
        JumpBeforeEnd(ToSeconds(time.Text()) + 1);
        form.Close();
    });
    form.Add(FormControl::Button, "Cancel", {150, 41, 90, 24}, font, [&] { form.Close(); });
    form.Run();
    app.ClearUpdateBacklog();
}

void DemoControls::ToggleDemoSound() {
    const auto toggled = [](double volume, double& kept) {
        if (volume == 0) return kept;
        kept = volume;
        return 0.0;
    };
    app.SetMusicVolume(toggled(app.GetMusicVolume(), demoMusicVolume));
    app.SetSfxVolume(toggled(app.GetSfxVolume(), demoSfxVolume));
}

void DemoControls::RestoreVolumes() {
    app.SetMusicVolume(demoMusicVolume);
    app.SetSfxVolume(demoSfxVolume);
}

bool DemoControls::KeepsFastForwarding() {
    if (app.demoPlayer->IsOver()) {
        fastForwardToUpdate = 0;
        fastForwardToMarker = fastForwardStep = false;
    }
    const bool isOn = app.updateCount < fastForwardToUpdate || fastForwardToMarker;
    if (isOn && !fastForwardStep && !std::exchange(fastForwardMuted, true)) {
        app.Mute(true);
        lastDrawTick = platform::Milliseconds();
    } else if (!isOn && std::exchange(fastForwardMuted, false)) {
        if (app.soundManager) app.soundManager->StopAllSounds();
        app.Unmute(true);
        app.DrawDirtyStuff();  // a pause would keep the old picture
    }
    return isOn;
}

bool DemoControls::TakeDrawTurn() {
    const uint32_t now = platform::Milliseconds();
    if (!std::exchange(fastForwardStep, false) && now - lastDrawTick < 1000) return false;
    lastDrawTick = now;
    return true;
}

void DemoControls::JumpBeforeEnd(int64_t seconds) {
    const int end = app.demoPlayer->file.demoEndUpdate;
    fastForwardToUpdate = int(std::clamp<int64_t>(end - seconds * 1000 / app.frameTime, 0, end));
}

}
