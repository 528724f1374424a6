#include "platform/files/Ini.h"

#include <algorithm>

#include "platform/files/Files.h"
#include "platform/system/Text.h"

namespace platform {
namespace {

bool IsQuoted(const std::string& text) {
    return text.size() >= 2 && (text.front() == '"' || text.front() == '\'') && text.back() == text.front();
}

bool IsSection(const std::string& line, std::string& name) {
    std::string text = Trim(line);
    if (text.empty() || text.front() != '[') return false;
    name = Trim(text.substr(1, text.rfind(']') - 1));
    return true;
}

std::vector<std::string> SplitLines(const std::string& content) {
    std::vector<std::string> lines;
    size_t start = content.compare(0, 3, "\xEF\xBB\xBF") == 0 ? 3 : 0;
    for (size_t end; start < content.size(); start = end + 1) {
        end = std::min(content.find('\n', start), content.size());
        lines.push_back(content.substr(start, end - start));
    }
    return lines;
}

struct Found {
    size_t line;          // of the key; the number of lines when it is missing
    size_t endOfSection;  // after its last line with text; 0 when there is no such section
};

Found Find(const std::vector<std::string>& lines, const std::string& section, const std::string& key) {
    Found found{lines.size(), 0};
    bool inside = false;
    for (size_t i = 0; i < lines.size(); ++i) {
        std::string name;
        if (IsSection(lines[i], name)) inside = CompareNoCase(name, section) == 0;
        if (!inside || Trim(lines[i]).empty()) continue;
        found.endOfSection = i + 1;
        size_t equals = lines[i].find('=');
        if (equals == std::string::npos || CompareNoCase(Trim(lines[i].substr(0, equals)), key) != 0) continue;
        found.line = i;
        break;
    }
    return found;
}

// A line end within the text would begin another setting.
std::string OnOneLine(std::string text) {
    std::replace_if(
        text.begin(), text.end(), [](char c) { return c == '\n' || c == '\r' || c == '\0'; }, ' ');
    return text;
}

}

bool ReadIni(const std::string& file, const std::string& section, const std::string& key, std::string& value) {
    std::string content;
    if (!ReadWholeFile(file, content)) return false;
    std::vector<std::string> lines = SplitLines(content);
    size_t line = Find(lines, section, key).line;
    if (line == lines.size()) return false;
    value = Trim(lines[line].substr(lines[line].find('=') + 1));
    if (IsQuoted(value)) value = value.substr(1, value.size() - 2);
    return true;
}

bool WriteIni(const std::string& file, const std::string& section, const std::string& key, const std::string& value) {
    std::string content;
    if (!ReadWholeFile(file, content) && FileExists(file)) return false;  // what cannot be read must not be lost
    std::vector<std::string> lines = SplitLines(content);

    std::string text = OnOneLine(value);
    if (text != Trim(text) || IsQuoted(text)) text = '"' + text + '"';
    std::string line = OnOneLine(key) + "=" + text;

    Found found = Find(lines, section, key);
    if (found.line < lines.size()) {
        if (Trim(lines[found.line]) == line) return true;
        lines[found.line] = line;
    } else {
        if (found.endOfSection == 0) {
            lines.push_back("[" + OnOneLine(section) + "]");
            found.endOfSection = lines.size();
        }
        lines.insert(lines.begin() + long(found.endOfSection), line);
    }
    content.clear();
    for (const std::string& each : lines) content += each + "\n";
    return WriteWholeFile(file, content);
}

std::vector<std::string> IniSections(const std::string& file) {
    std::vector<std::string> sections;
    std::string content, name;
    ReadWholeFile(file, content);
    for (const std::string& line : SplitLines(content)) {
        if (IsSection(line, name)) sections.push_back(name);
    }
    return sections;
}

}
