#include "game/ispy/layers/LayerFadeEffector.h"

#include <cmath>
#include <utility>

#include "game/ispy/layers/Layer.h"

namespace ispy {

static void ShowUnseen(Layer& layer) {
    if (std::exchange(layer.visible, true)) return;
    layer.graphic->SetAlpha(0);
    layer.faded = true;
}

// A group tells its layers at once, or they would look as before for one more frame.
static void SetVisible(Layer& layer, bool visible) {
    layer.visible = visible;
    layer.UpdateHidden();
}

// Fades that have yet to begin stay.
static void DropRunningFades(graphic::Graphic& picture) {
    for (const Lumo::Ref<graphic::Effector>& effector : std::vector(picture.effectors))
        if (dynamic_cast<const LayerFadeEffector*>(effector.Get()) && effector->started)
            picture.RemoveEffector(effector);
}

LayerFadeEffector::LayerFadeEffector(bool fadeIn, Layer& layer, float start, float end)
    : AlphaEffector({start, end}, fadeIn ? 0 : 255, fadeIn ? 255 : 0), fadeIn(fadeIn), layer(layer.GetWeak()) {
    if (std::abs(start - end) < 0.01f) {
        window = {};
        active = false;
        DropRunningFades(*layer.graphic);
        layer.graphic->SetAlpha(int(to));
        layer.faded = !fadeIn;
        SetVisible(layer, fadeIn);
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
    const auto shown = layer.lock();
    if (!shown) return;
    ShowUnseen(*shown);
    if (std::exchange(shown->faded, true)) from = float(target->color.alpha);  // where another fade has left it
}

// Time stands still for a hidden layer, so the layer stays visible if another fade is still to come.
void LayerFadeEffector::OnFinish() {
    FreeClicks();
    const auto shown = layer.lock();
    if (!shown) return;
    shown->visible = fadeIn || shown->runningFades > 0;
    shown->faded = !fadeIn;
}

void LayerFadeEffector::FreeClicks() {
    const auto faded = layer.lock();
    if (std::exchange(blocksClicks, false) && faded) --faded->runningFades;
}

void ShowLayer(Layer& layer, bool visible) {
    DropRunningFades(*layer.graphic);
    if (visible && std::exchange(layer.faded, false)) layer.graphic->SetAlpha(255);
    SetVisible(layer, visible);
}

void FadeLayer(Layer& layer, bool fadeIn, float start, float end) {
    if (!fadeIn && !layer.WillBeVisible()) return;
    layer.graphic->AddEffector(new LayerFadeEffector(fadeIn, layer, start, end));
}

}
