#pragma once
#include <cstdint>
#include <functional>
#include <string>

namespace platform {

// The thread runs on by itself. False when the system refuses it.
bool StartThread(const std::string& name, std::function<void()> body);
uint64_t CurrentThread();
void MarkMainThread();  // first thing in the program; tests on one thread need not call it
bool IsMainThread();

}
