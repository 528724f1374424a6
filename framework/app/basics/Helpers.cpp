#include "framework/app/basics/Helpers.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <cstdio>
#include <mutex>
#include <string_view>
#include <utility>

#include "framework/app/basics/MersenneTwister.h"
#include "platform/files/Files.h"

namespace {

MersenneTwister& Generator() {
    static MersenneTwister generator;
    return generator;
}

std::mutex cRandLock;
uint32_t cRandState = 1;

std::string appDataFolder;

constexpr char Separators[] = "/\\";

bool IsSeparator(char c) { return c == '/' || c == '\\'; }
bool HasDrive(const std::string& path) { return path.size() >= 2 && path[1] == ':'; }

template <class Text> Text ShiftCase(Text text, char first, int shift) {
    for (auto& c : text) {
        if (c >= first && c < first + 26) c += shift;
    }
    return text;
}

// 99 for a character that is not a digit in any base.
template <class Character> int DigitOf(Character c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    return c >= 'a' && c <= 'f' ? c - 'a' + 10 : 99;
}

template <class Text> bool ReadInt(const Text& text, int& value) {
    value = 0;
    if (text.empty()) return false;
    bool negative = text[0] == '-';
    int base = 10;
    int64_t number = 0;
    for (size_t i = negative; i < text.size(); ++i) {
        auto c = text[i];
        const int digit = DigitOf(c);
        // Hexadecimal numbers may use all 32 bits: colours do.
        const int64_t most = base == 16 ? int64_t(UINT32_MAX) : int64_t(INT_MAX) + negative;
        if (digit < base) number = std::min(number * base + digit, most);
        else if ((c == 'x' || c == 'X') && i == 1 && number == 0) base = 16;
        else return false;
    }
    value = int(negative ? -number : number);
    return true;
}

template <class Text> bool ReadDouble(const Text& text, double& value) {
    value = 0;
    if (text.empty()) return false;
    bool negative = text[0] == '-', fraction = false;
    double number = 0, place = 1;
    for (size_t i = negative; i < text.size(); ++i) {
        if (text[i] == '.' && !fraction) {
            fraction = true;
        } else if (text[i] < '0' || text[i] > '9') {
            return false;
        } else if (fraction) {
            number += (text[i] - '0') * (place /= 10);
        } else {
            number = number * 10 + (text[i] - '0');
        }
    }
    value = negative ? -number : number;
    return true;
}

template <class Text> Text DecodeEntities(const Text& text) {
    static constexpr std::pair<std::string_view, char> Entities[] = {{"lt", '<'},    {"gt", '>'},   {"quot", '"'},
                                                                     {"apos", '\''}, {"nbsp", ' '}, {"cr", '\n'}};
    Text decoded;
    for (size_t i = 0; i < text.size(); ++i) {
        size_t end = text[i] == '&' ? text.find(';', i) : Text::npos;
        if (end == Text::npos) {
            decoded += text[i];
            continue;
        }
        Text name = text.substr(i + 1, end - i - 1);
        char character = '&';
        for (const auto& [known, meaning] : Entities) {
            if (name == Text(known.begin(), known.end())) character = meaning;
        }
        decoded += character;
        i = end;
    }
    return decoded;
}

}

int Rand(int range) { return int(Generator().NextBelow(uint32_t(std::max(range, 0)))); }
float Rand(float scale) { return Generator().NextFloat(scale); }
void SRand(unsigned seed) { Generator().Seed(seed); }

int CRand() {
    std::lock_guard guard(cRandLock);
    cRandState = cRandState * 214013 + 2531011;
    return int(cRandState >> 16 & 0x7FFF);
}

void SeedCRand(unsigned seed) {
    std::lock_guard guard(cRandLock);
    cRandState = seed;
}

std::string StrFormat(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    std::string text = VStrFormat(format, arguments);
    va_end(arguments);
    return text;
}

std::string VStrFormat(const char* format, va_list arguments) {
    char shortText[161];
    va_list again;
    va_copy(again, arguments);
    int length = std::vsnprintf(shortText, sizeof shortText, format, arguments);
    std::string text = length < 0 ? format : std::string(shortText, std::min(size_t(length), sizeof shortText - 1));
    if (length >= int(sizeof shortText)) {
        text.resize(size_t(length));
        std::vsnprintf(text.data(), text.size() + 1, format, again);
    }
    va_end(again);
    return text;
}

std::string Upper(const std::string& text) { return ShiftCase(text, 'a', 'A' - 'a'); }
std::wstring Upper(const std::wstring& text) { return ShiftCase(text, 'a', 'A' - 'a'); }
std::string Lower(const std::string& text) { return ShiftCase(text, 'A', 'a' - 'A'); }
std::wstring Lower(const std::wstring& text) { return ShiftCase(text, 'A', 'a' - 'A'); }

std::wstring NarrowToWide(const std::string& text) {
    std::wstring wide;
    wide.reserve(text.size());
    for (uint8_t byte : text) wide += wchar_t(byte);
    return wide;
}

std::string WideToNarrow(const std::wstring& text) {
    if (std::any_of(text.begin(), text.end(), [](wchar_t c) { return c < 0 || c > 0xFF; })) return "";
    return std::string(text.begin(), text.end());
}

bool StringToInt(const std::string& text, int& value) { return ReadInt(text, value); }
bool StringToInt(const std::wstring& text, int& value) { return ReadInt(text, value); }
bool StringToDouble(const std::string& text, double& value) { return ReadDouble(text, value); }
bool StringToDouble(const std::wstring& text, double& value) { return ReadDouble(text, value); }

std::string CommaSeparate(int value) {
    if (value < 0) return "";
    std::string digits = std::to_string(value);
    for (size_t place = digits.size(); place > 3;) digits.insert(place -= 3, 1, ',');
    return digits;
}

int StrFindNoCase(const char* text, const char* pattern) {
    std::string where = Lower(std::string(text));
    size_t found = where.find(Lower(std::string(pattern)));
    return where.empty() || found == std::string::npos ? -1 : int(found);
}

std::string XmlDecode(const std::string& text) { return DecodeEntities(text); }
std::wstring XmlDecode(const std::wstring& text) { return DecodeEntities(text); }

std::string GetCurrentDir() { return platform::CurrentFolder(); }

std::string ResolvePath(const std::string& path, const std::string& base) {
    if (HasDrive(path)) return path;
    char separator = (path + base).find('\\') != std::string::npos ? '\\' : '/';
    std::string drive = HasDrive(base) ? base.substr(0, 2) : "";
    std::string folder = base.substr(drive.size()), rest = path;
    if (!folder.empty() && !IsSeparator(folder.back())) folder += separator;

    // Only the leading "." and ".." are folded.
    while (!folder.empty()) {
        size_t end = rest.find_first_of(Separators);
        if (end == std::string::npos) break;
        std::string component = rest.substr(0, end);
        rest.erase(0, end + 1);
        if (component == ".") continue;
        if (component == "..") {
            size_t last = folder.size() > 1 ? folder.find_last_of(Separators, folder.size() - 2) + 1 : 0;
            if (folder.substr(last, folder.size() - 1 - last) == "..") folder += std::string("..") + separator;
            else folder.erase(std::max(last, size_t(IsSeparator(folder[0]))));  // nothing is above the root
            continue;
        }
        if (component.empty()) folder = separator;
        else folder += component + separator;
        break;
    }
    std::string result = drive + folder + rest;
    std::replace_if(result.begin(), result.end(), IsSeparator, separator);
    return result;
}

std::string GetFullPath(const std::string& path) { return ResolvePath(path, GetCurrentDir()); }

std::string GetFileDir(const std::string& path) {
    size_t separator = path.find_last_of(Separators);
    return separator == std::string::npos ? "" : path.substr(0, separator);
}

std::string GetFileNameNoExt(const std::string& path) {
    std::string name = path.substr(path.find_last_of(Separators) + 1);
    return name.substr(0, name.rfind('.'));
}

bool StaysInside(const std::string& path) {
    if (path.empty() || IsSeparator(path[0]) || path.find(':') == 1) return false;
    for (size_t at = path.find(".."); at != std::string::npos; at = path.find("..", at + 1))
        if ((at == 0 || IsSeparator(path[at - 1])) && (at + 2 == path.size() || IsSeparator(path[at + 2])))
            return false;
    return true;
}

std::string RemoveTrailingSlash(const std::string& path) {
    return !path.empty() && IsSeparator(path.back()) ? path.substr(0, path.size() - 1) : path;
}

std::string AddTrailingSlash(const std::string& path) {
    return path.empty() || IsSeparator(path.back()) ? path : path + "\\";
}

void MakeDirectories(const std::string& path) {
    for (size_t i = path.find_first_of(Separators); i != std::string::npos; i = path.find_first_of(Separators, i + 1)) {
        platform::MakeFolder(path.substr(0, i));
    }
    platform::MakeFolder(path);
}

bool DeleteTree(const std::string& folder) {
    if (folder.size() < 2) return false;
    if (platform::IsLink(folder)) return platform::DeleteFile(RemoveTrailingSlash(folder));
    std::vector<platform::FolderEntry> entries = platform::ListFolder(AddTrailingSlash(folder) + "*.*");
    bool complete = !entries.empty();
    for (const platform::FolderEntry& entry : entries) {
        if (entry.name == "." || entry.name == "..") continue;
        std::string path = AddTrailingSlash(folder) + entry.name;
        complete &= entry.isFolder ? DeleteTree(path) : platform::DeleteFile(path);
    }
    return complete && platform::RemoveFolder(folder);
}

int64_t GetFileDate(const std::string& path) {
    int64_t time = platform::LastWriteTime(path);
    return time ? (time - 116444736000000000) / 10000000 : 0;
}

std::string GetAppDataFolder() { return appDataFolder; }
void SetAppDataFolder(const std::string& path) { appDataFolder = AddTrailingSlash(path); }
