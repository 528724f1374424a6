#pragma once
#include "game/search/hints/K7HintHelper.h"

class AreaHintEffect;

// The light flies to an area that holds the target, and all else darkens for a while.
class K7AreaHint : public K7HintHelper<> {
public:
    K7AreaHint(ispy::Interface& play, ispy::Object& target, const HintEffects& model);  // one with a layer
    ~K7AreaHint() override;

    void Update(float seconds) override;
    void OnObjectFound(ispy::Object* object) override;

private:
    AreaHintEffect& veil;
    Rect area;
    bool shown = false;
};
