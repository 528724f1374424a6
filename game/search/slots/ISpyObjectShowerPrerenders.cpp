#include "game/search/slots/ISpyObjectShowerPrerenders.h"

#include <algorithm>

#include "game/graphic/XmlReaders.h"
#include "game/graphic/nodes/Graphic.h"
#include "game/graphic/pictures/RenderTarget.h"

static std::vector<Rect> ReadFrameRects(const XmlNode& element) {
    std::vector<Rect> rects;
    for (XmlNode frame = element.GetChild("frame"); frame.IsValid(); frame.Next())
        rects.push_back(ReadXmlRect(frame, "x", "y", "w", "h"));
    return rects;
}

ISpyObjectShowerPrerenders::ISpyObjectShowerPrerenders(const XmlNode& element, int slotCount)
    : frames{ReadFrameRects(element.GetChild("frames_old")), ReadFrameRects(element.GetChild("frames_new"))},
      pictures(size_t(slotCount)) {
    constexpr int longestSide = 1024;
    size = {std::min(element.GetInt("w"), longestSide), std::min(element.GetInt("h"), longestSide)};
}

void ISpyObjectShowerPrerenders::Render(graphic::Graphic& content, int slot, Side side) {
    const RenderTarget target = RenderTarget::Create(size.x, size.y);
    const FloatPoint home = content.center;
    content.SetCenter(float(target.image->GetWidth() / 2), float(target.image->GetHeight() / 2));
    content.Draw(*target.context);
    content.SetCenter(home.x, home.y);
    pictures[size_t(slot)][side] = target.image;
}

void ISpyObjectShowerPrerenders::DrawSlot(Lumo::Graphics& graphics, int slot, int frameIndex, int x, int y) const {
    for (const Side side : {Old, New}) {
        Lumo::Image* picture = pictures[size_t(slot)][side].Get();
        if (!picture || size_t(frameIndex) >= frames[side].size()) continue;
        const Rect& rect = frames[side][size_t(frameIndex)];
        if (!rect.IsEmpty()) graphics.DrawImageStretched(picture, x + rect.x, y + rect.y, rect.width, rect.height);
    }
}
