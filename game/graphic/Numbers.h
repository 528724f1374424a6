#pragma once
#include "framework/display/Color.h"
#include "framework/display/geometry/FloatPoint.h"
#include "framework/display/geometry/Point.h"
#include "framework/display/geometry/Rect.h"

int RandomBelow(int count);  // 0 to count - 1; 0 without anything to choose from
float AbsF(float value);
int RoundToInt(float value);     // halves away from 0; limited to a billion either way, and 0 for a "nan"
int TruncateToInt(float value);  // towards 0, with the same limits

struct FloatRange {
    float low = 0;
    float high = 0;

    float Progress(float value) const;  // within 0 to 1
};
float NormalizeInRange(const FloatRange& range, float value);  // 0 at low, 1 at high; 1 for an empty range

inline float Lerp(float from, float to, float progress) { return from + (to - from) * progress; }

FloatPoint AddPoints(const FloatPoint& a, const FloatPoint& b);
FloatPoint SubtractPoints(const FloatPoint& a, const FloatPoint& b);
FloatPoint LerpPoint(const Point& a, const Point& b, float progress);
FloatPoint LerpPoint(const FloatPoint& a, const FloatPoint& b, float progress);

Rect ScaleRectAboutCenter(const Rect& rect, float scaleX, float scaleY);
Color ColorScale(const Color& color, float factor);          // alpha too
Rect FitRectInto(int width, int height, const Rect& frame);  // in its middle; smaller if need be, never larger
