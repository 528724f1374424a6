#include "game/ispy/objects/Object.h"

#include <algorithm>

#include "game/ispy/Level.h"
#include "game/ispy/SceneHost.h"
#include "game/ispy/effects/HighlightEffect.h"
#include "game/ispy/layers/LayerFadeEffector.h"

namespace ispy {

Object::Object(Level& level, const std::string& name) : level(&level), name(name) {}
Object::~Object() = default;

void Object::AddState(Layer& layer) {
    states.push_back(&layer);
    layer.SetOwnerObject(this);
}

void Object::ResolveLinks() {
    if (inventory)
        for (InventoryRecord::Piece& part : inventory->parts) part.object = level->FindObject(part.objectName);
    if (!drag || drag->highlightLayer.empty()) return;
    if (Layer* highlight = level->FindLayer(drag->highlightLayer)) highlight->visible = false;
    else drag->highlightLayer.clear();
}

void Object::StartEffects() {
    for (const auto& effect : idleEffects) effect->Start();
}

void Object::ReleaseParts() {
    inventory.reset();
    hint.reset();
    drag.reset();
    highlights.clear();
    for (ActionList* actions : {&clickActions, &useActions}) actions->clear();
    for (auto* lists : {&applyLists, &hoverLists, &flagTriggers, &timerLists, &functions}) lists->clear();
    for (Effects* effects : {&idleEffects, &hoverEffects}) effects->clear();
}

// What happens to it.

bool Object::Holds(const std::string& condition) const { return level->flags.Evaluate(condition); }

bool Object::OnDrop() {
    if (!drag) return false;
    const bool ran = RunActions(drag->dropActions, *this);
    drag->dropped = !drag->multi;
    return ran;
}

bool Object::OnFlagsChanged() {
    bool ran = false;
    for (KeyedActions& trigger : flagTriggers) {
        if (trigger.done || !Holds(trigger.key) || !RunActions(trigger.actions, *this)) continue;
        if (trigger.autoRemove) level->flags.pendingClear += trigger.key + ",";
        trigger.done = trigger.once;
        ran = true;
    }
    return ran;
}

void Object::WriteJournal(const Flags& coming) const {
    for (const KeyedActions& trigger : flagTriggers)
        if (!trigger.done && coming.Evaluate(trigger.key))
            for (const auto& action : trigger.actions) action->WriteJournal();
}

bool Object::OnTimer(const std::string& id) {
    bool ran = false;
    for (const KeyedActions& timer : timerLists)
        if (timer.key == id) ran |= RunActions(timer.actions, *this);
    return ran;
}

bool Object::CallFunction(const std::string& function) {
    bool ran = false;
    for (KeyedActions& list : functions) {
        if (list.key != function) continue;
        if (list.done) break;
        if (!RunActions(list.actions, *this)) continue;
        list.done = list.once;
        ran = true;
    }
    return ran;
}

bool Object::HasFunction(const std::string& function) const {
    return std::ranges::count(functions, function, &KeyedActions::key) > 0;
}

void Object::OnHover(bool starting, const Object* item) {
    if (!starting) return;
    RunKeyedLists(hoverLists, *this, item);
    for (const auto& effect : hoverEffects) effect->Start();
}

bool Object::ShowMessage(bool click, const Object* item) {
    if (!level->host) return false;
    for (const MessageEntry& entry : click ? clickMessages : hoverMessages) {
        if (!entry.Matches(item) || !Holds(entry.condition)) continue;
        level->host->ShowSmallHint(this, entry.message);
        return true;
    }
    return false;
}

// States.

Layer* Object::CurrentStateLayer() const {
    return size_t(stateIndex) < states.size() ? states[size_t(stateIndex)] : nullptr;
}

void Object::NextState(bool wrap) {
    if (++stateIndex >= int(states.size())) stateIndex = wrap ? 0 : int(states.size()) - 1;
}

void Object::SetStateLayerVisible(bool visible) {
    for (Layer* layer : {CurrentStateLayer(), shadow})
        if (layer) ShowLayer(*layer, visible);
}

void Object::FadeStateLayer(float start, float end, bool visible) {
    for (Layer* layer : {CurrentStateLayer(), shadow})
        if (layer && layer->WillBeVisible() != visible) FadeLayer(*layer, visible, start, end);
}

void Object::FadeOutShadow() {
    if (shadow) FadeLayer(*shadow, false, 0, 0.5f);
}

// Anything may have shown its layer again.
bool Object::IsAway() const { return taken && !(CurrentStateLayer() && CurrentStateLayer()->visible); }

// Clicks.

bool Object::IsSeen(const Level& played) const {
    return level == &played && CurrentStateLayer() && CurrentStateLayer()->visible;
}

bool Object::IsInView(const Level& played) const { return active && IsSeen(played); }

void Object::SetIgnoreTime(float seconds) { ignoreTime = seconds < 0 ? -1 : std::max(ignoreTime, seconds); }

void Object::UpdateIgnoreTime(float seconds) {
    if (ignoreTime > 0) ignoreTime = ignoreTime > seconds ? ignoreTime - seconds : -1;
}

// Highlights and hints.

const Object::Highlight* Object::CurrentHighlight() const {
    const size_t index = highlights.size() == 1 ? 0 : size_t(stateIndex);
    return index < highlights.size() ? &highlights[index] : nullptr;
}

HighlightEffect* Object::CurrentHighlightEffect() const {
    return CurrentHighlight() ? CurrentHighlight()->effect.get() : nullptr;
}

std::string Object::CurrentHighlightName() const { return CurrentHighlight() ? CurrentHighlight()->name : ""; }

bool Object::IsHandPointHighlight() const {
    return HasHighlight() &&
           (CurrentHighlightName() == "hand_point_mask" || CurrentHighlightName() == "hand_point_star");
}

const HintRecord::Entry* Object::FindHintEntry() const {
    if (!hint) return nullptr;
    for (const HintRecord::Entry& entry : hint->entries)
        if (Holds(entry.condition)) return &entry;
    return nullptr;
}

bool Object::IsHintBlocked() const {
    if (!hint || (!hint->unlocked.empty() && Holds(hint->unlocked))) return false;
    return hint->byDefault || FindHintEntry();
}

bool Object::IsHintForced() const { return hint && (hint->byDefault || !FindHintEntry()); }

std::string Object::GetHintBlockMessage() const { return FindHintEntry() ? FindHintEntry()->message : ""; }

}
