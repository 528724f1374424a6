#include "game/menus/journal/LoadingSign.h"

#include "game/graphic/Numbers.h"
#include "game/graphic/nodes/AnimatedImageGraphic.h"
#include "game/ispy/Level.h"
#include "game/ispy/SceneReaders.h"

void LoadingSign::Load(const XmlNode& appearing, ispy::Level& scene) {
    minLoadTime = ispy::ReadWaitingTime(appearing, "min_load_time", minLoadTime);
    minLoadTime = ispy::ReadWaitingTime(appearing, "load_time", minLoadTime);
    slideTime = ispy::ReadWaitingTime(appearing, "anim_time", slideTime);
    FloatPoint shift{0, 100};
    if (appearing.HasAttribute("load_shift")) shift = ParseFloatPair(appearing.GetString("load_shift"));
    shift = {ispy::LimitPlace(shift.x), ispy::LimitPlace(shift.y)};

    for (const char* name : {"loading_anim", "loading_box"})
        if (ispy::Layer* layer = scene.FindLayer(name))
            sliders.push_back({layer, layer->GetPosition(), AddPoints(layer->GetPosition(), shift)});
    if (ispy::Layer* button = scene.FindLayer("but_menu_01"))
        sliders.push_back({button, AddPoints(button->GetPosition(), shift), button->GetPosition()});
    if (ispy::Layer* layer = scene.FindLayer("loading_anim"); layer && layer->GetAnimation()) loadingAnim = layer;
    Hide();
}

void LoadingSign::Show() {
    Enter(State::Waiting);
    Slide(0);
    if (!loadingAnim) return;
    loadingAnim->GetAnimation()->once = false;
    loadingAnim->GetAnimation()->Play();
}

void LoadingSign::Update(float seconds, bool isLevelReady) {
    constexpr float longestCycle = 5;
    elapsed += seconds;
    if (state == State::Waiting && isLevelReady && elapsed > minLoadTime) {
        if (loadingAnim) loadingAnim->GetAnimation()->once = true;
        Enter(State::EndingCycle);
    } else if (state == State::EndingCycle && (!IsAnimationRunning() || elapsed > longestCycle)) {
        Enter(State::Sliding);
    } else if (state == State::Sliding) {
        elapsed < slideTime ? Slide(elapsed / slideTime) : Hide();
    }
}

void LoadingSign::Hide() {
    Enter(State::Gone);
    Slide(1);
}

void LoadingSign::Enter(State next) {
    state = next;
    elapsed = 0;
}

bool LoadingSign::IsAnimationRunning() const {
    if (!loadingAnim || !loadingAnim->visible) return false;
    return !loadingAnim->GetAnimation()->stopped && loadingAnim->GetAnimation()->fps > 0;
}

void LoadingSign::Slide(float progress) {
    for (const Slider& slider : sliders) {
        const FloatPoint place = LerpPoint(slider.whileLoading, slider.afterwards, progress);
        slider.layer->graphic->SetCenter(place.x, place.y);
    }
}
