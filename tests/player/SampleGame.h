#pragma once
#include <string>

#include "tests/TempFolder.h"

// The sample game in a folder that one test has to itself. Its files are links until they are changed; players and
// settings are in it too, and last from one start of the game to the next.
class SampleGame : public TempFolder {
public:
    SampleGame();

    void Write(const std::string& name, const std::string& content) const;
    void Append(const std::string& name, const std::string& more) const { Write(name, Read(name) + more); }
    void Replace(const std::string& name, const std::string& text, const std::string& by) const;  // throws if not found
    void Remove(const std::string& name) const { std::filesystem::remove(path / name); }
};
