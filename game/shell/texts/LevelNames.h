#pragma once
#include <map>
#include <string>

// What the player reads as a level's name, by its name in the level list.
class LevelNames : public std::map<std::string, std::string> {
public:
    static LevelNames Load(const std::string& path);
};

std::string FindOrKey(const std::map<std::string, std::string>& map, const std::string& key);
// "" when missing.
const std::string& StringMapFindRef(const std::map<std::string, std::string>& map, const std::string& key);
