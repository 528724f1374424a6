#include "game/ispy/layers/ScrollAxis.h"

#include <algorithm>
#include <cmath>

#include "game/ispy/SceneReaders.h"

namespace ispy {

void ScrollAxis::Load(const XmlNode& node, const std::string& name) {
    speed = ReadSceneNumber(node, "speed_" + name);
    from = ReadSceneNumber(node, "from_" + name);
    to = ReadSceneNumber(node, "to_" + name);
    if (to < from) std::swap(from, to);
    cycles = node.GetBool("cycle") || node.GetBool("cycle_" + name);
}

void ScrollAxis::Place(float origin, int pictureSize) {
    period = float(pictureSize);
    position += origin;
    from = cycles ? -period : from + origin;
    to = cycles ? 0 : to + origin;
}

void ScrollAxis::Update(float seconds) {
    position += speed * seconds;
    if (cycles && period >= 1) position -= std::ceil(position / period) * period;
    if (speed < 0 && position < from) position = to;
    if (speed > 0 && position > to) position = from;
}

void ScrollAxis::MoveBy(float distance) {
    position += distance;
    if (cycles) return;
    from += distance;
    to += distance;
}

std::vector<float> ScrollAxis::GetPlaces(float screenStart, int screenSize) const {
    if (!cycles) return {position};
    std::vector<float> places;
    if (period < 1) return places;
    const float first = std::fmod(position - screenStart, period);
    for (float place = first > 0 ? first - period : first; place < float(screenSize); place += period)
        places.push_back(screenStart + place);
    return places;
}

}
