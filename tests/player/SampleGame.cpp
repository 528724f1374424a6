#include "tests/player/SampleGame.h"

#include <stdexcept>

#include "framework/app/basics/Helpers.h"

SampleGame::SampleGame() {
    using Copy = std::filesystem::copy_options;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(SAMPLE_GAME)) {
        const std::filesystem::path own = path / entry.path().lexically_relative(SAMPLE_GAME);
        if (entry.path().filename() == "game_log.html") continue;  // each game writes its own
        if (entry.is_directory()) std::filesystem::create_directory(own);
        else std::filesystem::copy(entry, own, Copy::create_symlinks);
    }
    setenv("XDG_DATA_HOME", (path / "home").c_str(), 1);
    SetAppDataFolder((path / "home/").string());
}

void SampleGame::Write(const std::string& name, const std::string& content) const {
    Remove(name);  // or the link would lead into everybody's game
    TempFolder::Write(name, content);
}

void SampleGame::Replace(const std::string& name, const std::string& text, const std::string& by) const {
    std::string content = Read(name);
    const size_t place = content.find(text);
    if (place == std::string::npos) throw std::runtime_error(name + " does not hold " + text);
    Write(name, content.replace(place, text.size(), by));
}
