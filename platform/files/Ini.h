#pragma once
#include <string>
#include <vector>

// Settings files: "[section]" and "key=value" lines. Letter case does not matter in keys and sections; blanks around a
// value and one pair of quotes are dropped.
namespace platform {

bool ReadIni(const std::string& file, const std::string& section, const std::string& key, std::string& value);
bool WriteIni(const std::string& file, const std::string& section, const std::string& key, const std::string& value);
std::vector<std::string> IniSections(const std::string& file);

}
