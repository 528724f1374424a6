#pragma once
#include "game/frame/hints/HintEffects.h"
#include "game/search/hints/BasicHint.h"

// A hint that begins with a flying light.
template <class Hint = ispy::BasicHint> class K7HintHelper : public Hint {
public:
    K7HintHelper(ispy::Interface& play, ispy::Object& target, const HintEffects& model)
        : Hint(play, target), flight(model) {}

    void Update(float seconds) override { flight.Update(seconds); }
    void Draw(Lumo::Graphics& graphics) override { flight.Draw(graphics); }

protected:
    HintEffects flight;
};
