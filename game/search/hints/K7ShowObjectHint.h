#pragma once
#include "game/ispy/layers/Layer.h"
#include "game/search/hints/K7HintHelper.h"

// The light circles its target, which swells and shrinks.
class K7ShowObjectHint : public K7HintHelper<> {
public:
    K7ShowObjectHint(ispy::Interface& play, ispy::Object& target, const HintEffects& model);  // one with a layer
    ~K7ShowObjectHint() override { EndPulse(); }

    void Update(float seconds) override;
    void OnObjectFound(ispy::Object* object) override;

private:
    void EndPulse();

    ispy::Layer& layer;
    Lumo::Ref<graphic::Graphic> picture;
    Lumo::Ref<graphic::Effector> pulse;  // null for one that keeps its size, and once the target has been found
};
