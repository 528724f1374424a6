#pragma once
#include "game/search/boards/ISpyBaseBoard.h"
#include "game/search/slots/ISpyNames.h"
#include "game/search/slots/ISpyObjectPics.h"
#include "game/search/slots/SlotTaskShower.h"

// Base of the hidden-object levels without a play frame that list their tasks in slots. The level's own file is its
// story file too. The last constructor calls LoadLevel.
class ISpySlotBoard : public ISpyBaseBoard {
public:
    using ISpyBaseBoard::ISpyBaseBoard;

    void StartPlay() override;
    void Update() override;

    const ISpyObjectShower& GetPanel() const { return *panel; }

protected:
    virtual std::unique_ptr<ISpyObjectShower> CreatePanel(XmlFile& interfaceFile) = 0;
    std::unique_ptr<ISpyNames> CreateNames(XmlFile& interfaceFile) const;
    void LoadBoardXml(const std::string& kind, XmlFile& meta, XmlFile& interfaceFile) override;
    void DrawVariant(Lumo::Graphics& graphics) override { panel->Draw(graphics); }

    std::optional<int> FindPressedSlot(int x, int y, int clickCode) const;  // by the left button, and in play

private:
    std::unique_ptr<ISpyObjectShower> panel;
    std::unique_ptr<SlotTaskShower> tasks;
};
