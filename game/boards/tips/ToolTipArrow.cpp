#include "game/boards/tips/ToolTipArrow.h"

#include <algorithm>
#include <numbers>

#include "framework/display/images/MemoryImage.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"

namespace {

Lumo::Ref<Lumo::Image> CutFrame(Lumo::DDImage& strip, int index, int width) {
    Lumo::Ref<Lumo::MemoryImage> frame = new Lumo::MemoryImage;
    frame->Create(width, strip.GetHeight());
    for (int row = 0; row < strip.GetHeight(); ++row)
        std::copy_n(strip.GetBits() + row * strip.GetWidth() + index * width, width, frame->GetBits() + row * width);
    frame->BitsChanged();
    return frame;
}

}

void ToolTipArrow::PointAt(int x, int y) {
    target = {x, y};
    SetTopLeft(float(x - tip.x), float(y - tip.y));
}

void LoadToolTipArrow(const XmlNode& element, ToolTipArrow& arrow) {
    if (const auto strip = LoadAppImageDefault(element.GetString("path"))) {
        const int length = std::clamp(element.GetInt("length"), 1, strip->GetWidth());
        for (int index = 0; index < length; ++index)
            arrow.AddFrame(CutFrame(*strip, index, strip->GetWidth() / length));
    }
    arrow.tip = ReadXmlIntPair(element, "ox", "oy");
    arrow.SetPivotFromCenter(float(arrow.tip.x), float(arrow.tip.y));
    arrow.SetAngle(float(element.GetInt("angle") % 4) * std::numbers::pi_v<float> / 2);
    arrow.needCursorChange = !element.HasAttribute("needCursorChange") || element.GetBool("needCursorChange");
}
