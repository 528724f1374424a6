#include "game/ispy/layers/LayerFadeEffector.h"

#include <cmath>
#include <utility>

#include "game/ispy/layers/Layer.h"

namespace ispy {

static void ShowUnseen(Layer& layer) {
    if (!std::exchange(layer.visible, true)) layer.graphic->SetAlpha(0);
}

LayerFadeEffector::LayerFadeEffector(bool fadeIn, Layer& layer, float start, float end)
    : AlphaEffector({start, end}, fadeIn ? 0 : 255, fadeIn ? 255 : 0), fadeIn(fadeIn), layer(layer.GetWeak()) {
    if (std::abs(start - end) < 0.01f) {
        window = {};
        active = false;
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
    for (const Lumo::Ref<Effector>& other : std::vector(target->effectors)) {
        const auto* fade = dynamic_cast<const LayerFadeEffector*>(other.Get());
        if (fade && fade != this && fade->started) target->RemoveEffector(other);
    }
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

void FadeLayer(Layer& layer, bool fadeIn, float start, float end) {
    if (!fadeIn && !layer.WillBeVisible()) return;
    layer.graphic->AddEffector(new LayerFadeEffector(fadeIn, layer, start, end));
}

}
