#include "platform/system/Threads.h"

#include <atomic>
#include <system_error>
#include <thread>

#include <pthread.h>
#include <unistd.h>

#include "platform/crash/Fault.h"

namespace platform {
namespace {

std::atomic<bool> refuseThreads{false};
std::atomic<uint64_t> markedThread{0};

}

bool StartThread(const std::string& name, std::function<void()> body) {
    if (refuseThreads) return false;
    try {
        std::thread([shortName = name.substr(0, 15), body = std::move(body)] {
            pthread_setname_np(pthread_self(), shortName.c_str());
            const FaultStack faultStack;
            body();
        }).detach();
        return true;
    } catch (const std::system_error&) {
        return false;
    }
}

void RefuseThreads(bool refuse) { refuseThreads = refuse; }

uint64_t CurrentThread() {
    thread_local const uint64_t id = uint64_t(gettid());
    return id;
}

void MarkMainThread() { markedThread = CurrentThread(); }

bool IsMainThread() {
    uint64_t marked = markedThread;
    return marked ? CurrentThread() == marked : gettid() == getpid();  // the first thread bears the process's number
}

}
