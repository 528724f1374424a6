#pragma once
#include <cstdint>
#include <functional>
#include <string>

namespace platform {

// The thread runs on by itself. False when the system refuses it.
bool StartThread(const std::string& name, std::function<void()> body);
void RefuseThreads(bool refuse);  // for tests: what happens when no thread can start
uint64_t CurrentThread();
void MarkMainThread();  // makes the calling thread the main one; without a call it is the one that entered main()
bool IsMainThread();

}
