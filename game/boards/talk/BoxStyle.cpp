#include "game/boards/talk/BoxStyle.h"

#include <algorithm>

#include "game/graphic/XmlReaders.h"

BoxStyle ReadBoxStyle(const XmlNode& tooltip) {
    return {LimitWait(tooltip.GetFloat("anim_time")),
            LimitWait(tooltip.GetFloat("char_delay")),
            {ReadCoordinate(tooltip, "left"), ReadCoordinate(tooltip, "top"), ReadCoordinate(tooltip, "right"),
             ReadCoordinate(tooltip, "bottom")}};
}

float LimitWait(float seconds) { return seconds > 0 ? std::min(seconds, 10.0f) : 0; }
