#pragma once
#include <cstdint>
#include <cstdio>
#include <deque>
#include <list>
#include <map>
#include <string>

#include "platform/files/Files.h"

struct PakRecord {
    const platform::MappedFile* pack = nullptr;
    std::string name;
    int64_t start = 0;
    int64_t size = 0;
    int64_t time = 0;  // as platform::LastWriteTime
};

// An open file: a place in a pack, or a file on the disk.
struct PakFile {
    const PakRecord* record = nullptr;
    int64_t position = 0;
    std::FILE* disk = nullptr;
};

struct PakFindData {
    std::string name;  // without folder
    bool isFolder = false;
    int64_t size = 0;
    int64_t time = 0;
};
struct PakSearch {
    std::deque<PakFindData> matches;
};

// The opened packs and, behind them, the disk. Add packs before other threads start; then any thread may read.
class PakInterface {
public:
    PakInterface() = default;
    PakInterface(const PakInterface&) = delete;
    PakInterface& operator=(const PakInterface&) = delete;

    bool AddPakFile(const std::string& path);                    // of equal names, the one added last wins
    const PakRecord* FindRecord(const std::string& name) const;  // null for what no pack holds

    PakFile* OpenFile(const std::string& name, const std::string& mode);
    void CloseFile(PakFile* file);
    int SeekFile(PakFile* file, long offset, int origin);
    long TellFile(PakFile* file);
    size_t ReadFile(void* buffer, size_t size, size_t count, PakFile* file);
    int ReadChar(PakFile* file);  // without carriage returns
    int UnreadChar(int character, PakFile* file);
    char* ReadLine(char* buffer, int size, PakFile* file);
    bool AtEnd(PakFile* file);

    // First what the packs hold, then what the disk holds; null when there is nothing.
    PakSearch* FindFirst(const std::string& pattern, PakFindData& found);
    bool FindNext(PakSearch* search, PakFindData& found);
    void FindClose(PakSearch* search);

private:
    std::list<platform::MappedFile> packs;
    std::map<std::string, PakRecord> records;
};

PakInterface* GetSharedPakInterface();

// The form in which names are looked up: upper case, "\\" between folders, relative to the current folder.
std::string NormalizePakName(const std::string& name);
