#include "game/shell/players/AppLog.h"

#include <cstdarg>

#include "framework/app/basics/Helpers.h"
#include "platform/files/Files.h"

AppLog::AppLog(const std::string& folder) : file(platform::OpenFile(folder + "game.log", "w")) {}

void AppLog::Write(const char* format, ...) {
    if (!file) return;
    va_list arguments;
    va_start(arguments, format);
    const std::string line = VStrFormat(format, arguments) + "\n";
    va_end(arguments);
    std::fputs(line.c_str(), file.get());
}
