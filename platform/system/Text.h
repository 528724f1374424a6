#pragma once
#include <string>

// Text of files is UTF-8; wide text holds one code point a character; typed text and the clipboard use code page 1252.
namespace platform {

std::wstring Utf8ToWide(const std::string& text);  // broken bytes become U+FFFD
std::string WideToUtf8(const std::wstring& text);
bool IsUtf8(const std::string& text);
std::wstring CodePageToWide(const std::string& text);
std::string WideToCodePage(const std::wstring& text);                    // "?" for what the page lacks
std::string Trim(const std::string& text);                               // without white space at both ends
int CompareNoCase(const std::string& first, const std::string& second);  // ASCII letters only

// The order of maps whose keys ignore letter case.
struct StringLessNoCase {
    bool operator()(const std::string& a, const std::string& b) const { return CompareNoCase(a, b) < 0; }
};

}
