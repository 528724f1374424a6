#include <algorithm>

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/demo/DemoPlayer.h"
#include "framework/app/demo/DemoRecorder.h"
#include "framework/app/files/SettingsStore.h"

namespace Lumo {
namespace {

// Cut, not rounded; the small addition keeps 0.58 from becoming 57, and then 56 in the next run.
int ToPercent(double volume) { return int(volume * 100.0 + 1e-6); }

// Watching a demo leaves the player's settings alone.
bool RegistryWrite(LumoAppBase& app, const std::string& name, const Setting& value) {
    if (app.playingDemo) return app.demoPlayer->TakeSettingsResult();
    const bool written = WriteSetting(name, value);
    app.demoRecorder->Record(DemoCommand::SettingsWrite, written);
    return written;
}

template <class T> bool Read(const std::string& name, T& value) {
    Setting setting = ReadSetting(name);
    T* found = std::get_if<T>(&setting);
    if (found) value = std::move(*found);
    return found;
}

}

bool LumoAppBase::RegistryWriteString(const std::string& name, const std::string& value) {
    return RegistryWrite(*this, name, value);
}
bool LumoAppBase::RegistryWriteInteger(const std::string& name, int value) { return RegistryWrite(*this, name, value); }
bool LumoAppBase::RegistryWriteBoolean(const std::string& name, bool value) {
    return RegistryWrite(*this, name, int(value));
}
bool LumoAppBase::RegistryWriteData(const std::string& name, const uint8_t* data, int length) {
    return RegistryWrite(*this, name, std::vector<uint8_t>(data, data + length));
}

bool LumoAppBase::RegistryReadString(const std::string& name, std::string& value) { return Read(name, value); }
bool LumoAppBase::RegistryReadInteger(const std::string& name, int& value) { return Read(name, value); }

bool LumoAppBase::RegistryReadBoolean(const std::string& name, bool& value) {
    int number;
    if (!Read(name, number)) return false;
    value = number != 0;
    return true;
}

bool LumoAppBase::RegistryReadData(const std::string& name, uint8_t* data, int& length) {
    std::vector<uint8_t> bytes;
    if (!Read(name, bytes) || int(bytes.size()) > length) return false;
    std::copy(bytes.begin(), bytes.end(), data);
    length = int(bytes.size());
    return true;
}

// Erases nothing: every clean start calls this, and would erase the player's own choice of 3D.
void LumoAppBase::RegistryErase(const std::string&) {}

void LumoAppBase::WriteToRegistry() {
    RegistryWriteInteger("MusicVolume", ToPercent(musicVolume));
    RegistryWriteInteger("SfxVolume", ToPercent(sfxVolume));
    RegistryWriteInteger("Muted", muteCount - autoMuteCount > 0);
    RegistryWriteInteger("ScreenMode", !windowed);
    RegistryWriteInteger("WideScreenMode", wideScreenMode);
    RegistryWriteInteger("PreferredX", preferredX);
    RegistryWriteInteger("PreferredY", preferredY);
    RegistryWriteInteger("CustomCursors", customCursorsEnabled);
    RegistryWriteInteger("InProgress", 0);
    RegistryWriteBoolean("WaitForVSync", waitForVSync);
}

void LumoAppBase::ReadFromRegistry() {
    settingsRead = true;
    registryKey = GetString("RegistryKey", registryKey);
    if (registryKey.empty()) return;

    int value;
    if (RegistryReadInteger("MusicVolume", value)) musicVolume = value / 100.0;
    if (RegistryReadInteger("SfxVolume", value)) sfxVolume = value / 100.0;
    if (RegistryReadInteger("Muted", value)) muteCount = value != 0;
    if (RegistryReadInteger("ScreenMode", value)) windowed = value == 0;
    RegistryReadBoolean("WideScreenMode", wideScreenMode);
    RegistryReadInteger("PreferredX", preferredX);
    RegistryReadInteger("PreferredY", preferredY);
    if (preferredX != -1)
        platform::ChooseMonitor({int(int64_t(preferredX) + width / 2), int(int64_t(preferredY) + height / 2)});
    if (RegistryReadInteger("CustomCursors", value)) EnableCustomCursors(value != 0);
    RegistryReadBoolean("WaitForVSync", waitForVSync);
    if (RegistryReadInteger("InProgress", value)) lastShutdownWasGraceful = value == 0;
    if (!isScreenSaver) RegistryWriteInteger("InProgress", 1);
}

}
