#include "game/search/slots/ISpyObjectShower.h"

#include <algorithm>

#include "framework/app/xml/XmlFile.h"
#include "game/graphic/nodes/Graphic.h"

ISpyObjectShower::ISpyObjectShower(XmlFile& interfaceFile)
    : animations(interfaceFile.GetChild("NamesAnimation")),
      prerenders(interfaceFile.GetChild("NamesAnimation"), animations.GetSlotCount()) {}

void ISpyObjectShower::UseSlots(int count) { slots.resize(size_t(std::min(count, animations.GetSlotCount()))); }

std::optional<int> ISpyObjectShower::FindSlot(const ispy::TaskData* task) const {
    const auto slot = std::ranges::find(slots, task, &Slot::task);
    return slot == slots.end() ? std::nullopt : std::optional(int(slot - slots.begin()));
}

std::optional<int> ISpyObjectShower::FindSlotAt(int x, int y) const {
    for (int slot = 0; slot < GetSlotCount(); ++slot)
        if (GetTask(slot) && GetSlotRect(slot).Contains(x, y)) return slot;
    return {};
}

FloatPoint ISpyObjectShower::GetFoundTarget(const ispy::TaskData* task) const {
    if (!task || !FindSlot(task)) return {};
    const Rect rect = GetSlotRect(*FindSlot(task));
    return {float(rect.x + rect.width / 2), float(rect.y + rect.height / 2)};
}

void ISpyObjectShower::ChangeTask(const ispy::TaskData* before, const ispy::TaskData* now) {
    const std::optional<int> slot = FindSlot(before);
    if (!slot || (!before && !now)) return;
    const bool isDone = before && before != now;
    Roll(*slot, isDone ? nullptr : now);
    slots[size_t(*slot)] = {now, isDone && now};
}

void ISpyObjectShower::Roll(int slot, const ispy::TaskData* shown) {
    prerenders.Render(GetContent(slot), slot, ISpyObjectShowerPrerenders::Old);
    SetContent(slot, shown);
    prerenders.Render(GetContent(slot), slot, ISpyObjectShowerPrerenders::New);
    animations.PlayFound(slot);
}

void ISpyObjectShower::Update(float seconds) {
    animations.Update(seconds);
    for (int slot = 0; slot < GetSlotCount(); ++slot)
        if (!animations.IsChanging(slot) && std::exchange(slots[size_t(slot)].awaitsRefill, false))
            Roll(slot, GetTask(slot));
}

void ISpyObjectShower::Draw(Lumo::Graphics& graphics) {
    animations.Draw(graphics);
    for (int slot = 0; slot < GetSlotCount(); ++slot) {
        const Rect rect = GetSlotRect(slot);
        if (!animations.IsChanging(slot)) GetContent(slot).Draw(graphics);
        else prerenders.DrawSlot(graphics, slot, animations.GetFrameIndex(slot), rect.x, rect.y);
    }
    animations.DrawParticles(graphics);
}
