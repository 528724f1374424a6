#include "framework/app/files/Pak.h"

#include <memory>

#include "framework/app/files/PakInterface.h"

PakFile* PakOpen(const std::string& path, const char* mode) { return GetSharedPakInterface()->OpenFile(path, mode); }
void PakClose(PakFile* file) { GetSharedPakInterface()->CloseFile(file); }
int PakSeek(PakFile* file, long offset, int origin) { return GetSharedPakInterface()->SeekFile(file, offset, origin); }
long PakTell(PakFile* file) { return GetSharedPakInterface()->TellFile(file); }
size_t PakRead(void* buffer, size_t size, size_t count, PakFile* file) {
    return GetSharedPakInterface()->ReadFile(buffer, size, count, file);
}
int PakGetc(PakFile* file) { return GetSharedPakInterface()->ReadChar(file); }
bool PakEof(PakFile* file) { return GetSharedPakInterface()->AtEnd(file); }

int64_t PakLastWriteTime(const std::string& path) {
    const PakRecord* record = GetSharedPakInterface()->FindRecord(path);
    return record ? record->time : platform::LastWriteTime(path);
}

bool PakReadAll(const std::string& path, std::string& content) {
    content.clear();
    std::unique_ptr<PakFile, void (*)(PakFile*)> file(PakOpen(path), PakClose);
    if (!file) return false;
    char block[65536];
    while (size_t count = PakRead(block, 1, sizeof block, file.get())) content.append(block, count);
    return !file->disk || !std::ferror(file->disk);
}
