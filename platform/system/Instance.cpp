#include "platform/system/Instance.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/socket.h>
#include <sys/stat.h>
#include <sys/un.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <vector>

#include "platform/files/Files.h"
#include "platform/window/NativeWindow.h"

namespace platform {
namespace {

std::vector<int> listeners;

struct Notice {
    uint64_t message = 0;
    uint64_t wParam = 0;
    int64_t lParam = 0;
};

// A socket's address must be short, but a folder's path may be long, so the address goes through the open folder.
sockaddr_un AddressIn(int folder, const std::string& name) {
    sockaddr_un address{};
    address.sun_family = AF_UNIX;
    std::snprintf(address.sun_path, sizeof address.sun_path, "/proc/self/fd/%d/%.60s.socket", folder, name.c_str());
    return address;
}

}

Instance::Instance(const std::string& folderPath, const std::string& name) : name(name) {
    const std::string path = NativePath(folderPath.empty() ? "." : folderPath);
    std::error_code ignored;
    std::filesystem::create_directories(path, ignored);
    folder = open(path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return;
    lock = openat(folder, name.c_str(), O_RDWR | O_CREAT | O_NOFOLLOW | O_CLOEXEC, 0600);
    // Where nothing can be written, the lock is taken on a file that can be read, or else on the folder itself.
    for (const char* readable : {name.c_str(), "."})
        if (lock < 0) lock = openat(folder, readable, O_RDONLY | O_NOFOLLOW | O_CLOEXEC);
    first = flock(lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
    if (first) Listen();
}

Instance::~Instance() {
    if (listener >= 0) {
        std::erase(listeners, listener);
        unlink(AddressIn(folder, name).sun_path);
        close(listener);
    }
    if (lock >= 0) close(lock);
    if (folder >= 0) close(folder);
}

void Instance::Listen() {
    const sockaddr_un address = AddressIn(folder, name);
    unlink(address.sun_path);  // left by a copy that was killed
    listener = socket(AF_UNIX, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    if (listener < 0) return;
    if (bind(listener, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0) return;
    chmod(address.sun_path, 0600);
    listeners.push_back(listener);
}

bool Instance::Notify(unsigned message, uintptr_t wParam, intptr_t lParam) const {
    const sockaddr_un address = AddressIn(folder, name);
    const int sender = socket(AF_UNIX, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    if (sender < 0) return false;
    const Notice notice{message, wParam, lParam};
    const ssize_t sent =
        sendto(sender, &notice, sizeof notice, 0, reinterpret_cast<const sockaddr*>(&address), sizeof address);
    close(sender);
    return sent == ssize_t(sizeof notice);
}

void ReadNotices() {
    Notice notice;
    for (int listener : listeners) {
        while (recv(listener, &notice, sizeof notice, 0) == ssize_t(sizeof notice)) {
            if (notice.message < WM_REGISTERED) continue;  // no one else may press our buttons
            PostMessage({nullptr, unsigned(notice.message), uintptr_t(notice.wParam), intptr_t(notice.lParam)});
        }
    }
}

}
