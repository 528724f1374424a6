#pragma once

struct FloatPoint {
    float x = 0;
    float y = 0;
    friend constexpr bool operator==(const FloatPoint&, const FloatPoint&) = default;
};
