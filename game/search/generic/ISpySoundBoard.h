#pragma once
#include <map>

#include "game/search/generic/ISpySlotBoard.h"

// A search by ear: a click on a slot's picture plays the sound that has the name of its object.
class ISpySoundBoard final : public ISpySlotBoard {
public:
    ISpySoundBoard(BaseApp& app, const std::string& levelFile, const std::string& interfaceFile,
                   const std::string& tutorialFile);
    ~ISpySoundBoard() override;

    using ISpySlotBoard::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;

private:
    std::unique_ptr<ISpyObjectShower> CreatePanel(XmlFile& interfaceFile) override;
    void LoadBoardXml(const std::string& kind, XmlFile& meta, XmlFile& interfaceFile) override;
    void PlaySoundOf(const ispy::Object& object);

    std::map<std::string, std::string> soundPaths;  // by the names of the objects
};
