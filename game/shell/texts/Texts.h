#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

class XmlNode;

// All words that the game shows, by id, except the story's dialogs. Read-only once the game runs.
class Texts {
public:
    // The current player's name takes the place of the first "%PLAYERNAME%" in a text.
    Texts(const std::string& path, std::function<std::string()> playerName);
    virtual ~Texts() = default;

    std::string Get(const std::string& id) const;          // a missing id can be seen on the screen
    const std::string& Find(const std::string& id) const;  // as it is in the file; "" when missing
    std::string RandomIncorrectApply() const;              // what a person says to the wrong item
    void SetIfPresent(const std::string& id, const std::string& text);

private:
    std::string path;
    std::map<std::string, std::string> texts;
    std::vector<std::string> incorrectApply;
    std::function<std::string()> playerName;
};

// The text whose id an attribute holds.
std::string ReadLocalizedAttribute(const Texts& texts, const XmlNode& element, const std::string& attribute);
