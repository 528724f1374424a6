#pragma once
#include <algorithm>
#include <cstdint>
#include <string>

#include "framework/app/basics/Helpers.h"

// Hours, minutes and seconds, "01:02:03".
inline std::string ClockText(int64_t milliseconds) {
    const int64_t seconds = std::max<int64_t>(milliseconds, 0) / 1000;
    return StrFormat("%02d:%02d:%02d", int(seconds / 3600), int(seconds / 60 % 60), int(seconds % 60));
}
