#pragma once
#include <memory>
#include <string>

#include "game/boards/talk/ShownBoxes.h"
#include "game/boards/tips/ToolTipArrowWidget.h"
#include "game/boards/tips/ToolTipSide.h"

// Shows tooltips: a box whose arrow points at something, and more boxes chained to it. Clicks on them go to the owner;
// without one the mouse goes through them.
class ToolTipHolder {
public:
    explicit ToolTipHolder(BaseApp& app);
    virtual ~ToolTipHolder() = default;
    virtual void Load(const std::string& stylePath);

    void Show(Lumo::Widget* owner, ToolTipSide side, const std::string& text, Lumo::WidgetContainer* container,
              bool continueLine, Point size, Point point);
    void ShowChained(Lumo::Widget* owner, ToolTipSide side, const std::string& text, Lumo::WidgetContainer* container,
                     bool continueLine, Point size, Point offset);
    void SkipPopIn();  // of the last box and the arrow
    void Clear();      // boxes and arrow

    bool IsShown() const { return boxes.GetLast() != nullptr; }
    bool IsTyping() const { return boxes.IsTyping(); }
    void FinishTyping() { boxes.FinishTyping(); }

protected:
    BaseApp& app;

private:
    Point PlaceBox(ToolTipSide side, Point size, Point point) const;

    BoxStyle style;
    ShownBoxes boxes;
    std::unique_ptr<ToolTipArrowWidget> arrow = std::make_unique<ToolTipArrowWidget>(0);
};
