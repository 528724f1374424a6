#pragma once
#include <cstdint>
#include <functional>
#include <string>

namespace platform {

// Starts a detached thread; false when the system refuses.
bool StartThread(const std::string& name, std::function<void()> body);
void RefuseThreads(bool refuse);  // for tests: what happens when no thread can start
uint64_t CurrentThread();
void MarkMainThread();  // makes the calling thread the main one; without a call it is the one that entered main()
bool IsMainThread();

}
