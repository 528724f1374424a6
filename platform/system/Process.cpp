#include "platform/system/Process.h"

#include <fstream>

#include <SDL.h>
#include <link.h>
#include <malloc.h>
#include <sys/utsname.h>

namespace platform {

std::vector<std::string> Arguments() {
    std::ifstream file("/proc/self/cmdline");
    std::vector<std::string> arguments;
    for (std::string argument; std::getline(file, argument, '\0');) arguments.push_back(argument);
    return arguments;
}

std::string CommandLine() {
    std::string line;
    for (const std::string& argument : Arguments()) {
        if (!line.empty()) line += ' ';
        line += argument.find(' ') == std::string::npos ? argument : '"' + argument + '"';
    }
    return line;
}

std::string SystemName() {
    utsname names{};
    uname(&names);
    return std::string(names.sysname) + " " + names.release + " " + names.version;
}

static std::string WithVersion(const char* driver) {
    SDL_version version;
    SDL_GetVersion(&version);
    return "SDL " + std::to_string(version.major) + "." + std::to_string(version.minor) + "." +
           std::to_string(version.patch) + ", " + (driver ? driver : "none");
}

std::string DisplayDriver() { return WithVersion(SDL_GetCurrentVideoDriver()); }
std::string SoundDriver() { return WithVersion(SDL_GetCurrentAudioDriver()); }

std::vector<std::span<char>> InitializedData() {
    using Runs = std::vector<std::span<char>>;
    const auto add = [](dl_phdr_info* module, size_t, void* runs) {
        for (const auto& segment : std::span(module->dlpi_phdr, module->dlpi_phnum)) {
            if (segment.p_type != PT_LOAD || !(segment.p_flags & PF_W)) continue;
            static_cast<Runs*>(runs)->emplace_back(reinterpret_cast<char*>(module->dlpi_addr + segment.p_vaddr),
                                                   segment.p_filesz);
        }
        return 0;
    };
    Runs runs;
    dl_iterate_phdr(add, &runs);
    return runs;
}

void KeepMemorySmall() {
    constexpr int returnedFrom = 2'000'000;  // bytes: what a screen's picture takes, but not what changes all the time
    mallopt(M_MMAP_THRESHOLD, returnedFrom);
    mallopt(M_ARENA_MAX, 1);
}

}
