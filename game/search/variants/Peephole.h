#pragma once
#include <array>

#include "framework/app/xml/XmlNode.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"

// A picture that the pointer carries by one of its points: its middle, unless the element gives "x" and "y".
struct Peephole {
    void Load(const XmlNode& element, const char* attribute) {
        image = LoadAppImageDefault(element.GetString(attribute));
        if (!image) return;
        hot.x = element.HasAttribute("x") ? ReadCoordinate(element, "x") : image->GetWidth() / 2;
        hot.y = element.HasAttribute("y") ? ReadCoordinate(element, "y") : image->GetHeight() / 2;
    }
    Rect GetRectAt(Point pointer) const {
        return {pointer.x - hot.x, pointer.y - hot.y, image->GetWidth(), image->GetHeight()};
    }

    Lumo::Ref<Lumo::DDImage> image;  // may be null
    Point hot;
};

// What is left of an area above, below, left and right of a hole; some may be empty.
inline std::array<Rect, 4> GetRectsAround(const Rect& hole, const Rect& area) {
    const Rect inner = area.Intersection(hole);
    if (inner.IsEmpty()) return {area};
    const int right = inner.x + inner.width, bottom = inner.y + inner.height;
    return {Rect(area.x, area.y, area.width, inner.y - area.y),
            Rect(area.x, bottom, area.width, area.y + area.height - bottom),
            Rect(area.x, inner.y, inner.x - area.x, inner.height),
            Rect(right, inner.y, area.x + area.width - right, inner.height)};
}
