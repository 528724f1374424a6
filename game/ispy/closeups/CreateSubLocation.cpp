#include "game/ispy/closeups/CreateSubLocation.h"

#include "game/ispy/closeups/EmbeddedText.h"

namespace ispy {

std::unique_ptr<SubLocationBase> CreateSubLocation(const XmlNode& node, Object* gate, Level& home) {
    const std::string type = node.GetString("type"), id = node.GetString("name");
    if (type == "embedded_ispy") return std::make_unique<EmbeddedISpy>(id, gate, home, node);
    if (type == "embedded_text") return std::make_unique<EmbeddedText>(id, gate, home, node);
    return nullptr;
}

}
