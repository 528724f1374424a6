#pragma once
#include <cstdarg>
#include <cstdint>
#include <string>

#include "platform/system/Text.h"

// Small things that every part of the framework calls.

// Random numbers. Rand is the framework's own generator; CRand gives the game its 0 to 32767.
int Rand(int range);      // 0 to range - 1
float Rand(float scale);  // 0 to scale
void SRand(unsigned seed);
int CRand();
void SeedCRand(unsigned seed);

// Text.
std::string StrFormat(const char* format, ...) __attribute__((format(printf, 1, 2)));
std::string VStrFormat(const char* format, va_list arguments);
std::string Upper(const std::string& text);
std::wstring Upper(const std::wstring& text);
std::string Lower(const std::string& text);
std::wstring Lower(const std::wstring& text);
using platform::Trim;
std::wstring NarrowToWide(const std::string& text);  // byte by byte
std::string WideToNarrow(const std::wstring& text);  // "" when a character does not fit a byte
bool StringToInt(const std::string& text, int& value);
bool StringToInt(const std::wstring& text, int& value);
bool StringToDouble(const std::string& text, double& value);
bool StringToDouble(const std::wstring& text, double& value);
std::string CommaSeparate(int value);
int StrFindNoCase(const char* text, const char* pattern);
std::string XmlDecode(const std::string& text);
std::wstring XmlDecode(const std::wstring& text);

// Paths and files.
std::string GetCurrentDir();
std::string ResolvePath(const std::string& path, const std::string& base);
std::string GetFullPath(const std::string& path);
std::string GetFileDir(const std::string& path);
std::string GetFileNameNoExt(const std::string& path);
std::string RemoveTrailingSlash(const std::string& path);
std::string AddTrailingSlash(const std::string& path);
bool StaysInside(const std::string& path);  // whatever folder it is appended to
void MakeDirectories(const std::string& path);
bool DeleteTree(const std::string& folder);
int64_t GetFileDate(const std::string& path);  // seconds since 1970; 0 without a file
std::string GetAppDataFolder();                // the player's own files, ends in a separator
void SetAppDataFolder(const std::string& path);

// Diagnosis.
std::string GetDirectXErrorString(int32_t result);
void OutputDebugF(const char* format, ...) __attribute__((format(printf, 1, 2)));
