#pragma once
#include <string>
#include <vector>

#include "game/menus/scenes/LevelMenu.h"

// Offers minigames to play again, each once the player has completed a certain level. Their buttons count from 0.
class K7MinigamesBoard : public LevelMenu {
public:
    K7MinigamesBoard(BaseApp& app, const std::string& layout);

    const std::vector<std::string>& GetLevelNames() const { return levelNames; }

private:
    void AddEntry(const XmlNode& element);
    void OnEntry(int id) override;

    std::vector<std::string> levelNames;  // by button
};
