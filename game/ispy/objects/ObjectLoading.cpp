#include <algorithm>

#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/ispy/Condition.h"
#include "game/ispy/Level.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/effects/EffectFactory.h"
#include "game/ispy/effects/HighlightEffect.h"

namespace ispy {

namespace {

using KeyedLists = std::vector<KeyedActions>;

void AppendKeyed(const XmlNode& node, const std::string& key, Object& owner, KeyedLists& lists) {
    lists.push_back({key, {}, node.GetBool("auto_remove"), node.GetBool("once")});
    ReadActions(node, owner, lists.back().actions);
}

void ReadKeyedChildren(const XmlNode& node, const char* child, const char* key, Object& owner, KeyedLists& lists) {
    for (XmlNode each = node.GetChild(child); each.IsValid(); each.Next())
        AppendKeyed(each, each.GetString(key), owner, lists);
}

void ReadItemLists(const XmlNode& node, Object& owner, KeyedLists& lists) {
    if (node.HasAttribute("object")) AppendKeyed(node, node.GetString("object"), owner, lists);
    ReadKeyedChildren(node, "Object", "name", owner, lists);
}

std::vector<MessageEntry> ReadMessages(XmlNode entry) {
    std::vector<MessageEntry> messages;
    for (; entry.IsValid(); entry.Next())
        messages.push_back({ReadCondition(entry, "condition"), entry.GetString("object"), entry.GetString("message")});
    return messages;
}

Point ReadLevelPoint(const XmlNode& node, const char* attribute, FloatPoint offset) {
    const Point point = ParseIntPair(node.GetString(attribute));
    return {int(float(LimitPlace(point.x)) + offset.x), int(float(LimitPlace(point.y)) + offset.y)};
}

Rect ReadLevelRect(const XmlNode& node, const char* attribute, FloatPoint offset) {
    const Rect rect = ReadSceneRect(node, attribute);
    return {float(rect.x) + offset.x, float(rect.y) + offset.y, rect.width, rect.height};
}

}

void Object::Load(const XmlNode& node) {
    name = node.GetString("name");
    active = ReadBool(node, "active", true);
    noHintScale = node.GetBool("no_hint_scale");
    noRemove = node.GetBool("noremove");
    specialFind = node.GetBool("special_find");
    multitask = node.GetBool("multitask");
    messageType = node.GetInt("type");
    applyByRect = node.HasChild("ApplyByRect");
    hideCursorOnUse = node.HasChild("HideCursorOnUse");
    usesInventory = !node.HasChild("NoUseInventory");
    level->flags.SetFlags(ReadFlags(node, "initial_flags"));
    isTaskObject = node.HasChild("Tarvik");
    taskName = node.GetChild("Tarvik").GetString("task_name");
    if (isTaskObject && taskName.empty()) taskName = name;

    LoadStates(node);
    if (node.HasChild("Hint")) LoadHint(node.GetChild("Hint"));
    if (node.HasChild("Inventory")) LoadInventoryPart(node.GetChild("Inventory"));
    LoadScripts(node);
    if (node.HasChild("Drag")) LoadDrag(node.GetChild("Drag"));
    CreateNamedEffect(this, node.GetChild("Effects").GetChild("Hover"), level->offset, hoverEffects);
    CreateIdleEffects(*this, node.GetChild("Effects").GetChild("Idle"), level->offset, idleEffects);
    hoverMessages = ReadMessages(node.GetChild("Messages").GetChild("Hover"));
    clickMessages = ReadMessages(node.GetChild("Messages").GetChild("Click"));
    LoadPlacement(node);
    LoadHighlights(node);
    LoadTaskView(node);
}

void Object::LoadStates(const XmlNode& node) {
    if (node.HasAttribute("shadow")) shadow = level->RequireLayer(node, "shadow");
    if (shadow) shadow->caster = this;
    for (XmlNode state = node.GetChild("Layer"); state.IsValid(); state.Next()) {
        Layer* layer = level->RequireLayer(state, "name");
        isMissing |= !layer && state.GetBool("active");
        if (!layer) continue;
        AddState(*layer);
        if (state.GetBool("active")) {
            stateIndex = int(states.size()) - 1;
        } else {
            layer->visible = false;
            layer->UpdateHidden();
        }
    }
    if (!node.HasChild("Layer")) {
        // An object that only holds scripts needs no picture; one that is to be clicked does.
        const bool isClicked = !specialFind && (isTaskObject || node.HasChild("Click") || node.HasChild("Drag"));
        if (Layer* layer = isClicked ? level->RequireLayer(node, "name") : level->FindLayer(name)) AddState(*layer);
        else isMissing = isClicked;
    }
    isMissing |= CurrentStateLayer() ? CurrentStateLayer()->isMissing : node.HasChild("Layer");
    if (!ReadBool(node, "visible", true)) SetStateLayerVisible(false);
}

void Object::LoadHint(const XmlNode& node) {
    hint = {{}, ReadCondition(node, "unlocked"), ReadCondition(node, "enablementCondition"), node.GetBool("default")};
    const auto add = [this](const XmlNode& entry) {
        hint->entries.push_back({entry.GetString("msg"), ReadCondition(entry, "flags")});
    };
    if (node.HasAttribute("flags")) add(node);
    for (XmlNode message = node.GetChild("Message"); message.IsValid(); message.Next()) add(message);
}

void Object::LoadInventoryPart(const XmlNode& node) {
    InventoryRecord& item = inventory.emplace();
    item.present = isMissing || node.GetBool("present");
    item.show = node.GetBool("show");
    item.noRemove = node.GetBool("no_remove");
    item.singleSlot = node.GetBool("single_slot");
    for (XmlNode part = node.GetChild("Part"); part.IsValid(); part.Next()) {
        item.parts.push_back({LoadAppImageDefault(part.GetString("image")), ReadXmlIntPair(part, "x", "y"),
                              part.GetString("object"), item.show || part.GetBool("present")});
    }
    item.allPartsPresent =
        item.show || (!item.parts.empty() && std::ranges::all_of(item.parts, &InventoryRecord::Piece::present));
    for (XmlNode task = node.GetChild("Task"); task.IsValid(); task.Next())
        item.tasks.push_back(task.GetString("name"));
    item.tooltip = node.GetString("tooltip");
    if (item.tooltip.empty()) item.tooltip = taskName + "_tip";
    if (taskName.empty()) taskName = node.HasAttribute("group") ? node.GetString("group") : name;

    item.image = LoadAppImageDefault(node.GetString("image"));
    item.lockedImage = LoadAppImageDefault(node.GetString("locked_pic"));
    item.cursorImage = LoadAppImageDefault(node.GetString("cursor_pic"));
    if (!item.parts.empty()) return;
    if (!item.image && CurrentStateLayer()) item.image = CurrentStateLayer()->GetImage();
    if (!item.cursorImage) item.cursorImage = item.image;
}

void Object::LoadScripts(const XmlNode& node) {
    ReadActions(node.GetChild("Click"), *this, clickActions);
    ReadActions(node.GetChild("Use"), *this, useActions);
    ReadItemLists(node.GetChild("Apply"), *this, applyLists);
    ReadItemLists(node.GetChild("Hover"), *this, hoverLists);
    ReadKeyedChildren(node.GetChild("Functions"), "Function", "name", *this, functions);

    const XmlNode timers = node.GetChild("OnTimer");
    if (timers.HasAttribute("timer_id")) AppendKeyed(timers, timers.GetString("timer_id"), *this, timerLists);
    else ReadKeyedChildren(timers, "Timer", "timer_id", *this, timerLists);

    const XmlNode triggers = node.GetChild("FlagChanged");
    if (triggers.HasAttribute("state")) AppendKeyed(triggers, ReadCondition(triggers, "state"), *this, flagTriggers);
    for (XmlNode trigger = triggers.GetChild("Flags"); trigger.IsValid(); trigger.Next())
        AppendKeyed(trigger, ReadCondition(trigger, "state"), *this, flagTriggers);
}

void Object::LoadDrag(const XmlNode& node) {
    DragRecord& record = drag.emplace();
    record.condition = ReadCondition(node, "condition");
    record.dragArea = ReadLevelRect(node, "drag_area", level->offset);
    record.highlightLayer = node.GetString("highlight");
    if (!record.highlightLayer.empty()) level->RequireLayer(node, "highlight");
    record.pickupSound = node.GetString("sound_pickup");
    record.dropSound = node.GetString("sound_drop");
    record.dropObject = node.GetString("drop_object");
    record.dropArea = ReadLevelRect(node, "drop_area", level->offset);
    if (node.HasAttribute("target")) record.target = ReadLevelPoint(node, "target", level->offset);
    record.byRect = node.GetBool("by_rect");
    const std::string effect = node.GetString("effect");
    if (effect == "switch") record.effect = DragRecord::Landing::Switch;
    if (effect == "special") record.effect = DragRecord::Landing::Special;
    record.destination = ReadLevelPoint(node, "destination", level->offset);
    record.specifyX = node.GetBool("specify_x");
    record.specifyY = node.GetBool("specify_y");
    record.stayWhereDragged = node.GetBool("stay_where_dragged");
    record.zOrder = node.GetString("z_order");
    record.multi = node.GetBool("multi");
    ReadActions(node, *this, record.dropActions);
}

void Object::LoadPlacement(const XmlNode& node) {
    if (!CurrentStateLayer()) return;
    graphic::Graphic& picture = *CurrentStateLayer()->graphic;
    if (node.HasAttribute("rotation")) picture.SetAngle(ReadAngle(node, "rotation"));
    if (node.HasAttribute("dx") || node.HasAttribute("dy")) {
        const FloatPoint corner = AddPoints(picture.GetTopLeft(), ReadScenePoint(node, "dx", "dy"));
        picture.SetTopLeft(corner.x, corner.y);
    }
    if (node.HasAttribute("scale")) picture.SetScale(ReadScale(node));
    if (node.HasAttribute("alpha")) picture.SetAlpha(std::clamp(node.GetInt("alpha"), 0, 255));
}

void Object::LoadHighlights(const XmlNode& node) {
    const auto add = [this](const XmlNode& element) {
        highlights.push_back(
            {element.GetString("type"), element.IsValid() ? std::make_unique<HighlightEffect>(this) : nullptr});
        if (element.IsValid()) highlights.back().effect->LoadHighlight(element);
    };
    if (node.HasChild("Highlight")) return add(node.GetChild("Highlight"));
    for (XmlNode state = node.GetChild("Layer"); state.IsValid(); state.Next()) add(state.GetChild("Highlight"));
}

void Object::LoadTaskView(const XmlNode& node) {
    if (node.HasAttribute("contour")) {
        contour = LoadAppImageDefault(node.GetString("contour"));
        if (!contour && CurrentStateLayer()) contour = CurrentStateLayer()->graphic->GetImage();
    }
    const std::string view = node.GetString("taskViewType");
    if (view == "contour" || (view != "text" && contour)) taskView = TaskView::Contour;
}

}
