#pragma once
#include "game/boards/talk/BoxArrow.h"
#include "game/boards/tips/ToolTipSide.h"

class BaseApp;

// The arrow from a tooltip to what it explains.
class ToolTipArrowWidget : public BoxArrow {
public:
    using BoxArrow::BoxArrow;

    void Place(const BaseApp& app, Lumo::Widget* owner, ToolTipSide side, Point point);
};
