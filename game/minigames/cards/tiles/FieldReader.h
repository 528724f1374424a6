#pragma once
#include "framework/app/xml/XmlNode.h"
#include "game/minigames/cards/tiles/Field.h"

namespace majong {

// Makes heaps from "Field" elements, whose rows of text show where the tiles lie. What does not fit is reported and
// left out.
class FieldReader {
public:
    FieldReader(const XmlNode& items, int kindCount);

    Field Read(const XmlNode& element) const;  // empty when it cannot be played

private:
    Layer ReadLayer(const XmlNode& element, Point grid, Point corner) const;
    int ReadKind(char sign, const XmlNode& row) const;

    Point tileSize, layerShift;
    int kindCount;
};

}
