#include "game/frame/hints/HoverToolTip.h"

#include "framework/app/xml/XmlFile.h"
#include "game/shell/BaseApp.h"

HoverToolTip::HoverToolTip(BaseApp& app, XmlFile& interfaceFile) : app(app), holder(app, &*app.widgetManager) {
    if (interfaceFile.IsLoaded()) {
        const XmlNode delays = interfaceFile.GetChild("HintsTips");
        showDelay = delays.GetFloat("default_time_to_tips");
        hideDelay = delays.GetFloat("default_delay_to_reset_time_to_tips");
    }
    showCountdown = showDelay;
    hideCountdown = hideDelay;
    holder.Load("interface/tutorial.xml");
}

void HoverToolTip::Hover(const std::string& key) {
    hoverKey = key;
    hovering = true;
}

void HoverToolTip::Reset() {
    holder.Hide();
    hovering = false;
    shownKey.clear();
    hideCountdown = hideDelay;
    if (showCountdown >= 0) showCountdown = showDelay;
}

void HoverToolTip::Update(float seconds) {
    holder.Update(seconds);
    if (hovering && showCountdown >= 0) showCountdown -= seconds;
    if (!hovering && showCountdown < 0 && (hideCountdown -= seconds) < 0) {
        showCountdown = showDelay;
        hideCountdown = hideDelay;
    }
}

void HoverToolTip::ShowIfDue(const std::string& key, Point buttonCenter) {
    if (!hovering || showCountdown >= 0 || key != hoverKey || key == shownKey) return;
    shownKey = key;
    // Above the button: beside it lies the list from which one must choose next.
    holder.Show(app.TextTable->Get(key), {buttonCenter.x - 16, buttonCenter.y - 30}, ToolTipSide::Bottom);
}
