#pragma once
#include "framework/app/xml/XmlNode.h"
#include "game/graphic/nodes/AnimatedImageGraphic.h"

// A moving arrow with which a minigame points at something. It turns about its tip. No board of this game uses it.
class ToolTipArrow : public graphic::AnimatedImageGraphic {
public:
    void PointAt(int x, int y);

    Point tip;     // in the picture
    Point target;  // on the screen
    bool needCursorChange = true;
};

void LoadToolTipArrow(const XmlNode& element, ToolTipArrow& arrow);
