#pragma once
#include "game/search/generic/ISpySlotBoard.h"

// A search by outlines.
class ISpyContourBoard final : public ISpySlotBoard {
public:
    ISpyContourBoard(BaseApp& app, const std::string& levelFile, const std::string& interfaceFile,
                     const std::string& tutorialFile)
        : ISpySlotBoard(app, levelFile, tutorialFile) {
        LoadLevel("", levelFile, interfaceFile);
    }
    std::string GetSubtype() const override { return "Contour"; }

private:
    std::unique_ptr<ISpyObjectShower> CreatePanel(XmlFile& file) override {
        return std::make_unique<ISpyObjectPics>(file);
    }
};
