#pragma once
#include <memory>
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "game/graphic/particles/ParticlesWrapper.h"

namespace ispy {
class Layer;
class Level;
}

class SwapBlocks;

// Layers of a scene that must be clicked in a certain order. Each has a light, which burns while its click counts.
class ClickOrder {
public:
    struct Button {
        ispy::Layer* layer;
        std::unique_ptr<ParticlesWrapper> light;
        int order;
    };

    ClickOrder(const XmlNode& element, const ispy::Level& scene, const SwapBlocks& blocks);  // hidden and dark

    void ShowButtons(bool visible);
    bool Click(const ispy::Layer* layer);  // true for the right one
    int GetLitCount() const { return int(lit); }
    const Button* GetNext() const { return lit < buttons.size() ? &buttons[lit] : nullptr; }  // null when done

    void LightAll();
    void LetLightsDie();
    void PutLightsOut();
    bool IsDark() const;
    void FadeOut();  // the buttons with their lights
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

private:
    void LoadButton(const XmlNode& element, const ispy::Level& scene, const SwapBlocks& blocks);

    std::vector<Button> buttons;  // in their order
    size_t lit = 0;
};
