#pragma once
#include "game/frame/minigame/K7PuzzleBoard.h"

class K7TrickPanel;

// Base of the tricks: a panel of text leads the player through them, and they end without fanfare.
class K7TrickBoard : public K7PuzzleBoard {
public:
    K7TrickBoard(BaseApp& app, const std::string& storyFile);
    ~K7TrickBoard() override;

    void StartPlay() override;
    virtual void SetPanelText(const std::string& text);
    void SetInterfaceBlocked(bool on) override;

    std::unique_ptr<K7TrickPanel> panel;

private:
    void LoadPanels(XmlFile& game, XmlFile& interfaceFile) override;
};
