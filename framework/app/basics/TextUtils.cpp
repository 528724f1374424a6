#include "framework/app/basics/TextUtils.h"

#include <algorithm>
#include <cfloat>
#include <cmath>
#include <cstdlib>
#include <cstring>

#include "framework/app/basics/Helpers.h"
#include "platform/files/Files.h"

namespace {

constexpr char ListSeparators[] = " ,;";
constexpr char Blanks[] = " \t";

size_t NameStart(const std::string& path) { return path.find_last_of("/\\") + 1; }

// The position of the extension's dot, or the path's end when its last component has none.
size_t ExtensionStart(const std::string& path) {
    size_t dot = path.rfind('.');
    return dot == std::string::npos || dot < NameStart(path) ? path.size() : dot;
}

template <class Number, class Read> int ParseList(Number* values, const std::string& text, int capacity, Read read) {
    std::vector<std::string> items;
    Tokenize(items, text, ListSeparators);
    int count = values ? std::min(int(items.size()), capacity) : 0;
    for (int i = 0; i < count; ++i) values[i] = Number(read(items[i].c_str()));
    return count;
}

}

std::string& TrimLeft(std::string& text) { return text.erase(0, text.find_first_not_of(Blanks)); }
std::string& TrimRight(std::string& text) { return text.erase(text.find_last_not_of(Blanks) + 1); }

void Tokenize(std::vector<std::string>& result, const std::string& text, const std::string& separators) {
    result.clear();
    for (size_t start = 0; start <= text.size();) {
        size_t end = std::min(text.find_first_of(separators, start), text.size());
        std::string item = text.substr(start, end - start);
        TrimRight(TrimLeft(item));
        if (!item.empty()) result.push_back(item);
        start = end + 1;
    }
}

double ParseReal(const char* text) {
    text += std::strspn(text, " \t\n\v\f\r");
    const char* digits = text + (*text == '-' || *text == '+');
    bool hexadecimal = digits[0] == '0' && (digits[1] == 'x' || digits[1] == 'X');
    bool decimal = *digits && std::strchr("0123456789.", *digits) && !hexadecimal;
    return decimal ? std::clamp<double>(std::atof(text), -FLT_MAX, FLT_MAX) : 0;
}

Point ParseIntPair(const std::string& text) {
    int values[2];
    return ParseList(values, text, 2, std::atoi) == 2 ? Point{values[0], values[1]} : Point{};
}

FloatPoint ParseFloatPair(const std::string& text) {
    float values[2];
    return ParseList(values, text, 2, ParseReal) == 2 ? FloatPoint{values[0], values[1]} : FloatPoint{};
}

Rect ParseIntRect(const std::string& text) {
    int values[4];
    return ParseList(values, text, 4, std::atoi) == 4 ? Rect(values[0], values[1], values[2], values[3]) : Rect();
}

bool ParseInts(int* values, const std::string& text, int capacity) {
    ParseList(values, text, capacity, std::atoi);
    return true;
}

bool ParseFloats(float* values, const std::string& text, int capacity) {
    ParseList(values, text, capacity, ParseReal);
    return true;
}

std::string StripExtension(const std::string& path) { return path.substr(0, ExtensionStart(path)); }

std::string GetBaseName(const std::string& path) { return GetFileNameNoExt(path); }

std::string GetExtension(const std::string& file) {
    size_t dot = ExtensionStart(file);
    return dot == file.size() ? "" : file.substr(dot + 1);
}

std::string ReplaceExtension(const std::string& path, const std::string& suffix) {
    return StripExtension(path) + suffix;
}

std::string ReplaceSuffix(const std::string& path, const std::string& oldSuffix, const std::string& newSuffix) {
    size_t found = path.rfind(oldSuffix);
    return path.substr(0, found == std::string::npos || found < NameStart(path) ? path.size() : found) + newSuffix;
}

void ListFiles(const std::string& folder, const std::string& extension, std::vector<std::string>& files) {
    for (const platform::FolderEntry& entry : platform::ListFolder(folder + "*")) {
        if (entry.isFolder || entry.name.starts_with('.')) continue;
        bool wanted = extension == "*" || CompareNoCase(GetExtension(entry.name), extension) == 0;
        if (wanted) files.push_back(folder + entry.name);
    }
}

FloatPoint NormalizeVector(const FloatPoint& vector) {
    float length = std::hypot(vector.x, vector.y);
    return length > 0 ? FloatPoint{vector.x / length, vector.y / length} : vector;
}
