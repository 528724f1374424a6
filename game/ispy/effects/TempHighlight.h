#pragma once
#include "game/ispy/effects/HighlightEffect.h"

namespace ispy {

// A highlight that ends by itself. No board of this game uses it.
class TempHighlight : public HighlightEffect {
public:
    TempHighlight(Object* owner, float seconds) : HighlightEffect(owner), countdown(seconds) {}

    void Update(float seconds) override {
        countdown -= seconds;
        if (countdown < 0) Finish();
        HighlightEffect::Update(seconds);
    }

    float countdown;
};

}
