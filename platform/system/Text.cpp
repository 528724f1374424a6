#include "platform/system/Text.h"

#include <algorithm>
#include <cstdint>
#include <iterator>

namespace platform {
namespace {

constexpr wchar_t Replacement = 0xFFFD;

// Code page 1252 from 0x80 to 0x9F; everywhere else byte and character are the same number.
constexpr wchar_t PageGap[32] = {0x20AC, 0x0081, 0x201A, 0x0192, 0x201E, 0x2026, 0x2020, 0x2021, 0x02C6, 0x2030, 0x0160,
                                 0x2039, 0x0152, 0x008D, 0x017D, 0x008F, 0x0090, 0x2018, 0x2019, 0x201C, 0x201D, 0x2022,
                                 0x2013, 0x2014, 0x02DC, 0x2122, 0x0161, 0x203A, 0x0153, 0x009D, 0x017E, 0x0178};

struct Utf8Form {
    uint8_t mask, lead;  // how to recognise the first byte
    int more;            // bytes that follow
    wchar_t least;       // smaller characters have a shorter form
};
constexpr Utf8Form Forms[] = {
    {0x80, 0x00, 0, 0}, {0xE0, 0xC0, 1, 0x80}, {0xF0, 0xE0, 2, 0x800}, {0xF8, 0xF0, 3, 0x10000}};

constexpr bool IsCharacter(wchar_t code) { return code >= 0 && code <= 0x10FFFF && (code < 0xD800 || code > 0xDFFF); }

// Reads the character at `position` and moves past it; false when the bytes there are not a character.
bool DecodeCharacter(const std::string& text, size_t& position, wchar_t& code) {
    uint8_t first = uint8_t(text[position++]);
    for (const Utf8Form& form : Forms) {
        if ((first & form.mask) != form.lead) continue;
        code = first & uint8_t(~form.mask);
        for (int i = 0; i < form.more; ++i, ++position) {
            if (position == text.size() || (text[position] & 0xC0) != 0x80) return false;
            code = code << 6 | (text[position] & 0x3F);
        }
        return code >= form.least && IsCharacter(code);
    }
    return false;
}

}

std::wstring Utf8ToWide(const std::string& text) {
    std::wstring wide;
    wide.reserve(text.size());
    for (size_t position = 0; position < text.size();) {
        wchar_t code;
        wide += DecodeCharacter(text, position, code) ? code : Replacement;
    }
    return wide;
}

std::string WideToUtf8(const std::wstring& text) {
    std::string narrow;
    narrow.reserve(text.size());
    for (wchar_t code : text) {
        if (!IsCharacter(code)) code = Replacement;
        const Utf8Form* form = std::prev(std::end(Forms));
        while (code < form->least) --form;
        narrow += char(form->lead | code >> (6 * form->more));
        for (int i = form->more - 1; i >= 0; --i) narrow += char(0x80 | (code >> (6 * i) & 0x3F));
    }
    return narrow;
}

bool IsUtf8(const std::string& text) {
    for (size_t position = 0; position < text.size();) {
        wchar_t code;
        if (!DecodeCharacter(text, position, code)) return false;
    }
    return true;
}

std::wstring CodePageToWide(const std::string& text) {
    std::wstring wide;
    for (uint8_t byte : text) wide += byte >= 0x80 && byte < 0xA0 ? PageGap[byte - 0x80] : wchar_t(byte);
    return wide;
}

std::string WideToCodePage(const std::wstring& text) {
    std::string narrow;
    for (wchar_t code : text) {
        const wchar_t* inGap = std::find(std::begin(PageGap), std::end(PageGap), code);
        if (inGap != std::end(PageGap)) narrow += char(0x80 + (inGap - PageGap));
        else narrow += code >= 0 && code < 0x100 && (code < 0x80 || code >= 0xA0) ? char(code) : '?';
    }
    return narrow;
}

std::string Trim(const std::string& text) {
    constexpr char Space[] = " \t\n\v\f\r";
    size_t first = text.find_first_not_of(Space);
    return first == std::string::npos ? "" : text.substr(first, text.find_last_not_of(Space) + 1 - first);
}

int CompareNoCase(const std::string& first, const std::string& second) {
    auto lower = [](char c) { return uint8_t(c >= 'A' && c <= 'Z' ? c + 32 : c); };
    size_t common = std::min(first.size(), second.size());
    for (size_t i = 0; i < common; ++i) {
        if (int difference = lower(first[i]) - lower(second[i])) return difference;
    }
    return int(first.size() > common) - int(second.size() > common);
}

}
