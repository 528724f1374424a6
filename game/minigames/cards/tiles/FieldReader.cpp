#include "game/minigames/cards/tiles/FieldReader.h"

#include <string_view>

#include "framework/app/diagnosis/TellProblem.h"
#include "game/graphic/XmlReaders.h"

namespace majong {

static constexpr int cNoTile = -2;
static constexpr int cMostCells = 200, cMostLayers = 50, cMostTiles = 2000;

FieldReader::FieldReader(const XmlNode& items, int kindCount)
    : tileSize(ReadXmlIntPair(items, "x", "y")), layerShift(ReadXmlIntPair(items, "dx", "dy")), kindCount(kindCount) {}

static Field Refuse(const XmlNode& element, const char* reason) {
    TellProblem(element, std::string("the field is left out: ") + reason);
    return {};
}

Field FieldReader::Read(const XmlNode& element) const {
    const Point grid{element.GetInt("cx"), element.GetInt("cy")};
    if (!Rect(1, 1, cMostCells, cMostCells).Contains(grid.x, grid.y))
        return Refuse(element, "it must have 1 to 200 cells a side");
    if (tileSize.x < 2 || tileSize.y < 2) return Refuse(element, "the tiles have no size");

    const Rect area = ReadXmlRect(element, "x", "y", "w", "h");
    Point corner{area.x + (area.width - grid.x * (tileSize.x / 2)) / 2,
                 area.y + (area.height - grid.y * (tileSize.y / 2)) / 2};
    Field field;
    for (XmlNode layer = element.GetChild("Layer"); layer.IsValid(); layer.Next()) {
        field.layers.push_back(ReadLayer(layer, grid, corner));
        corner = {corner.x + layerShift.x, corner.y + layerShift.y};
        if (field.layers.size() > cMostLayers || field.CountItems() > cMostTiles)
            return Refuse(element, "it has more than 50 layers or 2000 tiles");
    }
    if (field.CountItems() == 0) return Refuse(element, "it has no tiles");
    if (field.CountItems() % 2 != 0) TellProblem(element, "an odd number of tiles cannot be cleared");
    return field;
}

Layer FieldReader::ReadLayer(const XmlNode& element, Point grid, Point corner) const {
    Layer layer(grid.x, grid.y);
    const auto beginsAt = [&](int column, int row) {
        const Item* item = layer.At(column, row);
        return item && item->column == column && item->row == row;
    };
    int row = 0;
    for (XmlNode text = element.GetChild("Row"); text.IsValid() && row < grid.y; text.Next(), ++row) {
        const std::string_view line = text.GetString("line");
        if (line.size() > size_t(grid.x)) TellProblem(text, "the line is longer than the field is wide");
        for (int column = 0; column < grid.x && size_t(column) < line.size(); ++column) {
            if (beginsAt(column - 1, row) || beginsAt(column, row - 1)) continue;
            const int kind = ReadKind(line[size_t(column)], text);
            const Rect rect(corner.x + column * (tileSize.x / 2), corner.y + row * (tileSize.y / 2), tileSize.x,
                            tileSize.y);
            if (kind != cNoTile && !layer.Add({kind, column, row, rect}))
                TellProblem(text, "a tile leaves the field or overlaps another");
        }
    }
    return layer;
}

static int KindOf(char sign) {
    if (sign >= '0' && sign <= '9') return sign - '0';
    if (sign >= 'A' && sign <= 'Z') return sign - 'A' + 10;
    if (sign >= 'a' && sign <= 'z') return sign - 'a' + 10;
    return sign == '*' ? Item::cNoKind : cNoTile;
}

int FieldReader::ReadKind(char sign, const XmlNode& row) const {
    if (KindOf(sign) < kindCount) return KindOf(sign);
    TellProblem(row, std::string("there is no \"Item\" for the kind ") + sign);
    return Item::cNoKind;
}

}
