#pragma once
#include <string>

// One level of "levels.xml", with the names its attributes have there.
struct LevelRecord {
    std::string name;
    std::string type;  // chooses the kind of board
    std::string xml_cfg_path;
    std::string story_path;
    std::string level_after;  // "" when the story ends here
    std::string next_part;
    std::string music;
    bool Replay = false;  // how it was shown last
};
