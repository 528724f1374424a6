#include "game/ispy/effects/HighlightTemplates.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "game/ispy/SceneReaders.h"

namespace ispy {

HighlightTemplates& HighlightTemplates::Instance() {
    static HighlightTemplates instance;
    return instance;
}

void HighlightTemplates::Load(const XmlNode& profiles) {
    Clear();
    maskScale = ReadFloat(profiles.GetChild("Defaults"), "maskscale", 1);
    for (XmlNode node = profiles.GetChild("Highlight"); node.IsValid(); node.Next()) {
        auto highlight = std::make_unique<HighlightEffect>(nullptr);
        highlight->LoadHighlight(node);
        const std::string name = node.GetString("name");
        if (!templates.emplace(name, std::move(highlight)).second)
            TellProblem(node, "ERROR:: duplicated highlight effect detected (" + name + ")");
    }
}

const HighlightEffect* HighlightTemplates::Find(const std::string& name) const {
    const auto found = templates.find(name);
    return found == templates.end() ? nullptr : found->second.get();
}

}
