#pragma once
#include "game/ispy/effects/Effect.h"

namespace ispy {

// Marks an object that the cursor rests on.
class HighlightEffect : public Effect {
public:
    explicit HighlightEffect(Object* owner);
    void LoadHighlight(const XmlNode& node);

    void MoveTo(int x, int y);  // the cursor
    bool ClaimsCursor() const;
};

}
