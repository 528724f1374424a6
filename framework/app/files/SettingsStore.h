#pragma once
#include <cstdint>
#include <string>
#include <variant>
#include <vector>

// The player's settings: typed values in "settings.ini" of the data folder. A name may begin with a section,
// "Test3D\\Version".
using Setting = std::variant<std::string, int, std::vector<uint8_t>>;

Setting ReadSetting(const std::string& name);  // an empty text when there is none
bool WriteSetting(const std::string& name, const Setting& value);
