#include "game/boards/tips/ToolTipHolder.h"

#include "framework/app/xml/XmlFile.h"
#include "game/boards/tips/ToolTipFrameDialog.h"
#include "game/shell/BaseApp.h"

namespace {

// Chained boxes overlap a little.
Point PlaceBeside(const Rect& last, ToolTipSide side) {
    constexpr int overlap = 48;
    const int way = side == ToolTipSide::Top || side == ToolTipSide::Right ? 1 : -1;
    if (IsVertical(side)) return {last.x, last.y + way * (last.height - overlap)};
    return {last.x + way * (last.width - overlap), last.y};
}

}

ToolTipHolder::ToolTipHolder(BaseApp& app) : app(app), boxes(app) {}

void ToolTipHolder::Load(const std::string& stylePath) {
    XmlFile file(stylePath);
    style = ReadBoxStyle(file.GetChild("tooltip"));
    arrow = std::make_unique<ToolTipArrowWidget>(style.animTime);
}

Point ToolTipHolder::PlaceBox(ToolTipSide side, Point size, Point point) const {
    const Rect onScreen =
        ClampRectInto({point.x - size.x + 60, point.y + 33 - size.y, size.x, size.y}, {0, 0, app.width, app.height});
    if (IsVertical(side)) return {onScreen.x, side == ToolTipSide::Top ? point.y + 36 : point.y - size.y - 37};
    return {side == ToolTipSide::Right ? point.x + 41 : point.x - size.x - 40, onScreen.y};
}

void ToolTipHolder::Show(Lumo::Widget* owner, ToolTipSide side, const std::string& text,
                         Lumo::WidgetContainer* container, bool continueLine, Point size, Point point) {
    if (!container) return;
    auto box = std::make_unique<ToolTipFrameDialog>(app, text, style, owner, point, continueLine);
    const Point corner = PlaceBox(side, size, point);
    box->Layout({corner.x, corner.y, size.x, size.y}, side);
    LeaveParent(*arrow);
    arrow->Place(app, owner, side, point);
    boxes.Add(std::move(box), *container);
    container->AddWidget(arrow.get());
}

void ToolTipHolder::ShowChained(Lumo::Widget* owner, ToolTipSide side, const std::string& text,
                                Lumo::WidgetContainer* container, bool continueLine, Point size, Point offset) {
    if (!container) return;
    // With nothing to chain it to, the box stands in the middle.
    Rect last((app.width - size.x) / 2, (app.height - size.y) / 2, size.x, size.y);
    Point corner{last.x, last.y};
    if (IsShown()) {
        last = boxes.GetLast()->GetRect();
        corner = PlaceBeside(last, side);
        corner = {corner.x + offset.x, corner.y + offset.y};
    }
    const Point anchor{last.x + last.width / 2, last.y + last.height / 2};
    auto box = std::make_unique<ToolTipFrameDialog>(app, text, style, owner, anchor, continueLine);
    box->Layout({corner.x, corner.y, size.x, size.y}, side);
    boxes.Add(std::move(box), *container);
}

void ToolTipHolder::SkipPopIn() {
    if (IsShown()) boxes.GetLast()->SkipPopIn();
    arrow->SkipPopIn();
}

void ToolTipHolder::Clear() {
    boxes.Clear();
    LeaveParent(*arrow);
}
