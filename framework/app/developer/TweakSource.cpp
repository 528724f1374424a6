#include "framework/app/developer/TweakSource.h"

#include <algorithm>
#include <cctype>
#include <charconv>

#include "framework/app/basics/Helpers.h"

namespace Lumo {
namespace {

constexpr size_t cNowhere = std::string_view::npos;

bool ParseString(std::string_view text, std::string& result) {
    constexpr std::string_view cEscapes = "\"\\nt", cMeanings = "\"\\\n\t";
    for (size_t i = 1; i < text.size(); ++i) {
        if (text[i] == '"') return true;
        if (text[i] != '\\') {
            result += text[i];
            continue;
        }
        const size_t escape = ++i < text.size() ? cEscapes.find(text[i]) : cNowhere;
        if (escape == cNowhere) return false;
        result += cMeanings[escape];
    }
    return false;
}

// The number must take up all of the text.
template <class Number, class Format> bool ParseAll(std::string_view text, Number& number, Format format) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number, format);
    return error == std::errc() && end == text.data() + text.size();
}

bool ParseInteger(std::string_view text, int& result) {
    const bool isHex = text.starts_with("0x") || text.starts_with("0X");
    uint32_t bits = 0;
    if (isHex ? !ParseAll(text.substr(2), bits, 16) : !ParseAll(text, result, 10)) return false;
    if (isHex) result = int(bits);
    return true;
}

bool ParseFraction(std::string_view text, double& result) {
    if (text.ends_with('f')) text.remove_suffix(1);
    return text.find_first_not_of("-.0123456789") == cNowhere && ParseAll(text, result, std::chars_format::fixed);
}

// `before` is the line up to a parenthesis.
bool EndsInMacro(std::string_view before) {
    if (!before.empty() && before.back() >= '1' && before.back() <= '9') before.remove_suffix(1);
    return before.size() >= 2 && before.back() == 'M' && !std::isalpha(uint8_t(before[before.size() - 2]));
}

// These return the position after what begins at `start`, or cNowhere when it has no end.
size_t SkipQuotes(std::string_view source, size_t start) {
    for (size_t i = start + 1; i < source.size() && source[i] != '\n'; ++i) {
        if (source[i] == '"') return i + 1;
        if (source[i] == '\\') i += source.substr(i + 1).starts_with("\r\n") ? 2 : 1;
    }
    return cNowhere;
}

size_t SkipLineComment(std::string_view source, size_t start) {
    for (size_t end = start; end + 1 < source.size();) {
        end = std::min(source.find('\n', end + 1), source.size());
        const std::string_view comment = source.substr(0, end);
        if (!comment.ends_with('\\') && !comment.ends_with("\\\r")) return end;
    }
    return cNowhere;
}

size_t SkipBlockComment(std::string_view source, size_t start) {
    const size_t end = source.find("*/", start + 2);
    return end == cNowhere ? end : end + 2;
}

size_t SkipQuoteCharacter(std::string_view source, size_t start) { return source.find('"', start) + 1; }

constexpr struct Passage {
    std::string_view opening;
    size_t (*skip)(std::string_view source, size_t start);
    const char* name;
} cPassages[] = {{"'\"'", SkipQuoteCharacter, ""},
                 {"'\\\"'", SkipQuoteCharacter, ""},
                 {"\"", SkipQuotes, "quotes"},
                 {"//", SkipLineComment, "c++ comment"},
                 {"/*", SkipBlockComment, "c comment"}};

}

std::optional<TweakValue> ParseTweakLiteral(std::string_view text) {
    TweakValue value;
    const std::string_view number = text.substr(0, text.find(')'));
    if (text.starts_with('"')) {
        value.present = ParseString(text, value.text);
    } else if (number.size() < text.size()) {
        value.present = ParseInteger(number, value.integer);
        if (!value.present) value = {ParseFraction(number, value.real), 0, value.real, ""};
    }
    return value.present ? std::optional(value) : std::nullopt;
}

std::string FindTweakSites(const std::string& path, std::string_view source,
                           const std::function<bool(int line, std::string_view rest)>& onSite) {
    int line = 1;
    for (size_t place = 0, next = 0; place < source.size(); place = next) {
        const std::string_view rest = source.substr(place);
        const auto passage = std::ranges::find_if(cPassages, [&](auto& one) { return rest.starts_with(one.opening); });
        next = passage == std::end(cPassages) ? place + 1 : passage->skip(source, place);
        if (next == cNowhere)
            return StrFormat("ERROR in %s on line %d: Error parsing %s", path.c_str(), line, passage->name);
        if (rest[0] == '(') {
            const size_t lineStart = source.rfind('\n', place) + 1;
            if (EndsInMacro(source.substr(lineStart, place - lineStart)) &&
                !onSite(line, rest.substr(1, rest.find('\n') - 1)))
                return StrFormat("ERROR in %s on line %d.  Parsing Error.", path.c_str(), line);
        }
        line += int(std::ranges::count(rest.substr(0, next - place), '\n'));
    }
    return "";
}

}
