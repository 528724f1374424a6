#include "platform/crash/Fault.h"

#include <atomic>
#include <csignal>
#include <cstdlib>
#include <exception>
#include <iostream>
#include <iterator>

#include <fcntl.h>
#include <semaphore.h>
#include <sys/mman.h>
#include <sys/syscall.h>
#include <ucontext.h>
#include <unistd.h>
#include <unwind.h>

#include "platform/files/Files.h"
#include "platform/system/Threads.h"

namespace platform {
namespace {

constexpr size_t cStackSize = 256 * 1024;
constexpr unsigned cSecondsForReport = 5;
constexpr int cExitCode = 70;
constexpr uint32_t cStackOverflow = 0xC00000FD, cUncaughtException = 0xE06D7363;

struct Hook {
    int signal;
    uint32_t code;
    struct sigaction before {};
} hooks[] = {{SIGSEGV, 0xC0000005}, {SIGBUS, 0xC0000006},  {SIGFPE, 0xC0000094},
             {SIGILL, 0xC000001D},  {SIGTRAP, 0x80000003}, {SIGABRT, 0x40000015}};

void (*reportFaultBare)(const Fault&) = nullptr;
void (*reportFault)(const Fault&) = nullptr;
Fault firstFault;
sem_t faultIsNoted;
bool someoneStandsBy = false;
const char* restartArgument = nullptr;
char programName[4096];
std::terminate_handler terminateBefore = nullptr;
std::atomic<pid_t> reportingThread{0};
std::atomic<int> note{-1};

bool WriteAll(int file, std::initializer_list<std::string_view> pieces) {
    bool isWritten = file >= 0;
    for (std::string_view piece : pieces)
        isWritten = isWritten && write(file, piece.data(), piece.size()) == ssize_t(piece.size());
    return isWritten;
}

// Windows, sound and locks vanish with the old program, whatever state they are in.
[[noreturn]] void StartAnew(int = 0) {
    alarm(0);
    sigset_t none;
    sigemptyset(&none);
    sigprocmask(SIG_SETMASK, &none, nullptr);
    if (lseek(note, 0, SEEK_SET) == 0 && dup2(note, STDIN_FILENO) >= 0) {
        const char* arguments[] = {programName, restartArgument, nullptr};
        execv("/proc/self/exe", const_cast<char**>(arguments));
    }
    _exit(cExitCode);
}

// Needs no frame pointers, which libraries lack. The walk begins here, so frames before the fault are the reporter's.
void NoteFrames() {
    const auto step = [](_Unwind_Context* context, void* data) {
        size_t& count = *static_cast<size_t*>(data);
        const uint64_t ip = _Unwind_GetIP(context);
        if (count > 0 || ip == firstFault.ip) firstFault.frames[count++] = {_Unwind_GetCFA(context), ip};
        return count < cMostFrames ? _URC_NO_REASON : _URC_END_OF_STACK;
    };
    size_t count = 0;
    if (char code; ReadMemory(firstFault.ip, &code, 1)) _Unwind_Backtrace(step, &count);  // reads the code at `ip`
}

[[noreturn]] void FinishReport() {
    reportingThread = gettid();
    reportFault(firstFault);
    StartAnew();
}

// Many faults happen inside the main thread's heap, whose lock is then never released. This thread has another heap.
void StandBy() {
    void* volatile ownHeap = std::malloc(1);
    std::free(ownHeap);
    while (sem_wait(&faultIsNoted) != 0) {
    }
    FinishReport();
}

[[noreturn]] void Report(const Fault& fault) {
    pid_t first = 0;
    if (reportingThread.compare_exchange_strong(first, pid_t(fault.thread))) {
        signal(SIGALRM, StartAnew);
        alarm(cSecondsForReport);
        reportFaultBare(firstFault = fault);
        NoteFrames();
        if (!someoneStandsBy) FinishReport();
        sem_post(&faultIsNoted);
    }
    if (first == pid_t(fault.thread)) StartAnew();
    while (true) pause();  // the new start ends this thread too
}

Fault FaultAt([[maybe_unused]] const mcontext_t& context, uint32_t code) {
    Fault fault{code, uint32_t(gettid())};
#if defined(__x86_64__)
    const auto get = [&](int name) { return uint64_t(context.gregs[name]); };
    const uint64_t segments = get(REG_CSGSFS);
    fault = {code,
             fault.thread,
             get(REG_RIP),
             get(REG_RSP),
             get(REG_RBP),
             get(REG_RAX),
             get(REG_RBX),
             get(REG_RCX),
             get(REG_RDX),
             get(REG_RSI),
             get(REG_RDI),
             get(REG_EFL),
             uint16_t(segments),
             uint16_t(segments >> 48),
             0,
             0,
             uint16_t(segments >> 32),
             uint16_t(segments >> 16)};
#elif defined(__aarch64__)
    fault = {code, fault.thread, context.pc, context.sp, context.regs[29]};
#endif
    return fault;
}

void OnSignal(int signal, siginfo_t* info, void* context) {
    constexpr uint64_t cNearStack = 4096;
    Fault fault = FaultAt(static_cast<ucontext_t*>(context)->uc_mcontext, 0);
    for (const Hook& hook : hooks)
        if (hook.signal == signal) fault.code = hook.code;
    const auto touched = reinterpret_cast<uint64_t>(info->si_addr);
    uint64_t top;
    const bool isStackUsedUp = !ReadMemory(fault.sp, &top, sizeof top) || fault.sp - touched < cNearStack;
    if (signal == SIGSEGV && isStackUsedUp) fault.code = cStackOverflow;
    Report(fault);
}

// The stack is not unwound for an exception that nobody catches, so it still shows the throw.
[[noreturn]] void OnTerminate() {
    ucontext_t context{};
    getcontext(&context);
    Fault fault = FaultAt(context.uc_mcontext, cUncaughtException);
    fault.ip = reinterpret_cast<uint64_t>(__builtin_return_address(0));
    Report(fault);
}

}

void HookFaults(void (*reportBare)(const Fault&), void (*report)(const Fault&), const char* argument) {
    static const FaultStack mainStack;
    reportFaultBare = reportBare;
    reportFault = report;
    if (!someoneStandsBy) someoneStandsBy = sem_init(&faultIsNoted, 0, 0) == 0 && StartThread("crash report", StandBy);
    restartArgument = argument;
    ExecutablePath().copy(programName, sizeof programName - 1);
    struct sigaction action {};
    action.sa_sigaction = OnSignal;
    action.sa_flags = SA_SIGINFO | SA_ONSTACK | SA_NODEFER;
    for (Hook& hook : hooks) sigaction(hook.signal, &action, &hook.before);
    terminateBefore = std::set_terminate(OnTerminate);
}

void UnhookFaults() {
    for (const Hook& hook : hooks) sigaction(hook.signal, &hook.before, nullptr);
    std::set_terminate(terminateBefore);
}

void LeaveNote(std::initializer_list<std::string_view> pieces) {
    const int file = memfd_create("note", 0);
    if (WriteAll(file, pieces)) note = file;
}

bool WriteFileBare(const char* name, std::initializer_list<std::string_view> pieces) {
    const int file = open(name, O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    const bool isWritten = WriteAll(file, pieces);
    close(file);
    return isWritten;
}

// The kernel refuses an address that the processor would stumble over.
bool ReadMemory(uint64_t address, void* target, size_t size) {
    int ends[2];
    if (pipe2(ends, O_CLOEXEC | O_NONBLOCK) != 0) return false;
    const bool isRead =
        syscall(SYS_write, ends[1], address, size) == long(size) && read(ends[0], target, size) == ssize_t(size);
    close(ends[0]);
    close(ends[1]);
    return isRead;
}

std::string TakeNote() { return {std::istreambuf_iterator<char>(std::cin), {}}; }

FaultStack::FaultStack() {
    stack_t stack{};
    if (sigaltstack(nullptr, &stack) != 0 || !(stack.ss_flags & SS_DISABLE)) return;  // a sanitizer brings its own
    void* mapped = mmap(nullptr, cStackSize, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
    if (mapped == MAP_FAILED) return;
    stack = {memory = mapped, 0, cStackSize};
    sigaltstack(&stack, nullptr);
}

FaultStack::~FaultStack() {
    const stack_t none{nullptr, SS_DISABLE, 0};
    if (memory && sigaltstack(&none, nullptr) == 0) munmap(memory, cStackSize);
}

}
