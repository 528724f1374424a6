#include "game/search/feedback/AutoHighlights.h"

#include "game/graphic/Numbers.h"
#include "game/ispy/Level.h"
#include "game/search/feedback/HoverHighlight.h"
#include "game/search/tasks/ISpyTaskShower.h"

namespace ispy {

AutoHighlights::AutoHighlights(const XmlNode& node, HoverHighlight& highlight)
    : highlight(highlight),
      idleDelay(node.GetFloat("idle_delay")),
      playDelay(node.GetFloat("play_delay")),
      countdown(idleDelay) {}

void AutoHighlights::CollectHandPointObjects(const Level& level, const ISpyTaskShower* tasks) {
    candidates.clear();
    for (Object* object : level.objects)
        if (object->IsHandPointHighlight() && !(tasks && tasks->IsTaskObject(*object))) candidates.push_back(object);
}

void AutoHighlights::Update(float seconds, const Level& played) {
    if (candidates.empty() || (countdown -= seconds) > 0) return;
    Object* next = glowing ? nullptr : Pick(played);
    if (glowing || next) highlight.Show(next, false);
    glowing = next;
    countdown = glowing ? playDelay : idleDelay;
}

void AutoHighlights::StartPause() {
    glowing = false;
    countdown = idleDelay;
}

void AutoHighlights::Forget(Object& object) {
    if (std::erase(candidates, &object) > 0) StartPause();
}

Object* AutoHighlights::Pick(const Level& played) const {
    std::vector<Object*> seen = candidates;
    std::erase_if(seen, [&](const Object* object) { return !object->IsInView(played); });
    return seen.empty() ? nullptr : seen[size_t(RandomBelow(int(seen.size())))];
}

}
