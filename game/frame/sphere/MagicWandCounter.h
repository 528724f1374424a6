#pragma once
#include <optional>
#include <vector>

#include "framework/app/basics/Ref.h"
#include "game/frame/buttons/ButtonSounds.h"
#include "game/frame/sphere/MessageQueue.h"
#include "game/frame/sphere/SphereShow.h"
#include "game/frame/sphere/WandLayer.h"

class K7InterfaceElements;

// The sphere in the play frame: it says how much is left to find, glows for the wand and shows pictures for hints.
class MagicWandCounter {
public:
    MagicWandCounter(BaseApp& app, const XmlNode& element, K7InterfaceElements& owner);

    // From the board.
    void Update(float seconds);
    void Draw(const Lumo::Graphics& graphics) const;
    void MouseMove(int x, int y);
    void MouseDown(int x, int y, int clickCount);

    void Notify();  // shows the counts
    MessageQueue queue;

    // For the wand.
    void SetHintActive(bool on);
    void SetGlow(float glow);  // 0: at rest, 1: as the file says; it may be more
    bool hintActive = false;   // no messages come by themselves
    const std::vector<WandLayer>& GetLayers() const { return layers; }

    // For hints that show pictures. A show ends by itself.
    void StartSphereShow(float showTime, float holdTime, int repeats) { show.emplace(showTime, holdTime, repeats); }
    void AddSphereImage(const Lumo::Ref<Lumo::Image>& image);
    bool HasSphereShow() const { return show.has_value(); }
    void EndSphereShow() { show.reset(); }

private:
    struct WandEffect {
        WandLayer& layer;
        float baseRotate, glowRotate;
        int baseAlpha, glowAlpha;
    };

    void LoadWandEffect(const XmlNode& element);
    void LoadClickArea(const XmlNode& element);
    bool IsInside(int x, int y) const;

    BaseApp& app;
    K7InterfaceElements& owner;
    Point corner;
    std::vector<WandLayer> layers;
    std::vector<WandEffect> wandEffects;
    Rect showRect;
    std::optional<SphereShow> show;

    Point clickCenter;
    float clickRadius = 0;
    ButtonSounds sounds;
    bool hovering = false, firstClick = true;
    std::optional<float> hoverTime;  // until the counts are shown
};
