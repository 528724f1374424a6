#include "game/menus/journal/PageFlip.h"

#include <algorithm>

#include "game/graphic/Numbers.h"
#include "game/ispy/Level.h"
#include "game/ispy/SceneReaders.h"

void PageFlip::Load(const XmlNode& layout, ispy::Level& scene) {
    for (XmlNode frame = layout.GetChild("List"); frame.IsValid(); frame.Next())
        if (ispy::Layer* layer = scene.RequireLayer(frame, "layer")) frames.push_back(layer);
    HideFrames();
    delay = ispy::ReadWaitingTime(layout, "list_delay", 0);
    const float passTime = ispy::ReadWaitingTime(layout, "list_time", 0);
    if (passTime > 0) speed = float(std::max<size_t>(frames.size(), 1)) / passTime;
}

void PageFlip::Start(bool forward, bool isFast) {
    constexpr int fastPasses = 3;
    HideFrames();
    isForward = forward;
    passesLeft = isFast ? fastPasses : 1;
    delayLeft = isFast ? 0 : delay;
    time = 0;
}

void PageFlip::Update(float seconds) {
    if (passesLeft == 0) return;
    if (delayLeft > 0) {
        delayLeft -= seconds;
        return;
    }
    time += seconds;
    if (time > GetPassTime()) {
        time -= GetPassTime();
        --passesLeft;
    }
    HideFrames();
    if (passesLeft > 0) ShowFrames();
}

void PageFlip::Stop() {
    passesLeft = 0;
    HideFrames();
}

void PageFlip::ShowFrames() {
    const int count = int(frames.size());
    const float position = speed * (isForward ? time : GetPassTime() - time);
    const int shown = TruncateToInt(position);
    const float strength = isForward ? 1 - (position - float(shown)) : position - float(shown);
    int coming = isForward ? shown + 1 : shown - 1;
    const bool isLast = coming < 0 || coming >= count;
    if (passesLeft > 1 && isLast) coming = isForward ? 0 : count - 1;
    ShowFrame(shown, isLast ? TruncateToInt(strength * 350) : 255);  // solid until the next one is
    ShowFrame(coming, 255 - TruncateToInt(strength * 255));
}

void PageFlip::ShowFrame(int index, int alpha) {
    if (index < 0 || index >= int(frames.size())) return;
    frames[index]->visible = true;
    frames[index]->graphic->SetAlpha(std::clamp(alpha, 0, 255));
}

void PageFlip::HideFrames() {
    for (ispy::Layer* frame : frames) frame->visible = false;
}
