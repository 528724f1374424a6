#include "game/shell/texts/LevelNames.h"

#include "framework/app/xml/XmlFile.h"

LevelNames LevelNames::Load(const std::string& path) {
    LevelNames names;
    if (path.empty()) return names;
    XmlFile file(path);
    for (XmlNode level = file.GetChild("level"); level.IsValid(); level.Next())
        names[level.GetString("id")] = level.GetString("name");
    for (XmlNode text = file.GetChild("text"); text.IsValid(); text.Next())
        names[text.GetString("id")] = text.GetString("value");
    return names;
}

std::string FindOrKey(const std::map<std::string, std::string>& map, const std::string& key) {
    const auto found = map.find(key);
    return found == map.end() ? key : found->second;
}

const std::string& StringMapFindRef(const std::map<std::string, std::string>& map, const std::string& key) {
    static const std::string& missing = *new std::string;  // never destroyed: it may be used as the program ends
    const auto found = map.find(key);
    return found == map.end() ? missing : found->second;
}
