#include "game/minigames/grid/GridReaders.h"

#include <algorithm>

#include "framework/app/diagnosis/TellProblem.h"

Point ReadGridSize(const XmlNode& node) {
    constexpr int mostCells = 64;
    const Point size{node.GetInt("width"), node.GetInt("height")};
    if (std::min(size.x, size.y) >= 1 && std::max(size.x, size.y) <= mostCells) return size;
    TellProblem(node, "a \"Grid\" needs a \"width\" and a \"height\" of 1 to 64 cells");
    return {};
}

float ReadAnimTime(const XmlNode& node) {
    constexpr float longest = 10;
    const float seconds = node.GetFloat("anim_time");
    if (seconds >= 0 && seconds <= longest) return seconds;
    TellProblem(node, "\"anim_time\" must be 0 to 10 seconds");
    return seconds > longest ? longest : 0;
}
