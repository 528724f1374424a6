#pragma once
#include <memory>

#include "game/graphic/effectors/AlphaEffector.h"

namespace ispy {

class Layer;

// Fades a layer in or out, in place of any fade that runs. Until it ends, clicks on the layer hit nothing.
class LayerFadeEffector : public graphic::AlphaEffector {
public:
    LayerFadeEffector(bool fadeIn, Layer& layer, float start, float end);  // at once if they are equal
    ~LayerFadeEffector() override { FreeClicks(); }
    Lumo::Ref<Effector> Clone() const override { return new AlphaEffector(*this); }  // a copy does not count as a fade

    void Process() override;
    void ReplaceTarget(graphic::Graphic* old, graphic::Graphic* now) override;

protected:
    bool IsReplacedBy(const Effector& newer) const override { return dynamic_cast<const LayerFadeEffector*>(&newer); }
    void OnStart() override;
    void OnFinish() override;

private:
    void FreeClicks();

    bool fadeIn;
    bool blocksClicks = false;
    std::weak_ptr<Layer> layer;  // the picture, and so this, may outlive it
};

void ShowLayer(Layer& layer, bool visible);  // at once, in place of any fade that runs
// Runs beside its other effectors. A layer that is or will be hidden is not faded out again.
void FadeLayer(Layer& layer, bool fadeIn, float start, float end);

}
