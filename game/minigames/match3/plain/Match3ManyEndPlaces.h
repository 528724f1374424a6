#pragma once
#include <map>
#include <string>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/geometry/FloatPoint.h"
#include "framework/display/geometry/Rect.h"

namespace GameMatch3 {

// How many elements of each type are wanted, and where they are laid out in rows.
class Match3ManyEndPlaces {
public:
    explicit Match3ManyEndPlaces(const XmlNode& node);

    bool HasRoom(const std::string& type) const;             // never for a type without a place
    FloatPoint SlotPosition(const std::string& type) const;  // the centre of the next one, where there is room
    void AddOne(const std::string& type);

    int TotalCount() const;
    int TotalAmount() const;
    bool AllFull() const { return TotalCount() == TotalAmount(); }

    const float endScale;

private:
    struct Place {
        Rect rect;
        int amount, rows, count = 0;
    };

    std::map<std::string, Place> places;
};

}
