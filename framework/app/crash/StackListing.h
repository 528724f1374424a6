#pragma once
#include <optional>
#include <string>

#include "platform/crash/Symbols.h"

// The calls that led to a fault, as lines of a crash report.

// The symbol library, bound by name.
struct ImageHlp {
    decltype(&platform::StackWalk) StackWalk;
    decltype(&platform::SymGetSymFromAddr) SymGetSymFromAddr;
    decltype(&platform::UnDecorateSymbolName) UnDecorateSymbolName;
};
std::optional<ImageHlp> LoadImageHlp();

platform::LogicalAddress GetLogicalAddress(uint64_t address);  // the module without its folder
std::string ToText(const platform::LogicalAddress& address);   // "0001:00001234"

std::string ImageHlpStackWalk(const ImageHlp& symbols, const platform::Fault& fault);  // empty when it finds no start
std::string FramePointerStackWalk(const std::optional<ImageHlp>& symbols, const platform::Fault& fault);

// Calls use(ip, frame) for each frame, until the stack ends or makes no sense. Allocates no memory.
template <class Use> void FollowFramePointers(const platform::Fault& fault, Use use) {
    platform::StackFrame now{fault.bp, fault.ip};
    for (size_t count = 0; count < platform::cMostFrames; ++count) {
        use(now.ip, now.frame);
        platform::StackFrame caller, beyond;
        if (!platform::ReadMemory(now.frame, &caller, sizeof caller) || caller.frame % sizeof caller.frame != 0 ||
            caller.frame <= now.frame || !platform::ReadMemory(caller.frame, &beyond, sizeof beyond))
            return;
        now = caller;
    }
}
