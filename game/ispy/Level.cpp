#include "game/ispy/Level.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "framework/app/basics/Helpers.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "game/ispy/SceneHost.h"
#include "game/ispy/closeups/SubLocationBase.h"
#include "game/ispy/effects/ISpyLayerTextEffect.h"

namespace ispy {

Level::Level() = default;

Level::~Level() {
    finishActions.clear();
    levelObject.ReleaseParts();
    for (const auto& object : ownObjects) object->ReleaseParts();
    for (const auto& subLocation : subLocations) subLocation->Release();
}

void Level::StartObjects() {
    for (Object* object : objects) {
        object->ResolveLinks();
        object->StartEffects();
    }
}

void Level::Start() {
    levelObject.OnClick();
    for (const auto& subLocation : subLocations) subLocation->Prepare(host);
}

// Time and drawing.

void Level::Update(float seconds) {
    DropIdleLayers();
    UpdateLayers(drawOrder, seconds);
    for (Object* object : objects) object->Update(seconds);
    ReactToFlags();
    RunTimers(seconds);
}

void Level::DropIdleLayers() {
    std::erase_if(leaving, [this](Layer* layer) {
        if (!layer->IsIdle()) return false;
        DropLayer(*layer);
        return true;
    });
}

// On a copy: a layer that a screen has added may change the order.
void Level::UpdateLayers(const std::vector<Layer*>& some, float seconds) {
    for (Layer* layer : std::vector(some)) layer->visible ? layer->Update(seconds) : layer->UpdateHidden();
}

// What lies in a close-up reacts when that is in play.
void Level::ReactToFlags() {
    if (isReacting || !std::exchange(flags.changed, false)) return;
    isReacting = true;
    for (Object* object : objects)
        if (object->level == this) object->OnFlagsChanged();
    isReacting = false;
    ChangeFlags([spent = std::exchange(flags.pendingClear, "")](Flags& each) {
        const bool wasChanged = each.changed;
        each.ClearFlags(spent);
        each.changed = wasChanged;
    });
}

void Level::CatchUp() {
    constexpr int mostRounds = 100;  // scripts can set each other off for ever
    for (int round = 0; flags.changed && round < mostRounds; ++round) ReactToFlags();
}

void Level::ChangeFlags(const std::function<void(Flags&)>& change) {
    change(flags);
    if (host && host->level && host->level != this) change(host->level->flags);
}

void Level::RunTimers(float seconds) {
    const std::vector<std::string> fired = timers.Advance(seconds);
    if (fired.empty()) return;
    for (Object* object : objects)
        for (const std::string& name : fired) object->OnTimer(name);
}

void Level::Draw(Lumo::Graphics& graphics) {
    for (Layer* layer : drawOrder)
        if (layer->visible) layer->Draw(graphics);
}

void Level::WriteJournal() const {
    for (const auto& action : finishActions) action->WriteJournal();
}

void Level::RunFinishActions(bool disarm) {
    if (finishDisarmed) return;
    finishDisarmed = disarm;
    RunActions(finishActions, levelObject);
}

// A hidden layer stands still, so waiting for it would never end.
bool Level::AllEffectsDone() const {
    return !waitForEffects || std::ranges::all_of(GetShownLayers(), [](const Layer* layer) {
        return !layer->visible || layer->graphic->EffectorsFinished();
    });
}

// By name.

Object* Level::FindObject(const std::string& name) const {
    const auto found = std::ranges::find(objects, name, &Object::name);
    return found == objects.end() ? nullptr : *found;
}

Layer* Level::FindLayer(const std::string& name) const {
    const auto found = std::ranges::find(drawOrder, name, &Layer::name);
    return found == drawOrder.end() ? nullptr : *found;
}

Object* Level::RequireObject(const XmlNode& node, const std::string& attribute) const {
    return FindObjectFor(node.GetPlace(), node.GetString(attribute));
}

Layer* Level::RequireLayer(const XmlNode& node, const std::string& attribute) const {
    return FindLayerFor(node.GetPlace(), node.GetString(attribute));
}

Object* Level::FindObjectFor(const std::string& place, const std::string& name) const {
    Object* object = FindObject(name);
    if (!object) TellProblem(place, "there is no object \"" + name + "\"");
    return object;
}

Layer* Level::FindLayerFor(const std::string& place, const std::string& name) const {
    Layer* layer = FindLayer(name);
    if (!layer && !removedNames.contains(name)) TellProblem(place, "there is no layer \"" + name + "\"");
    return layer;
}

SubLocationBase* Level::FindSubLocation(const std::string& name) const {
    const auto found = std::ranges::find(subLocations, name, &SubLocationBase::GetId);
    return found == subLocations.end() ? nullptr : found->get();
}

ISpyLayerTextEffect* Level::FindLayerTextEffect(const std::string& layerName) const {
    for (const auto& text : layerTexts)
        if (text->GetLayer() && text->GetLayer()->name == layerName) return text.get();
    return nullptr;
}

// By place.

static Layer* FindTopmostHit(const std::vector<Layer*>& layers, int x, int y) {
    for (Layer* layer : layers | std::views::reverse)
        if (layer->HitTest(x, y)) return layer;
    return nullptr;
}

Layer* Level::LayerAt(int x, int y) const {
    Layer* hit = FindTopmostHit(hitFirst, x, y);
    if (!hit && (hitFirst.empty() || !hitsOnlyThose)) hit = FindTopmostHit(drawOrder, x, y);
    return hit && hit->IsClickable() ? hit : nullptr;
}

Layer* Level::LayerInRect(const Rect& rect) const {
    for (Layer* layer : drawOrder | std::views::reverse) {
        const bool accepts = layer->owner && layer->owner->IsClickable() && layer->owner->AcceptsItems();
        if (accepts && layer->IsClickable() && layer->IntersectsRect(rect)) return layer;
    }
    return nullptr;
}

Object* Level::ObjectOfLayer(const Layer* layer) {
    return layer && layer->owner && layer->owner->active ? layer->owner : nullptr;
}

Object* Level::ObjectUnderItem(const Object* item, int x, int y) const {
    if (!item || !item->inventory || !item->inventory->cursorImage) return nullptr;
    const int width = item->inventory->cursorImage->GetWidth(), height = item->inventory->cursorImage->GetHeight();
    return ObjectOfLayer(LayerInRect({x - width / 2, y - height / 2, width, height}));
}

Rect Level::RectToScreen(const Rect& rect) const {
    const FloatPoint corner = LevelToScreen({float(rect.x), float(rect.y)});
    return {corner.x, corner.y, rect.width, rect.height};
}

// The order of layers.

void Level::PlaceLayer(Layer& layer, const std::string& name, Place place) {
    auto next = place == OnTop ? drawOrder.end() : std::ranges::find(drawOrder, name, &Layer::name);
    if (next != drawOrder.end() && place == After) ++next;
    drawOrder.insert(next, &layer);
}

void Level::ReorderLayer(Layer& layer, const std::string& name, Place place) {
    if (std::erase(drawOrder, &layer) > 0) PlaceLayer(layer, name, place);
}

Layer* Level::TakeLayer(Layer& layer) {
    std::erase(drawOrder, &layer);
    std::erase(hitFirst, &layer);
    return &layer;
}

// The layer is hidden as well: hints must not lead to it, and a group hides its members with it.
void Level::DropLayer(Layer& layer) {
    TakeLayer(layer);
    layer.visible = false;
    layer.UpdateHidden();
}

void Level::RemoveLayer(const std::string& name, bool whenIdle) {
    Layer* layer = FindLayer(name);
    std::erase(leaving, layer);
    removedNames.insert(name);
    if (!layer) return;
    if (!whenIdle || !layer->visible) return DropLayer(*layer);
    layer->StopEffectors(true);
    leaving.push_back(layer);
}

Object* Level::AddObject(std::unique_ptr<Object> object) {
    objects.push_back(object.get());
    return ownObjects.emplace_back(std::move(object)).get();
}

bool Level::OpenSubLocation(const std::string& name, bool open) {
    SubLocationBase* subLocation = FindSubLocation(name);
    if (!subLocation || !host) return false;
    subLocation->Show(*host, open);
    host->OpenSubLocation(*subLocation, open);
    return true;
}

// For developers.

void Level::DrawDebug(Point mouse, Lumo::Graphics& graphics, Point textPlace, Point flagsPlace,
                      const Color& boxColor) const {
    constexpr int lineHeight = 20, margin = 20, flagsWidth = 300;
    const Color textColor(255 - boxColor.red, 255 - boxColor.green, 255 - boxColor.blue);
    const auto write = [&](const std::string& line) {
        graphics.SetColor(boxColor);
        graphics.DrawString(line, textPlace.x + 1, textPlace.y + 1);
        graphics.SetColor(textColor);
        graphics.DrawString(line, textPlace.x, textPlace.y);
        textPlace.y += lineHeight;
    };
    const Layer* layer = LayerAt(mouse.x, mouse.y);
    const Object* object = ObjectOfLayer(layer);
    write(StrFormat("%s (%s)", layer ? layer->name.c_str() : "--", object ? object->name.c_str() : "--"));
    write(StrFormat("x: %d y: %d;", mouse.x, mouse.y));
    if (offset != FloatPoint())
        write(StrFormat("world x: %d y: %d;", mouse.x + int(offset.x), mouse.y + int(offset.y)));

    int width = 0;
    const int height = graphics.GetWordWrappedHeight(flagsWidth, flags.GetText(), -1, &width);
    graphics.SetColor({boxColor.red, boxColor.green, boxColor.blue, 150});
    graphics.FillRect(flagsPlace.x, flagsPlace.y, width + 2 * margin, height + 2 * margin);
    graphics.SetColor(textColor);
    graphics.WriteWordWrapped({flagsPlace.x + margin, flagsPlace.y + margin, flagsWidth, height}, flags.GetText());
    if (layer) layer->DrawMask(graphics);
}

void Level::DrawDebugMasks(Lumo::Graphics& graphics) const {
    for (const Layer* layer : drawOrder)
        if (layer->visible) layer->DrawMask(graphics);
}

}
