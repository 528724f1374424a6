#include <string>

#include "framework/app/basics/Helpers.h"
#include "framework/app/crash/CrashReporter.h"
#include "game/shell/Tarvik2App.h"
#include "platform/files/Files.h"
#include "platform/system/Threads.h"

int main(int count, char** arguments) {
    platform::MarkMainThread();
    platform::SetCurrentFolder(GetFileDir(platform::ExecutablePath()));
    CrashReporter::Install();
    std::string commandLine;
    for (int i = 1; i < count; ++i) commandLine += std::string(arguments[i]) + " ";
    Tarvik2App app(commandLine);
    app.Init();
    app.Start();
}
