#pragma once
#include <map>
#include <memory>
#include <string>

#include "game/ispy/effects/HighlightEffect.h"

namespace ispy {

// The highlights that objects name as their "type". Filled before the first scene loads, and only read from then on.
class HighlightTemplates {
public:
    static HighlightTemplates& Instance();

    void Load(const XmlNode& profiles);                          // replaces all it had
    const HighlightEffect* Find(const std::string& name) const;  // null when there is none
    void Clear() { templates.clear(); }

    float maskScale = 1;

private:
    std::map<std::string, std::unique_ptr<HighlightEffect>> templates;
};

}
