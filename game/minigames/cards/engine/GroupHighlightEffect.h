#pragma once
#include <memory>
#include <string>

#include "game/minigames/cards/engine/Group.h"

namespace cards {

// How the top card of a pile shows that it can be played: it sounds, swells and sparkles.
class GroupHighlightEffect {
public:
    void Load(const XmlNode& element);
    void Highlight(const Group* pile, bool on) const;  // does nothing without a pile or a card

private:
    std::unique_ptr<ParticlesWrapper> particles;
    std::string sound = "card_activate";
    float loopFrom = 1;  // 0 or less: it swells once
    float scaleTo = 1.1f;
    float duration = 0.5f;
};

}
