#pragma once
#include <cstdio>
#include <mutex>
#include <string>

namespace Lumo {

// A log that browsers show: one table row per message, whose text is escaped. Any thread may write.
class Logger {
public:
    enum Level { Debug = 1, Warning, Error, Fatal };  // any other number is a report

    explicit Logger(const std::wstring& file);  // without a file, rows are dropped
    virtual ~Logger();
    Logger(const Logger&) = delete;
    Logger& operator=(const Logger&) = delete;

    void WriteRow(const std::string& component, int level, const char* format, ...)
        __attribute__((format(printf, 4, 5)));
    static const char* LevelName(int level);

private:
    std::mutex lock;
    std::FILE* file;
    int rows = 0;
};

}
