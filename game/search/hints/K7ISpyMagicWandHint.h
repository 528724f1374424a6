#pragma once
#include "game/search/hints/K7HintHelper.h"
#include "game/search/hints/MagicWandHint.h"

class MagicWandCounter;

// The cursor becomes a wand, and the nearer it is to the target, the brighter the sphere glows.
class K7ISpyMagicWandHint : public K7HintHelper<ispy::MagicWandHint> {
public:
    K7ISpyMagicWandHint(ispy::Interface& play, ispy::Object& target, const HintEffects& model,
                        MagicWandCounter& sphere);
    ~K7ISpyMagicWandHint() override;

    void Update(float seconds) override;
    bool ClaimsCursor() override;
    float GetGlow() const { return overTarget ? 1.2f : std::max(1 - distanceRatio, 0.0f) * 0.8f; }

private:
    MagicWandCounter& sphere;
};
