#include "game/minigames/match3/plain/Match3ManyEndPlaces.h"

#include "game/graphic/XmlReaders.h"

namespace GameMatch3 {

Match3ManyEndPlaces::Match3ManyEndPlaces(const XmlNode& node) : endScale(ReadFloatCoordinate(node, "end_scale")) {
    for (XmlNode place = node.GetChild("place"); place.IsValid(); place.Next())
        places[place.GetString("type")] = {ReadXmlRect(place, "x", "y", "w", "h"),
                                           std::max(ReadCoordinate(place, "amount"), 0),
                                           std::max(ReadCoordinate(place, "rows"), 1)};
}

bool Match3ManyEndPlaces::HasRoom(const std::string& type) const {
    const auto found = places.find(type);
    return found != places.end() && found->second.count < found->second.amount;
}

// The last row takes the remainder.
FloatPoint Match3ManyEndPlaces::SlotPosition(const std::string& type) const {
    const auto& [rect, amount, rows, count] = places.at(type);
    const int perRow = std::max(amount / rows, 1), row = std::min(count / perRow, rows - 1);
    return {float(rect.x) + float(count - perRow * row) * float(rect.width) / float(perRow),
            float(rect.y) + float(row) * float(rect.height) / float(rows)};
}

void Match3ManyEndPlaces::AddOne(const std::string& type) {
    if (HasRoom(type)) ++places.at(type).count;
}

int Match3ManyEndPlaces::TotalCount() const {
    int total = 0;
    for (const auto& [type, place] : places) total += place.count;
    return total;
}

int Match3ManyEndPlaces::TotalAmount() const {
    int total = 0;
    for (const auto& [type, place] : places) total += place.amount;
    return total;
}

}
