#pragma once
#include <cstddef>
#include <cstdint>
#include <string>

// Data files from the pack "main.pak" first, then from the disk: use these wherever a file of the game is read.
struct PakFile;

PakFile* PakOpen(const std::string& path, const char* mode = "rb");  // null when there is none
void PakClose(PakFile* file);
int PakSeek(PakFile* file, long offset, int origin);
long PakTell(PakFile* file);
size_t PakRead(void* buffer, size_t size, size_t count, PakFile* file);  // whole elements read
int PakGetc(PakFile* file);                                              // -1 at the end
bool PakEof(PakFile* file);

int64_t PakLastWriteTime(const std::string& path);  // as platform::LastWriteTime, of the file that PakOpen reads

// The whole file; false when it cannot be opened.
bool PakReadAll(const std::string& path, std::string& content);
