#pragma once
#include <deque>

#include "game/frame/buttons/Sparks.h"
#include "game/graphic/animation/Animation.h"

// The plates of a panel's slots. Each plays "bg" at first, and "one" with a burst of sparks when its content changes.
class ISpyObjectShowerAnimations {
public:
    explicit ISpyObjectShowerAnimations(const XmlNode& element);

    int GetSlotCount() const { return int(plates.size()); }
    Rect GetSlotRect(int slot) const { return plates[size_t(slot)].rect; }

    void PlayFound(int slot);
    bool IsChanging(int slot) const;
    int GetFrameIndex(int slot) const { return plates[size_t(slot)].animation.GetFrameIndex(); }
    bool IsIdle() const;

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;
    void DrawParticles(Lumo::Graphics& graphics) const;
    void DrawDisabled(Lumo::Graphics& graphics, int slot) const;  // nothing for one that does not exist

private:
    struct Plate {
        Plate(const std::string& path, const Rect& rect) : animation(path), rect(rect) {}
        bool IsPlaying() const;

        Animation animation;
        Rect rect;
        Sparks sparks;
    };

    std::deque<Plate> plates;
    Lumo::Ref<Lumo::Image> disabled;
};
