#pragma once
#include "game/ispy/SceneReaders.h"
#include "game/ispy/actions/TriState.h"

namespace ispy {

// How a script shows or hides something.
struct Fade {
    void Read(const XmlNode& node) {
        const TriState visible = ReadTriState(node, "visible");
        isWanted = IsExplicit(visible);
        shows = visible == TriState::Set;
        delay = node.GetFloat("delay");
        seconds = ReadFloat(node, "fade_time", 1);
    }

    bool isWanted = false, shows = false;
    float delay = 0, seconds = 0;
};

}
