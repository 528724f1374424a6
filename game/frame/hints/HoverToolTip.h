#pragma once
#include <string>

#include "game/frame/hints/K7ToolTipHolder.h"

class XmlFile;

// Explains a hint button on which the mouse rests. After that, for a moment, the next one is explained without a wait.
// Keys are ids of texts.
class HoverToolTip {
public:
    HoverToolTip(BaseApp& app, XmlFile& interfaceFile);

    void Hover(const std::string& key);
    void Reset();  // when the mouse leaves or presses
    void Update(float seconds);
    void ShowIfDue(const std::string& key, Point buttonCenter);

private:
    BaseApp& app;
    K7ToolTipHolder holder;
    float showDelay = 2, hideDelay = 1;

    float showCountdown, hideCountdown;
    bool hovering = false;
    std::string hoverKey, shownKey;
};
