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
    StackFrame frames[cMostFrames] = {};  // the calls that led there, up to one without an address; for `report` only
};

// For the first fault only: `reportBare` runs on the thread that broke, then `report` on one that has waited for this.
// When that returns, breaks too, or has taken some seconds, the program starts anew in the same process, with
// `argument` and with what was left by LeaveNote.
void HookFaults(void (*reportBare)(const Fault&), void (*report)(const Fault&), const char* argument);
void UnhookFaults();

// These ask for no memory and take no lock, so they work whatever has been damaged.
void LeaveNote(std::initializer_list<std::string_view> pieces);  // in place of an earlier one
bool WriteFileBare(const char* name, std::initializer_list<std::string_view> pieces);
bool ReadMemory(uint64_t address, void* target, size_t size);  // false where there is none

std::string TakeNote();  // for the program that was started anew

// While it lives, its thread can be reported on even when it has run out of stack.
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
