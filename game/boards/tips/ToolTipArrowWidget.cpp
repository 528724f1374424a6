#include "game/boards/tips/ToolTipArrowWidget.h"

#include <algorithm>

#include "game/shell/BaseApp.h"

void ToolTipArrowWidget::Place(const BaseApp& app, Lumo::Widget* owner, ToolTipSide side, Point point) {
    Lumo::Image* image = (IsVertical(side) ? app.TooltipArrowVerticalImage : app.TooltipArrowImage).Get();
    const int imageHeight = image ? image->GetHeight() : 0;
    const int besideY = std::min(std::max(point.y - imageHeight + 7, 21), app.height - 21 - imageHeight);
    switch (side) {
    case ToolTipSide::Left: return Restart(owner, image, Turn::None, {point.x - 57, besideY});
    case ToolTipSide::Right: return Restart(owner, image, Turn::Mirrored, {point.x - 5, besideY});
    case ToolTipSide::Bottom:
        return Restart(owner, image, Turn::None, {std::clamp(point.x - 7, 15, app.width - 60), point.y - 54});
    case ToolTipSide::Top:
        return Restart(owner, image, Turn::UpsideDown, {std::clamp(point.x - 28, 30, app.width - 50), point.y - 11});
    }
}
