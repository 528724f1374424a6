#pragma once
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/geometry/FloatPoint.h"

namespace ispy {
class Layer;
class Level;
}

// What the journal shows in place of its close button while a level is being built. It always comes to an end, even
// when some of its layers are missing, hidden or still.
class LoadingSign {
public:
    void Load(const XmlNode& appearing, ispy::Level& scene);

    void Show();
    void Update(float seconds, bool isLevelReady);
    void Hide();  // at once
    bool IsGone() const { return state == State::Gone; }

private:
    enum class State { Waiting, EndingCycle, Sliding, Gone };
    struct Slider {
        ispy::Layer* layer;
        FloatPoint whileLoading, afterwards;
    };

    void Enter(State next);
    bool IsAnimationRunning() const;
    void Slide(float progress);

    ispy::Layer* loadingAnim = nullptr;  // null unless it has frames
    std::vector<Slider> sliders;
    float minLoadTime = 2;
    float slideTime = 0.5f;

    State state = State::Gone;
    float elapsed = 0;  // in this state
};
