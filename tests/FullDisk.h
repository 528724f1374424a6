#pragma once
#include <sys/resource.h>

#include <csignal>

// While it lives, no file can grow beyond a given size.
class FullDisk {
public:
    explicit FullDisk(rlim_t room) {
        getrlimit(RLIMIT_FSIZE, &old);
        const rlimit full{room, old.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &old);
        std::signal(SIGXFSZ, oldHandler);
    }

private:
    rlimit old;
    void (*oldHandler)(int) = std::signal(SIGXFSZ, SIG_IGN);
};
