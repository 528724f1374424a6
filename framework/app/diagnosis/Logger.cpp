#include "framework/app/diagnosis/Logger.h"

#include <cstdarg>

#include <tinyxml.h>

#include "framework/app/basics/Helpers.h"
#include "platform/files/Files.h"
#include "platform/system/Text.h"

namespace Lumo {

constexpr int RowsBeforeFlush = 10;

Logger::Logger(const std::wstring& name) : file(platform::OpenFile(platform::WideToUtf8(name), "w")) {
    if (!file) return;
    std::fputs("<html><head></head><body><table border=\"1\">\n", file);
    std::fflush(file);
}

Logger::~Logger() {
    if (!file) return;
    std::fputs("</table></body></html>\n", file);
    std::fclose(file);
}

void Logger::WriteRow(const std::string& component, int level, const char* format, ...) {
    if (!file) return;
    va_list arguments;
    va_start(arguments, format);
    std::string message;
    TiXmlBase::EncodeString(VStrFormat(format, arguments), &message);  // a browser shows it
    va_end(arguments);
    std::lock_guard guard(lock);
    std::fprintf(file, "<tr><td>%d</td><td>%s</td><td>%s</td><td>%s</td></tr>\n", rows, component.c_str(),
                 LevelName(level), message.c_str());
    if (++rows >= RowsBeforeFlush) std::fflush(file);
}

const char* Logger::LevelName(int level) {
    static constexpr const char* Names[] = {"Report", "Debug", "Warning", "Error", "Fatal"};
    return Names[level >= Debug && level <= Fatal ? level : 0];
}

}
