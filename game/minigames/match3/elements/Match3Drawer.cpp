#include "game/minigames/match3/elements/Match3Drawer.h"

#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"

namespace GameMatch3 {

void Match3Drawer::Load(XmlFile& file) {
    for (XmlNode node = file.GetChild("Element"); node.IsValid(); node.Next()) {
        auto load = [&](const char* attribute) { return LoadAppImageDefault(node.GetString(attribute)); };
        records[node.GetString("type")] = {load("path"), load("empty_path"), load("shadow_path"),
                                           ReadCoordinate(node, "width"), ReadCoordinate(node, "height")};
    }
}

const Match3Drawer::Record& Match3Drawer::GetRecord(const std::string& type) const {
    const auto found = records.find(type);
    return found == records.end() ? unknown : found->second;
}

}
