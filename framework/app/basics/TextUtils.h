#pragma once
#include <string>
#include <vector>

#include "framework/display/geometry/FloatPoint.h"
#include "framework/display/geometry/Point.h"
#include "framework/display/geometry/Rect.h"
#include "platform/system/Text.h"

// Lists and paths as they are written in data files. Numbers are separated by blanks, commas or semicolons.

using platform::CompareNoCase;
std::string& TrimLeft(std::string& text);  // blanks and tabs
std::string& TrimRight(std::string& text);
void Tokenize(std::vector<std::string>& result, const std::string& text, const std::string& separators);
Point ParseIntPair(const std::string& text);  // zeros when a number is missing
FloatPoint ParseFloatPair(const std::string& text);
Rect ParseIntRect(const std::string& text);
double ParseReal(const char* text);  // a plain decimal, 0 for anything else; always fits a float
bool ParseInts(int* values, const std::string& text, int capacity);
bool ParseFloats(float* values, const std::string& text, int capacity);

using platform::Utf8ToWide;  // broken bytes become U+FFFD
using platform::WideToUtf8;

std::string StripExtension(const std::string& path);
std::string GetBaseName(const std::string& path);
std::string GetExtension(const std::string& file);  // "" without a dot
std::string ReplaceExtension(const std::string& path, const std::string& suffix);
std::string ReplaceSuffix(const std::string& path, const std::string& oldSuffix, const std::string& newSuffix);
void ListFiles(const std::string& folder, const std::string& extension, std::vector<std::string>& files);

FloatPoint NormalizeVector(const FloatPoint& vector);
