#pragma once
#include <cstddef>
#include <string>

std::string Base64Encode(const void* bytes, size_t count);
std::string Base64Decode(const std::string& text);  // the bytes up to the first character that is not Base64
