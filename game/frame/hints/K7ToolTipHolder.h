#pragma once
#include <optional>

#include "game/boards/tips/ToolTipHolder.h"

// One tooltip at a time, as large as its text. It comes after a moment, or at once when it follows another.
class K7ToolTipHolder : public ToolTipHolder {
public:
    K7ToolTipHolder(BaseApp& app, Lumo::WidgetContainer* container) : ToolTipHolder(app), container(container) {}

    void Show(const std::string& newText, Point point, ToolTipSide newSide);
    void Hide();
    void Update(float seconds);

    bool enabled = true;

private:
    Point MeasureBox() const;

    Lumo::WidgetContainer* container;
    std::string text;
    Point anchor;
    ToolTipSide side = ToolTipSide::Right;
    std::optional<float> showDelay;
    float hideDelay = 0;  // above 0 the last one has only just gone
};
