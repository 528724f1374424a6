#pragma once
#include <map>
#include <string>

#include "framework/app/basics/Ref.h"
#include "framework/app/xml/XmlFile.h"
#include "framework/display/images/DDImage.h"

namespace GameMatch3 {

// The pictures of the element types.
class Match3Drawer {
public:
    struct Record {
        Lumo::Ref<Lumo::Image> normal, empty, shadow;  // `empty` is shown over a key piece
        int width = 0, height = 0;                     // of an element in its cell
    };

    void Load(XmlFile& file);
    const Record& GetRecord(const std::string& type) const;  // for an unknown type, one without size and pictures

private:
    std::map<std::string, Record> records;
    Record unknown;
};

}
