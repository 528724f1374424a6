#include "game/ispy/layers/LayerFadeEffector.h"

#include <cmath>
#include <utility>

#include "game/ispy/layers/Layer.h"

namespace ispy {

static void ShowUnseen(Layer& layer) {
    if (!std::exchange(layer.visible, true)) layer.graphic->SetAlpha(0);
}

// Whether there was one. Those that wait for their time stay.
static bool DropRunningFades(graphic::Graphic& picture, const graphic::Effector* but = nullptr) {
    bool found = false;
    for (const Lumo::Ref<graphic::Effector>& effector : std::vector(picture.effectors)) {
        if (!dynamic_cast<const LayerFadeEffector*>(effector.Get()) || effector.Get() == but || !effector->started)
            continue;
        picture.RemoveEffector(effector);
        found = true;
    }
    return found;
}

LayerFadeEffector::LayerFadeEffector(bool fadeIn, Layer& layer, float start, float end)
    : AlphaEffector({start, end}, fadeIn ? 0 : 255, fadeIn ? 255 : 0), fadeIn(fadeIn), layer(layer.GetWeak()) {
    if (std::abs(start - end) < 0.01f) {
        window = {};
        active = false;
        DropRunningFades(*layer.graphic);
        layer.graphic->SetAlpha(int(to));
        layer.visible = fadeIn;
        return;
    }
    ShowUnseen(layer);
    blocksClicks = true;
    ++layer.runningFades;
    layer.lastFadeShows = fadeIn;
}

void LayerFadeEffector::Process() {
    if (active) AlphaEffector::Process();
}

void LayerFadeEffector::ReplaceTarget(graphic::Graphic* old, graphic::Graphic* now) {
    AlphaEffector::ReplaceTarget(old, now);
    if (!now) FreeClicks();
}

void LayerFadeEffector::OnStart() {
    if (const auto faded = layer.lock()) ShowUnseen(*faded);
    DropRunningFades(*target, this);
}

// Time stands still for a hidden layer, so it stays for a fade that is still to come.
void LayerFadeEffector::OnFinish() {
    FreeClicks();
    if (const auto faded = layer.lock()) faded->visible = fadeIn || faded->runningFades > 0;
}

void LayerFadeEffector::FreeClicks() {
    const auto faded = layer.lock();
    if (std::exchange(blocksClicks, false) && faded) --faded->runningFades;
}

void ShowLayer(Layer& layer, bool visible) {
    if (DropRunningFades(*layer.graphic) && visible) layer.graphic->SetAlpha(255);
    layer.visible = visible;
}

void FadeLayer(Layer& layer, bool fadeIn, float start, float end) {
    if (!fadeIn && !layer.WillBeVisible()) return;
    layer.graphic->AddEffector(new LayerFadeEffector(fadeIn, layer, start, end));
}

}
