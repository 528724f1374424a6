#include "tests/player/ErrorOutput.h"

#include <utility>

ErrorOutput::ErrorOutput() {
    stderr = fopencookie(this, "w", {nullptr, Write, nullptr, nullptr});
    std::setvbuf(stderr, nullptr, _IONBF, 0);
}

ErrorOutput::~ErrorOutput() { std::fclose(std::exchange(stderr, before)); }

std::string ErrorOutput::Take() {
    std::lock_guard guard(lock);
    return std::exchange(text, "");
}

ssize_t ErrorOutput::Write(void* self, const char* bytes, size_t count) {
    auto& output = *static_cast<ErrorOutput*>(self);
    std::lock_guard guard(output.lock);
    output.text.append(bytes, count);
    return ssize_t(std::fwrite(bytes, 1, count, output.before));
}
