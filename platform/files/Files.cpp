#include "platform/files/Files.h"

#include <algorithm>
#include <cctype>
#include <cerrno>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <mutex>
#include <tuple>

#include <dirent.h>
#include <fcntl.h>
#include <pwd.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include "platform/system/Text.h"

namespace platform {
namespace {

constexpr int64_t From1601To1970 = 11644473600;  // seconds

bool Exists(const std::string& nativePath) {
    struct stat status;
    return lstat(nativePath.c_str(), &status) == 0;
}

template <class Visit> bool VisitFolder(const std::string& nativeFolder, Visit visit) {
    DIR* folder = opendir(nativeFolder.c_str());
    if (!folder) return false;
    while (const dirent* entry = readdir(folder)) visit(std::string(entry->d_name));
    closedir(folder);
    return true;
}

// A picture is looked for under a dozen names, so the folder that was read last is kept for as long as it is unchanged.
class LastFolder {
public:
    template <class Visit> void VisitNames(const std::string& nativeFolder, Visit visit) {
        struct stat status;
        if (stat(nativeFolder.c_str(), &status) != 0) return;
        const std::lock_guard guard(lock);
        const Version now{status.st_dev, status.st_ino, status.st_ctim.tv_sec, status.st_ctim.tv_nsec};
        if (version != now) {
            const bool isSettled = IsSettled(status.st_ctim);
            names.clear();
            const bool isRead =
                VisitFolder(nativeFolder, [this](std::string name) { names.push_back(std::move(name)); });
            version = isSettled && isRead ? now : Version{};
        }
        for (const std::string& name : names) visit(name);
    }

private:
    using Version = std::tuple<dev_t, ino_t, time_t, long>;

    // The file system's clock moves in ticks: another change within the same tick would not alter the time.
    static bool IsSettled(const timespec& changed) {
        using namespace std::chrono;
        return system_clock::now().time_since_epoch() - seconds(changed.tv_sec) - nanoseconds(changed.tv_nsec) > 20ms;
    }

    std::mutex lock;
    Version version;
    std::vector<std::string> names;
};

// Of several names that differ in letter case only, the first in byte order, so that every machine finds the same one.
std::string FindNoCase(const std::string& folder, const std::string& name) {
    static LastFolder& last = *new LastFolder;  // files are still opened while the program ends
    std::string found;
    last.VisitNames(folder.empty() ? "." : folder, [&](const std::string& candidate) {
        if (candidate.size() == name.size() && CompareNoCase(candidate, name) == 0 &&
            (found.empty() || candidate < found))
            found = candidate;
    });
    return found;
}

bool Matches(const char* name, const char* pattern) {
    for (; *pattern; ++pattern, ++name) {
        if (*pattern == '*') {
            while (*pattern == '*') ++pattern;
            for (; *name; ++name) {
                if (Matches(name, pattern)) return true;
            }
            return *pattern == 0;
        }
        bool same = *pattern == '?' || std::tolower(uint8_t(*name)) == std::tolower(uint8_t(*pattern));
        if (!*name || !same) return false;
    }
    return *name == 0;
}

bool WriteAndSync(const std::string& nativePath, const std::string& content) {
    if (Exists(nativePath)) unlink(nativePath.c_str());  // written through a link, it would end up elsewhere
    int file = open(nativePath.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0666);
    if (file < 0) return false;
    size_t written = 0;
    while (written < content.size()) {
        ssize_t count = write(file, content.data() + written, content.size() - written);
        if (count < 0 && errno == EINTR) continue;
        if (count <= 0) break;
        written += size_t(count);
    }
    bool complete = written == content.size() && fsync(file) == 0;
    return close(file) == 0 && complete;
}

}

std::string NativePath(const std::string& path) {
    std::string wanted = path;
    std::replace(wanted.begin(), wanted.end(), '\\', '/');
    if (wanted.empty() || Exists(wanted)) return wanted;

    std::string found;
    int missing = 0;  // components at the end of `found` that do not exist
    for (size_t start = 0; start < wanted.size();) {
        size_t end = std::min(wanted.find('/', start), wanted.size());
        std::string name = wanted.substr(start, end - start);
        if (name == ".." && missing > 0) {  // a folder that is not there leads nowhere and back
            found.erase(found.rfind('/', found.size() - 2) + 1);
            --missing;
        } else if (!name.empty()) {
            if (missing > 0 || !Exists(found + name)) {
                std::string other = missing > 0 ? "" : FindNoCase(found, name);
                if (other.empty()) ++missing;
                else name = other;
            }
            found += name + "/";
        } else if (start == 0) {
            found = "/";
        }
        start = end + 1;
    }
    if (wanted.back() != '/' && found.size() > 1) found.pop_back();
    return found.empty() ? "." : found;
}

std::FILE* OpenFile(const std::string& path, const char* mode) {
    const std::string native = NativePath(path);
    struct stat status;
    const bool isRead = *mode == 'r';  // a device or a pipe could be read without end
    if (isRead && (stat(native.c_str(), &status) != 0 || !S_ISREG(status.st_mode))) return nullptr;
    if (!isRead && !RemoveLink(native)) return nullptr;
    return std::fopen(native.c_str(), (std::string(mode) + "e").c_str());
}

bool ReadWholeFile(const std::string& path, std::string& content) {
    content.clear();
    std::FILE* file = OpenFile(path, "rb");
    if (!file) return false;
    char block[65536];
    while (size_t count = std::fread(block, 1, sizeof block, file)) content.append(block, count);
    bool complete = !std::ferror(file);
    std::fclose(file);
    return complete;
}

bool WriteWholeFile(const std::string& path, const std::string& content) {
    std::string target = NativePath(path), fresh = target + ".new";
    if (WriteAndSync(fresh, content) && std::rename(fresh.c_str(), target.c_str()) == 0) return true;
    unlink(fresh.c_str());
    return false;
}

std::vector<FolderEntry> ListFolder(const std::string& pattern) {
    size_t nameStart = pattern.find_last_of("/\\") + 1;
    std::string folder = NativePath(nameStart ? pattern.substr(0, nameStart) : "./");
    std::string name = pattern.substr(nameStart);
    if (name == "*.*") name = "*";

    std::vector<FolderEntry> entries;
    VisitFolder(folder, [&](const std::string& candidate) {
        // A name that holds a backslash cannot be told from a path, so it is never listed.
        if (candidate.find('\\') != std::string::npos || !Matches(candidate.c_str(), name.c_str())) return;
        struct stat status;
        if (stat((folder + "/" + candidate).c_str(), &status) != 0) status = {};
        entries.push_back({candidate, S_ISDIR(status.st_mode), int64_t(status.st_size)});
    });
    std::sort(entries.begin(), entries.end(), [](const FolderEntry& a, const FolderEntry& b) {
        int order = CompareNoCase(a.name, b.name);
        return order ? order < 0 : a.name < b.name;
    });
    return entries;
}

bool FileExists(const std::string& path) {
    struct stat status;
    return stat(NativePath(path).c_str(), &status) == 0;
}

int64_t LastWriteTime(const std::string& path) {
    struct stat status;
    if (stat(NativePath(path).c_str(), &status) != 0) return 0;
    return (status.st_mtim.tv_sec + From1601To1970) * 10000000 + status.st_mtim.tv_nsec / 100;
}

bool MakeFolder(const std::string& path) {
    const std::string native = NativePath(path);
    if (mkdir(native.c_str(), 0777) != 0) return false;
    FlushFolder(native + "/..");  // else a power cut may take it, with all that was saved in it since
    return true;
}
bool RemoveFolder(const std::string& path) { return rmdir(NativePath(path).c_str()) == 0; }
bool DeleteFile(const std::string& path) { return unlink(NativePath(path).c_str()) == 0; }
bool RenameFile(const std::string& from, const std::string& to) {
    return std::rename(NativePath(from).c_str(), NativePath(to).c_str()) == 0;
}

void FlushFolder(const std::string& path) {
    const int folder = open(NativePath(path).c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return;
    fsync(folder);  // not every file system can
    close(folder);
}

bool IsLink(const std::string& path) {
    std::string native = NativePath(path);
    while (native.size() > 1 && native.back() == '/') native.pop_back();  // else the link's target would be checked
    struct stat status;
    return lstat(native.c_str(), &status) == 0 && S_ISLNK(status.st_mode);
}

bool RemoveLink(const std::string& path) { return !IsLink(path) || DeleteFile(path); }

std::string CurrentFolder() {
    std::error_code error;
    return std::filesystem::current_path(error).string();
}

bool SetCurrentFolder(const std::string& path) { return chdir(NativePath(path).c_str()) == 0; }

std::string ExecutablePath() {
    std::error_code error;
    return std::filesystem::read_symlink("/proc/self/exe", error).string();
}

std::string UserDataFolder() {
    const auto isAbsolute = [](const char* path) { return path && *path == '/'; };  // others count as unset
    const char* data = std::getenv("XDG_DATA_HOME");
    if (isAbsolute(data)) return data;
    const char* home = std::getenv("HOME");
    const passwd* user = isAbsolute(home) ? nullptr : getpwuid(getuid());
    if (user) home = user->pw_dir;
    return isAbsolute(home) ? std::string(home) + "/.local/share" : "";
}

MappedFile::MappedFile(const std::string& path) {
    int file = open(NativePath(path).c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC);  // a pipe would wait for its writer
    if (file < 0) return;
    struct stat status;
    if (fstat(file, &status) == 0 && S_ISREG(status.st_mode) && status.st_size > 0) {
        void* mapped = mmap(nullptr, size_t(status.st_size), PROT_READ, MAP_PRIVATE, file, 0);
        if (mapped != MAP_FAILED) {
            data = static_cast<const uint8_t*>(mapped);
            size = size_t(status.st_size);
        }
    }
    close(file);
}

MappedFile::~MappedFile() {
    if (data) munmap(const_cast<uint8_t*>(data), size);
}

}
