#pragma once
#include "game/search/generic/ISpySlotBoard.h"

// A search by names.
class ISpyClassicBoard final : public ISpySlotBoard {
public:
    ISpyClassicBoard(BaseApp& app, const std::string& levelFile, const std::string& interfaceFile,
                     const std::string& tutorialFile)
        : ISpySlotBoard(app, levelFile, tutorialFile) {
        LoadLevel("", levelFile, interfaceFile);
    }
    std::string GetSubtype() const override { return "Classic"; }

private:
    std::unique_ptr<ISpyObjectShower> CreatePanel(XmlFile& file) override { return CreateNames(file); }
};
