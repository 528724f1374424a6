#pragma once
#include <string>
#include <vector>

// Settings files: "[section]" and "key=value" lines; keys and sections ignore letter case, outer blanks and one pair
// of quotes are dropped.
namespace platform {

bool ReadIni(const std::string& file, const std::string& section, const std::string& key, std::string& value);
bool WriteIni(const std::string& file, const std::string& section, const std::string& key, const std::string& value);
std::vector<std::string> IniSections(const std::string& file);

}
