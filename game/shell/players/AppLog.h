#pragma once
#include <cstdio>
#include <memory>
#include <string>

// Warnings about the game's data, in "game.log" beside the players' files. Each run starts a new file.
class AppLog {
public:
    explicit AppLog(const std::string& folder);
    virtual ~AppLog() = default;
    void Write(const char* format, ...) __attribute__((format(printf, 2, 3)));

private:
    struct Close {
        void operator()(std::FILE* file) const { std::fclose(file); }
    };
    std::unique_ptr<std::FILE, Close> file;
};
