#include "game/ispy/layers/Scroller.h"

#include <cmath>

#include "framework/app/LumoAppBase.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/ispy/SceneReaders.h"

namespace ispy {

Scroller::Scroller(const XmlNode& node, FloatPoint offset) : image(LoadAppImageDefault(node.GetString("path"))) {
    if (!image) return;
    across.Load(node, "x", offset.x, image->GetWidth());
    down.Load(node, "y", offset.y, image->GetHeight());
}

void Scroller::Update(float seconds) {
    across.Update(seconds);
    down.Update(seconds);
}

void Scroller::Draw(Lumo::Graphics& graphics) const {
    if (!image) return;
    for (float y : down.GetPlaces(gLumoAppBase->height))
        for (float x : across.GetPlaces(gLumoAppBase->width)) graphics.DrawImageF(image.Get(), x, y);
}

void Scroller::Axis::Load(const XmlNode& node, const std::string& name, float offset, int pictureSize) {
    const FloatPoint motion = ReadScenePoint(node, "pos_" + name, "speed_" + name);
    const FloatPoint range = ReadScenePoint(node, "from_" + name, "to_" + name);
    position = motion.x + offset;
    speed = motion.y;
    from = std::min(range.x, range.y) + offset;
    to = std::max(range.x, range.y) + offset;
    if (!node.GetBool("cycle") && !node.GetBool("cycle_" + name)) return;
    period = float(pictureSize);
    from = speed == 0 ? 0 : -period;
    to = 0;
}

void Scroller::Axis::Update(float seconds) {
    position += speed * seconds;
    if (speed < 0 && position < from) position = to;
    if (speed > 0 && position > to) position = from;
}

std::vector<float> Scroller::Axis::GetPlaces(int screenSize) const {
    if (period < 1) return {position};
    std::vector<float> places;
    for (float place = position - std::ceil(position / period) * period; place < float(screenSize); place += period)
        places.push_back(place);
    return places;
}

}
