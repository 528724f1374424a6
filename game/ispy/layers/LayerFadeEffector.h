#pragma once
#include <memory>

#include "game/graphic/effectors/AlphaEffector.h"

namespace ispy {

class Layer;

// Shows or hides a layer softly, in place of the fade that runs. Clicks on the layer hit nothing for as long as that
// takes.
class LayerFadeEffector : public graphic::AlphaEffector {
public:
    LayerFadeEffector(bool fadeIn, Layer& layer, float start, float end);  // without time between them: at once
    ~LayerFadeEffector() override { FreeClicks(); }
    Lumo::Ref<Effector> Clone() const override { return new AlphaEffector(*this); }  // only one counts for the layer

    void Process() override;
    void ReplaceTarget(graphic::Graphic* old, graphic::Graphic* now) override;

protected:
    void OnStart() override;
    void OnFinish() override;

private:
    void FreeClicks();

    bool fadeIn;
    bool blocksClicks = false;
    std::weak_ptr<Layer> layer;  // the picture, and so this, may outlive it
};

void ShowLayer(Layer& layer, bool visible);  // at once, in place of the fade that runs
// Beside its other effectors. What is hidden is not hidden again.
void FadeLayer(Layer& layer, bool fadeIn, float start, float end);

}
