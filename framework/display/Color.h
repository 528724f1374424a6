#pragma once
#include <algorithm>
#include <cstdint>
#include <string>

// Red, green, blue and alpha, each meant to lie in 0..255 but kept as given.
struct Color {
    int red = 0;
    int green = 0;
    int blue = 0;
    int alpha = 255;

    static const Color White;
    static const Color Black;

    constexpr Color() = default;
    // 0xAARRGGBB; an alpha of 0 makes the colour opaque.
    constexpr explicit Color(uint32_t packed) : Color(packed, packed >> 24 ? int(packed >> 24) : 255) {}
    constexpr Color(uint32_t rgb, int alpha)
        : red((rgb >> 16) & 255), green((rgb >> 8) & 255), blue(rgb & 255), alpha(alpha) {}
    constexpr Color(int red, int green, int blue, int alpha = 255) : red(red), green(green), blue(blue), alpha(alpha) {}

    // Every channel within 0..255, for the code that packs it or looks it up in a table.
    constexpr Color Limited() const {
        return {std::clamp(red, 0, 255), std::clamp(green, 0, 255), std::clamp(blue, 0, 255),
                std::clamp(alpha, 0, 255)};
    }
    // A channel outside 0..255 spills into the next one.
    constexpr uint32_t ToInt() const {
        return uint32_t(alpha) << 24 | uint32_t(red) << 16 | uint32_t(green) << 8 | uint32_t(blue);
    }
    friend constexpr bool operator==(const Color&, const Color&) = default;
};

inline constexpr Color Color::White{255, 255, 255, 255};
inline constexpr Color Color::Black{0, 0, 0, 255};

// "RRGGBBAA". A shorter text gives opaque black; a character that is not a hex digit counts as 0.
Color ParseHexColor(const std::string& text);
