#include "game/minigames/swaps/blocks/ClickOrder.h"

#include <algorithm>

#include "framework/app/diagnosis/TellProblem.h"
#include "game/ispy/Level.h"
#include "game/ispy/layers/LayerFadeEffector.h"
#include "game/minigames/swaps/blocks/SwapBlocks.h"

ClickOrder::ClickOrder(const XmlNode& element, const ispy::Level& scene, const SwapBlocks& blocks) {
    for (XmlNode button = element.GetChild("Button"); button.IsValid(); button.Next())
        LoadButton(button, scene, blocks);
    std::ranges::stable_sort(buttons, {}, &Button::order);
    for (size_t i = 0; i < buttons.size(); ++i)
        if (buttons[i].order != int(i)) TellProblem(element, "the buttons' \"order\" must count from 0 without a gap");
    PutLightsOut();
    ShowButtons(false);
}

void ClickOrder::LoadButton(const XmlNode& element, const ispy::Level& scene, const SwapBlocks& blocks) {
    ispy::Layer* layer = scene.RequireLayer(element, "layer");
    if (!layer) return;
    if (std::ranges::count(buttons, layer, &Button::layer) > 0)
        return TellProblem(element, "this layer is a button already");
    if (blocks.IsBlock(layer)) return TellProblem(element, "this layer is a block, so it cannot be a button");
    if (!layer->GetImage()) return TellProblem(element, "a button needs a picture");
    buttons.push_back({layer, CreateParticlesFromXml(element, "particles"), element.GetInt("order")});
    CenterParticlesOnScreen(*buttons.back().light);
}

void ClickOrder::ShowButtons(bool visible) {
    for (const Button& button : buttons) button.layer->visible = visible;
}

static void Flash(ParticlesWrapper& light) {
    light.Update(0.5f);
    light.Stop();
}

bool ClickOrder::Click(const ispy::Layer* layer) {
    const auto button = std::ranges::find(buttons, layer, &Button::layer);
    if (button == buttons.end()) return false;
    button->light->Reset();
    const bool isRight = &*button == GetNext();
    if (!isRight) lit == 0 ? Flash(*button->light) : PutLightsOut();
    lit = isRight ? lit + 1 : 0;
    return isRight;
}

void ClickOrder::LightAll() {
    for (const Button& button : buttons) button.light->Reset();
}

void ClickOrder::LetLightsDie() {
    for (const Button& button : buttons) button.light->Stop();
}

void ClickOrder::PutLightsOut() {
    LetLightsDie();
    for (const Button& button : buttons) button.light->KillParticles();
}

bool ClickOrder::IsDark() const {
    return std::ranges::all_of(buttons, [](const Button& button) { return button.light->IsFinished(); });
}

void ClickOrder::FadeOut() {
    LetLightsDie();
    for (const Button& button : buttons) ispy::FadeLayer(*button.layer, false, 0, 1);
}

void ClickOrder::Update(float seconds) {
    for (const Button& button : buttons) button.light->Update(seconds);
}

void ClickOrder::Draw(Lumo::Graphics& graphics) const {
    for (const Button& button : buttons) button.light->Draw(graphics);
}
