#include "framework/app/basics/Base64.h"

#include <cstdint>
#include <cstring>

static constexpr char Alphabet[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

std::string Base64Encode(const void* bytes, size_t count) {
    const uint8_t* data = static_cast<const uint8_t*>(bytes);
    std::string text;
    text.reserve((count + 2) / 3 * 4);
    for (size_t i = 0; i < count; i += 3) {
        uint32_t group = 0;
        for (size_t k = 0; k < 3; ++k) group = group << 8 | (i + k < count ? data[i + k] : 0);
        for (size_t k = 0; k < 4; ++k) text += i + k <= count ? Alphabet[group >> (18 - 6 * k) & 63] : '=';
    }
    return text;
}

std::string Base64Decode(const std::string& text) {
    std::string bytes;
    uint32_t bits = 0;
    int count = 0;
    for (char c : text) {
        const char* found = c ? std::strchr(Alphabet, c) : nullptr;
        if (!found) break;
        bits = bits << 6 | uint32_t(found - Alphabet);
        count += 6;
        if (count < 8) continue;
        count -= 8;
        bytes += char(bits >> count);
    }
    return bytes;
}
