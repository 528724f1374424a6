#pragma once
#include <cstdint>
#include <cstdio>
#include <string>
#include <vector>

// Files as the game's data names them: "\\" or "/" between folders, any letter case.
namespace platform {

// Turns a path of the game's data into one of this machine. Every operation below does it by itself;
// call it only before handing a path to a library that opens files on its own.
std::string NativePath(const std::string& path);

// Writing replaces a link and never follows it: in a players' folder from a stranger, a link may lead to any file.
std::FILE* OpenFile(const std::string& path, const char* mode);
bool ReadWholeFile(const std::string& path, std::string& content);
// All or nothing: whatever fails, and whenever the machine stops, the old file or the new one is there.
// The content goes to the path plus ".new" first.
bool WriteWholeFile(const std::string& path, const std::string& content);

struct FolderEntry {
    std::string name;
    bool isFolder = false;
    int64_t size = 0;
};
// Lists what matches "folder/pattern" ("*" and "?" in the last component only), "." and ".." included, by name.
std::vector<FolderEntry> ListFolder(const std::string& pattern);

bool FileExists(const std::string& path);
int64_t LastWriteTime(const std::string& path);  // 100 ns steps since 1601; 0 without a file
bool MakeFolder(const std::string& path);
bool RemoveFolder(const std::string& path);  // an empty one
bool DeleteFile(const std::string& path);    // a link itself, never what it points to
bool RenameFile(const std::string& from, const std::string& to);
void FlushFolder(const std::string& path);  // until then, a power cut may undo its renames and deletions in any order
bool IsLink(const std::string& path);
bool RemoveLink(const std::string& path);  // false when a link is still there

std::string CurrentFolder();
bool SetCurrentFolder(const std::string& path);
std::string ExecutablePath();
std::string UserDataFolder();  // $XDG_DATA_HOME, else ~/.local/share; empty when neither is known

// A whole file in memory, read-only.
class MappedFile {
public:
    explicit MappedFile(const std::string& path);
    ~MappedFile();
    MappedFile(const MappedFile&) = delete;
    MappedFile& operator=(const MappedFile&) = delete;

    const uint8_t* Data() const { return data; }  // null when the file is missing or empty
    size_t Size() const { return size; }

private:
    const uint8_t* data = nullptr;
    size_t size = 0;
};

}
