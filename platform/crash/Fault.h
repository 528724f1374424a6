#pragma once
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

// What happens when the program breaks: a bad address, a division by zero, an exception that nobody catches.
namespace platform {

struct StackFrame {
    uint64_t frame, ip;
};

constexpr size_t cMostFrames = 64;  // a stack that has overflowed holds thousands

struct Fault {
    uint32_t code = 0;
    uint32_t thread = 0;
    uint64_t ip = 0, sp = 0, bp = 0;  // instruction, stack and frame
    uint64_t ax = 0, bx = 0, cx = 0, dx = 0, si = 0, di = 0, flags = 0;
    uint16_t cs = 0, ss = 0, ds = 0, es = 0, fs = 0, gs = 0;
    StackFrame frames[cMostFrames] = {};  // the calls that led there, up to the first without `ip`; for `report` only
};

// For the first fault only: `reportBare` runs on the thread that broke, then `report` on one that was waiting for it.
// When `report` returns, breaks too, or takes too long, the program starts anew in the same process, with `argument`
// and whatever LeaveNote has left.
void HookFaults(void (*reportBare)(const Fault&), void (*report)(const Fault&), const char* argument);
void UnhookFaults();

// These allocate no memory and take no lock, so they work whatever has been damaged.
void LeaveNote(std::initializer_list<std::string_view> pieces);  // in place of an earlier one
bool WriteFileBare(const char* name, std::initializer_list<std::string_view> pieces);
bool ReadMemory(uint64_t address, void* target, size_t size);  // false where no memory is mapped

std::string TakeNote();  // for the program that was started anew

// While this exists, faults on its thread can be reported even when the stack has overflowed.
class FaultStack {
public:
    FaultStack();
    ~FaultStack();
    FaultStack(const FaultStack&) = delete;
    FaultStack& operator=(const FaultStack&) = delete;

private:
    void* memory = nullptr;
};

}
