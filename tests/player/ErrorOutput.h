#pragma once
#include <cstdio>
#include <mutex>
#include <string>

// Collects what any thread writes to the error output while it lives, and lets it through.
class ErrorOutput {
public:
    ErrorOutput();
    ~ErrorOutput();

    std::string Take();  // since the last call

private:
    static ssize_t Write(void* self, const char* bytes, size_t count);

    std::FILE* before = stderr;
    std::mutex lock;
    std::string text;
};
