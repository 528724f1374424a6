#include "game/graphic/Numbers.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "framework/app/basics/Helpers.h"

int RandomBelow(int count) { return count > 0 ? CRand() % count : 0; }

float AbsF(float value) { return std::fabs(value); }

int RoundToInt(float value) {
    constexpr float Most = 1e9f;
    if (std::isnan(value)) return 0;
    return int(std::clamp(value, -Most, Most) + std::copysign(0.5f, value));
}

float NormalizeInRange(const FloatRange& range, float value) {
    return range.high > range.low ? (value - range.low) / (range.high - range.low) : 1.0f;
}

FloatPoint AddPoints(const FloatPoint& a, const FloatPoint& b) { return {a.x + b.x, a.y + b.y}; }

FloatPoint SubtractPoints(const FloatPoint& a, const FloatPoint& b) { return {a.x - b.x, a.y - b.y}; }

FloatPoint LerpPoint(const Point& a, const Point& b, float progress) {
    return LerpPoint(FloatPoint{float(a.x), float(a.y)}, FloatPoint{float(b.x), float(b.y)}, progress);
}

FloatPoint LerpPoint(const FloatPoint& a, const FloatPoint& b, float progress) {
    return {Lerp(a.x, b.x, progress), Lerp(a.y, b.y, progress)};
}

int TruncateToInt(float value) { return RoundToInt(std::trunc(value)); }

float FloatRange::Progress(float value) const {
    const float progress = NormalizeInRange(*this, value);
    return progress > 0 ? std::min(progress, 1.0f) : 0;
}

Rect ScaleRectAboutCenter(const Rect& rect, float scaleX, float scaleY) {
    const int width = TruncateToInt(float(rect.width) * scaleX), height = TruncateToInt(float(rect.height) * scaleY);
    return {TruncateToInt(float(rect.x) + (float(rect.width) - float(width)) / 2),
            TruncateToInt(float(rect.y) + (float(rect.height) - float(height)) / 2), width, height};
}

Color ColorScale(const Color& color, float factor) {
    const auto scale = [factor](int channel) { return TruncateToInt(float(channel) * factor); };
    return {scale(color.red), scale(color.green), scale(color.blue), scale(color.alpha)};
}

Rect FitRectInto(int width, int height, const Rect& frame) {
    if (frame.IsEmpty()) return {frame.x, frame.y, 0, 0};
    if (width > frame.width) height = int(int64_t(height) * frame.width / std::exchange(width, frame.width));
    if (height > frame.height) width = int(int64_t(width) * frame.height / std::exchange(height, frame.height));
    return {frame.x + (frame.width - width) / 2, frame.y + (frame.height - height) / 2, width, height};
}
