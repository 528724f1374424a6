#include "framework/display/Color.h"

namespace {

int HexDigit(char digit) {
    if (digit >= '0' && digit <= '9') return digit - '0';
    if (digit >= 'A' && digit <= 'F') return digit - 'A' + 10;
    if (digit >= 'a' && digit <= 'f') return digit - 'a' + 10;
    return 0;
}

}

Color ParseHexColor(const std::string& text) {
    if (text.size() < 8) return {};
    auto channel = [&text](int at) { return HexDigit(text[at]) * 16 + HexDigit(text[at + 1]); };
    return {channel(0), channel(2), channel(4), channel(6)};
}
