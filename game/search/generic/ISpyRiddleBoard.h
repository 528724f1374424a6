#pragma once
#include "game/boards/tips/ToolTipHolder.h"
#include "game/search/generic/ISpySlotBoard.h"

// A search by riddles. One slot is open and tells its riddle under the cursor; a click opens another in its place.
class ISpyRiddleBoard final : public ISpySlotBoard {
public:
    ISpyRiddleBoard(BaseApp& app, const std::string& levelFile, const std::string& interfaceFile,
                    const std::string& tutorialFile);
    std::string GetSubtype() const override { return "Riddle"; }

    void OnDetached(Lumo::WidgetManager* manager) override;
    void Update() override;
    void MouseMove(int x, int y) override;
    using ISpySlotBoard::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;
    void MouseLeave() override;

    int GetOpenSlot() const { return openSlot; }
    const std::string& GetShownRiddle() const { return shownRiddle; }

private:
    std::unique_ptr<ISpyObjectShower> CreatePanel(XmlFile& interfaceFile) override;
    void DrawVariant(Lumo::Graphics& graphics) override;
    std::string GetRiddle(int slot) const;  // "" when it has none
    void ShowRiddle(const std::string& riddle);

    ToolTipHolder tooltips;
    Point tooltipSize;
    int openSlot = 0;
    std::optional<int> hoveredSlot;
    std::string shownRiddle;
};
