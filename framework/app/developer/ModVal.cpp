#include "framework/app/developer/ModVal.h"

#include <cstdio>
#include <cstring>
#include <deque>
#include <map>

#include "framework/app/basics/Helpers.h"
#include "framework/app/developer/TweakSource.h"
#include "platform/files/Files.h"
#include "platform/system/Process.h"
#include "platform/window/Boxes.h"

namespace Lumo {
namespace {

constexpr std::string_view cMarker = "LUMOMODVAL";

struct TweakFile {
    struct Site {
        TweakRecord* record;
        int line;
    };
    bool used = false;          // one of its constants has been asked for
    std::map<int, Site> sites;  // by id
};

struct Tweaks {
    std::map<std::string, TweakFile> files;
    std::deque<TweakValue> values;
    int64_t newestFileTime = 0;
};

Tweaks& GetTweaks() {
    static Tweaks tweaks;
    return tweaks;
}

// Reading across all variables is the point here, and what a sanitizer forbids.
__attribute__((no_sanitize("address", "thread"))) std::string CopyOf(std::span<char> run) {
    std::string copy(run.size(), '\0');
    const volatile char* from = run.data();
    for (char& character : copy) character = *from++;
    return copy;
}

bool FindTweakMarkers(std::span<char> run) {
    const std::string bytes = CopyOf(run);
    bool found = false;
    for (size_t at = sizeof(TweakRecord); (at = bytes.find(cMarker, at)) != std::string::npos; ++at) {
        std::string path;
        int id, line;
        if (!SplitTweakMarker(bytes.c_str() + at + cMarker.size(), path, id, line)) continue;
        GetTweaks().files[path].sites[id] = {reinterpret_cast<TweakRecord*>(&run[at - sizeof(TweakRecord)]), line};
        found = true;
    }
    return found;
}

void ScanImageForTweakMarkers() {
    for (const std::span<char> run : platform::InitializedData())
        if (FindTweakMarkers(run)) return;
}

// The path may be relative to the build folder, which contains the program's own folder.
std::string FindSource(const std::string& path) {
    return platform::FileExists(path) ? path : GetFileDir(GetFileDir(platform::ExecutablePath())) + "/" + path;
}

bool Reparse(const std::string& path, const TweakFile& file) {
    std::string source;
    if (!platform::ReadWholeFile(FindSource(path), source)) {
        platform::MessageBox(nullptr, "ERROR: Unable to open " + path + " for reparsing.", "MODVAL ERROR!",
                             platform::BoxStop);
        return false;
    }
    auto site = file.sites.begin();
    const std::string error = FindTweakSites(path, source, [&](int line, std::string_view rest) {
        while (site != file.sites.end() && site->second.line < line) ++site;
        if (site == file.sites.end() || site->second.line != line) return true;
        const std::optional<TweakValue> value = ParseTweakLiteral(rest);
        if (value) BindTweakRecord(site++->second.record) = *value;
        return value.has_value();
    });
    if (!error.empty()) platform::MessageBox(nullptr, error, "MODVAL ERROR", platform::BoxStop);
    return error.empty();
}

}

TweakValue& BindTweakRecord(TweakRecord* record) {
    Tweaks& tweaks = GetTweaks();
    auto index = uint32_t(tweaks.values.size());
    if (record->unbound) {
        std::string path;
        int id, line;
        const char* text = reinterpret_cast<char*>(record + 1) + cMarker.size();
        if (SplitTweakMarker(text, path, id, line)) tweaks.files[path].used = true;
        tweaks.values.emplace_back();
        record->unbound = 0;
        std::memcpy(record->index, &index, sizeof index);
    }
    std::memcpy(&index, record->index, sizeof index);
    return tweaks.values[index];
}

bool SplitTweakMarker(const std::string& text, std::string& path, int& id, int& line) {
    constexpr char cDigits[] = "0123456789";
    const size_t comma = text.find_last_not_of(cDigits);
    if (comma == std::string::npos || comma == 0 || text[comma] != ',') return false;
    const size_t pathEnd = text.find_last_not_of(cDigits, comma - 1) + 1;
    if (pathEnd <= 1 || std::sscanf(text.c_str() + pathEnd, "%9d,%9d", &id, &line) != 2) return false;
    path = text.substr(0, pathEnd);
    return true;
}

bool ReparseModValues() {
    Tweaks& tweaks = GetTweaks();
    if (tweaks.newestFileTime == 0) {
        tweaks.newestFileTime = GetFileDate(platform::ExecutablePath());
        ScanImageForTweakMarkers();
    }
    const int64_t timeBefore = tweaks.newestFileTime;
    std::string parsed;
    for (const auto& [path, file] : tweaks.files) {
        if (!file.used) continue;
        tweaks.newestFileTime = std::max(tweaks.newestFileTime, GetFileDate(FindSource(path)));
        parsed += "\r\n  " + path;
        if (!Reparse(path, file)) return false;
    }
    if (tweaks.newestFileTime > timeBefore) return true;
    const std::string warning =
        "WARNING: No file changes detected.  Files parsed: " + (parsed.empty() ? "\r\n  none" : parsed);
    platform::MessageBox(nullptr, warning, "MODVAL WARNING!", platform::BoxWarning);
    return false;
}

}
