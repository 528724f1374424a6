#include <algorithm>
#include <cstdlib>

#include "framework/app/LumoAppBase.h"
#include "framework/app/demo/DemoFileNames.h"
#include "platform/system/Process.h"

// The framework's own options, "-name" or "-name=value".
namespace Lumo {
namespace {

constexpr int cDemosKept = 5;

void Record(LumoAppBase& app, const std::string& file) {
    app.demoFileName = file;
    app.recordingDemo = true;
    app.playingDemo = false;
}

void Play(LumoAppBase& app, const std::string& file) {
    app.demoFileName = file;
    app.recordingDemo = false;
    app.playingDemo = true;
}

std::string NextDemo(const std::string& prefix, int keep) {
    return NumberedDemoFile(prefix, GetLastDemoFileNum(prefix, keep > 0 ? keep : cDemosKept, true) + 1);
}

// Place 1 is the newest.
std::string RecentDemo(const std::string& prefix, int place) {
    const int newer = std::max(place, 1) - 1;
    return NumberedDemoFile(prefix, int64_t(GetLastDemoFileNum(prefix, newer, false)) - newer);
}

__attribute__((no_sanitize("undefined"))) void CrashOnPurpose() {
    volatile int* volatile nowhere = nullptr;
    *nowhere = 0;
}

}

void LumoAppBase::ParseCmdLine() {
    const std::string line = platform::CommandLine();
    const size_t blank = line.find(' ', line.starts_with('"') ? line.find('"', 1) : 0);
    if (blank != std::string::npos) ParseCmdLineParams(line.substr(blank + 1));
    cmdLineParsed = true;
}

void LumoAppBase::ParseCmdLineParams(const std::string& text) {
    std::string name, value;
    bool inQuotes = false, afterEquals = false;
    const auto finish = [&] {
        if (name.empty()) return;
        HandleCmdLineParam(std::exchange(name, ""), std::exchange(value, ""));
        afterEquals = false;
    };
    for (const char character : text) {
        if (character == '"') inQuotes = !inQuotes;
        if ((character == '"' || character == ' ') && !inQuotes) finish();
        else if (character == '=') afterEquals = true;
        else if (character != '"') (afterEquals ? value : name) += character;
    }
    finish();
}

void LumoAppBase::HandleCmdLineParam(const std::string& name, const std::string& value) {
    if (name == "-play") return Play(*this, demoFileName);
    if (name == "-playnum") return Play(*this, RecentDemo(demoPrefix, std::atoi(value.c_str())));
    if (name == "-record") return Record(*this, demoFileName);
    if (name == "-recnum") return Record(*this, NextDemo(demoPrefix, std::atoi(value.c_str())));
    if (name == "-crash") return CrashOnPurpose();
    if (name == "-demofile") {
        demoFileName = InDataFolder(value);
    } else if (name == "-screensaver") {
        isScreenSaver = true;
    } else if (name == "-changedir") {
        changeDir = value;
    } else {
        Popup(GetString("INVALID_COMMANDLINE_PARAM", "Invalid command line parameter: ") + name);
        DoExit(0);
    }
}

}
