#include "framework/app/files/PakInterface.h"

#include <algorithm>
#include <climits>
#include <vector>

#include "framework/app/basics/Helpers.h"
#include "framework/app/files/PakFormat.h"
#include "platform/system/Text.h"

namespace {

// Reads a pack's directory; beyond the end everything is 0.
class Reader {
public:
    explicit Reader(const platform::MappedFile& file) : file(file) {}

    bool AtEnd() const { return position >= file.Size(); }
    int64_t Position() const { return int64_t(position); }
    uint8_t Byte() { return AtEnd() ? 0 : file.Data()[position++] ^ pak::Scramble; }
    uint64_t Number(int bytes) {
        uint64_t value = 0;
        for (int i = 0; i < bytes; ++i) value |= uint64_t(Byte()) << (8 * i);
        return value;
    }
    std::string Text(int length) {
        std::string text;
        for (int i = 0; i < length && !AtEnd(); ++i) text += char(Byte());
        return text;
    }

private:
    const platform::MappedFile& file;
    size_t position = 0;
};

void Copy(uint8_t* to, PakFile* file, size_t count) {
    const uint8_t* from = file->record->pack->Data() + file->record->start + file->position;
    for (size_t i = 0; i < count; ++i) to[i] = from[i] ^ pak::Scramble;
    file->position += int64_t(count);
}

int NextByte(PakFile* file) {
    if (file->position >= file->record->size) return -1;
    uint8_t byte;
    Copy(&byte, file, 1);
    return byte;
}

// Whether a ".." after this part cancels it: not the root, a drive or another step up.
bool IsFolderName(const std::string& part) {
    return !part.empty() && part != "." && part != ".." && part.back() != ':';
}

bool MatchesPattern(const std::string& key, const std::string& pattern, PakFindData& found) {
    size_t star = pattern.find('*');
    if (star == std::string::npos || key.compare(0, star, pattern, 0, star) != 0) return false;
    std::string rest = pattern.substr(star + 1);
    std::string end = key.substr(key.size() - std::min(key.size(), rest.size()));
    found.isFolder = end.find('\\') != std::string::npos;
    return rest == ".*" || (key.size() >= star + rest.size() && end == rest);
}

}

std::string NormalizePakName(const std::string& name) {
    std::string path = name;
    std::replace(path.begin(), path.end(), '/', '\\');
    if (path.starts_with('\\') || path.find(':') == 1) {
        std::string current = platform::CurrentFolder() + "\\";
        std::replace(current.begin(), current.end(), '/', '\\');
        if (platform::CompareNoCase(path.substr(0, current.size()), current) == 0) path.erase(0, current.size());
    }

    std::vector<std::string> parts;
    for (size_t start = 0; start <= path.size();) {
        size_t end = std::min(path.find('\\', start), path.size());
        std::string part = path.substr(start, end - start);
        if (part == ".." && !parts.empty() && IsFolderName(parts.back())) parts.pop_back();
        else if (!part.empty() || start == 0 || end == path.size()) parts.push_back(part);
        start = end + 1;
    }
    std::string key;
    for (const std::string& part : parts) key += (&part == &parts.front() ? "" : "\\") + Upper(part);
    return key;
}

bool PakInterface::AddPakFile(const std::string& path) {
    const platform::MappedFile& pack = packs.emplace_back(path);
    if (!pack.Data()) {
        packs.pop_back();
        return false;
    }
    int64_t packSize = int64_t(pack.Size());
    records[NormalizePakName(path)] = {&pack, path, 0, packSize, platform::LastWriteTime(path)};

    Reader reader(pack);
    if (reader.Number(4) != pak::Magic || reader.Number(4) != pak::Version) return false;
    std::vector<PakRecord> entries;
    int64_t dataSize = 0;
    while (!reader.AtEnd() && !(reader.Byte() & pak::EndOfDirectory)) {
        PakRecord entry{&pack, reader.Text(reader.Byte()), dataSize};
        entry.size = int64_t(reader.Number(4));
        entry.time = int64_t(reader.Number(8));
        dataSize += entry.size;
        entries.push_back(std::move(entry));
    }
    for (PakRecord& entry : entries) {
        entry.start += reader.Position();
        bool fits = entry.size <= INT_MAX && entry.start + entry.size <= packSize;
        if (fits) records[Upper(entry.name)] = std::move(entry);
    }
    return true;
}

const PakRecord* PakInterface::FindRecord(const std::string& name) const {
    if (records.empty()) return nullptr;
    std::string key = NormalizePakName(name);
    auto found = records.find(key);
    if (found == records.end() && key.starts_with(".\\")) found = records.find(key.substr(2));
    return found == records.end() ? nullptr : &found->second;
}

PakFile* PakInterface::OpenFile(const std::string& name, const std::string& mode) {
    std::string lower = Lower(mode);
    if (lower == "r" || lower == "rb" || lower == "rt") {
        if (const PakRecord* record = FindRecord(name)) return new PakFile{record};
    }
    std::FILE* disk = platform::OpenFile(name, lower.c_str());
    return disk ? new PakFile{nullptr, 0, disk} : nullptr;
}

void PakInterface::CloseFile(PakFile* file) {
    if (file && file->disk) std::fclose(file->disk);
    delete file;
}

int PakInterface::SeekFile(PakFile* file, long offset, int origin) {
    if (file->disk) return std::fseek(file->disk, offset, origin);
    int64_t base = origin == SEEK_END ? file->record->size : origin == SEEK_CUR ? file->position : 0;
    if (origin != SEEK_SET && origin != SEEK_CUR && origin != SEEK_END) return 0;
    offset = std::clamp<long>(offset, -file->record->size, file->record->size);
    file->position = std::clamp<int64_t>(base + offset, 0, file->record->size);
    return 0;
}

long PakInterface::TellFile(PakFile* file) { return file->disk ? std::ftell(file->disk) : long(file->position); }

size_t PakInterface::ReadFile(void* buffer, size_t size, size_t count, PakFile* file) {
    if (size == 0 || count == 0) return 0;
    if (file->disk) return std::fread(buffer, size, count, file->disk);
    size_t left = size_t(file->record->size - file->position);
    size_t bytes = count > left / size ? left : size * count;
    Copy(static_cast<uint8_t*>(buffer), file, bytes);
    return bytes / size;
}

int PakInterface::ReadChar(PakFile* file) {
    if (file->disk) return std::fgetc(file->disk);
    int character;
    do character = NextByte(file);
    while (character == '\r');
    return character;
}

int PakInterface::UnreadChar(int character, PakFile* file) {
    if (file->disk) return std::ungetc(character, file->disk);
    file->position = std::max<int64_t>(file->position - 1, 0);
    return character;
}

char* PakInterface::ReadLine(char* buffer, int size, PakFile* file) {
    if (file->disk) return std::fgets(buffer, size, file->disk);
    if (size < 1 || AtEnd(file)) return nullptr;
    int length = 0;
    while (length < size - 1) {
        int character = ReadChar(file);
        if (character < 0) break;
        buffer[length++] = char(character);
        if (character == '\n') break;
    }
    buffer[length] = 0;
    return buffer;
}

bool PakInterface::AtEnd(PakFile* file) {
    return file->disk ? std::feof(file->disk) != 0 : file->position >= file->record->size;
}

PakSearch* PakInterface::FindFirst(const std::string& pattern, PakFindData& found) {
    auto search = new PakSearch;
    std::string key = NormalizePakName(pattern);
    for (const auto& [name, record] : records) {
        PakFindData match{record.name.substr(record.name.find_last_of("/\\") + 1), false, record.size, record.time};
        bool matches = MatchesPattern(name, key, match) || MatchesPattern(".\\" + name, key, match);
        if (matches) search->matches.push_back(match);
    }
    std::string folder = pattern.substr(0, pattern.find_last_of("/\\") + 1);
    for (const platform::FolderEntry& entry : platform::ListFolder(pattern)) {
        int64_t time = platform::LastWriteTime(folder + entry.name);
        search->matches.push_back({entry.name, entry.isFolder, entry.size, time});
    }
    if (FindNext(search, found)) return search;
    FindClose(search);
    return nullptr;
}

bool PakInterface::FindNext(PakSearch* search, PakFindData& found) {
    if (search->matches.empty()) return false;
    found = search->matches.front();
    search->matches.pop_front();
    return true;
}

void PakInterface::FindClose(PakSearch* search) { delete search; }

PakInterface* GetSharedPakInterface() {
    static PakInterface shared;
    return &shared;
}
