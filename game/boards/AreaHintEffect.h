#pragma once
#include <functional>
#include <vector>

#include "game/graphic/nodes/SharedImageGraphic.h"
#include "game/graphic/particles/ParticlesWrapper.h"

// Darkens the screen except around what a hint points at, and fades away by itself. Its board steps and draws it.
class AreaHintEffect {
public:
    AreaHintEffect(int screenWidth, int screenHeight, float duration, std::function<void()> onHidden = nullptr);

    void SetDuration(float seconds) { duration = seconds; }
    void ClearRects() { holes.clear(); }
    void AddRect(const Rect& hole) { holes.push_back(hole); }
    const std::vector<Rect>& GetRects() const { return holes; }

    void Show();
    void Hide();
    bool IsShown() const { return shown; }
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics);

    // A wider area that holds the target, but not in its middle.
    Rect RandomizeHintArea(const Rect& target, int minimum) const;

private:
    void PaintVeil();

    Rect screen;
    float duration;
    std::function<void()> onHidden;
    std::vector<Rect> holes;
    bool shown = false;
    float age = 0;
    ParticlesWrapper particles;
    Lumo::Ref<Lumo::Image> mask;
    Lumo::Ref<graphic::SharedImageGraphic> veil;  // without a picture until it is first shown
};
