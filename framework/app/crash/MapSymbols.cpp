#include "framework/app/crash/MapSymbols.h"

#include <charconv>
#include <map>
#include <optional>
#include <sstream>

#include "framework/app/basics/Helpers.h"
#include "platform/files/Files.h"

namespace {

using Address = std::pair<uint32_t, uint32_t>;  // section and offset
using Names = std::map<Address, std::string>;
constexpr size_t cAddressLength = 13, cColon = 4;

bool ParseHex(std::string_view text, uint32_t& value) {
    return std::from_chars(text.begin(), text.end(), value, 16).ptr == text.end();
}

std::optional<Address> AddressAt(std::string_view text, size_t start) {
    if (start + cAddressLength > text.size() || text[start + cColon] != ':') return std::nullopt;
    Address address;
    const bool isHex = ParseHex(text.substr(start, cColon), address.first) &&
                       ParseHex(text.substr(start + cColon + 1, cAddressLength - cColon - 1), address.second);
    return isHex ? std::optional(address) : std::nullopt;
}

// A linker's map file, whose lines have fixed columns.
struct MapFile {
    explicit MapFile(const std::string& content) {
        std::istringstream lines(content);
        for (std::string line; std::getline(lines, line);) {
            if (line.ends_with('\r')) line.pop_back();
            if (line.size() > cNameColumn + 1 && line[1 + cColon] == ':') ReadSymbol(line);
            else if (line.starts_with("Line numbers")) ReadSourceName(line);
            else if (source && line.size() == 4 * cEntryWidth) ReadLineEntries(line);
        }
    }

    void ReadSymbol(const std::string& line) {
        const auto address = AddressAt(line, 1);
        const size_t end = line.find(' ', cNameColumn);
        if (address && line[cNameColumn - 1] == ' ' && end != std::string::npos)
            symbols[*address] = line.substr(cNameColumn, end - cNameColumn);
    }

    void ReadSourceName(const std::string& line) {
        const size_t start = line.find('(') + 1;
        if (start > 0) source = line.substr(start, line.rfind(')') - start);
    }

    void ReadLineEntries(const std::string& line) {
        for (size_t column = 0; column < line.size(); column += cEntryWidth) {
            if (const auto address = AddressAt(line, column + 7))
                sourceLines[*address] =
                    StrFormat("%s line %d", source->c_str(), std::atoi(line.substr(column, 6).c_str()));
        }
    }

    static constexpr size_t cNameColumn = 21, cEntryWidth = 20;
    Names symbols, sourceLines;
    std::optional<std::string> source;
};

// The entry in which the address lies. Nobody knows where the last one ends.
const Names::value_type* Find(const Names& names, const Address& address) {
    auto entry = names.lower_bound(address);
    if (entry == names.end() || (entry->first != address && entry == names.begin())) return nullptr;
    if (entry->first != address) --entry;
    return entry->first.first == address.first ? &*entry : nullptr;
}

}

void ResolveMapSymbols(std::string& report, std::string (*undecorate)(const std::string&)) {
    const auto files = platform::ListFolder("*.map");
    std::string content;
    if (files.empty() || !platform::ReadWholeFile(files.front().name, content)) return;
    const MapFile map(content);
    for (size_t place = 0; place < report.size(); ++place) {
        const auto address = AddressAt(report, place);
        const auto* symbol = address ? Find(map.symbols, *address) : nullptr;
        if (!symbol) continue;
        std::string text = undecorate(symbol->second);
        if (const uint32_t distance = address->second - symbol->first.second) text += StrFormat("+0x%X", distance);
        if (const auto* line = Find(map.sourceLines, *address))
            text += StrFormat("\r\n    %s +0x%X", line->second.c_str(), address->second - line->first.second);
        report.replace(place, cAddressLength, text);
        place += text.size() - 1;
    }
}
