#pragma once
#include <optional>

#include "game/search/slots/ISpyObjectShowerAnimations.h"
#include "game/search/slots/ISpyObjectShowerPrerenders.h"
#include "game/search/tasks/TaskData.h"

class XmlFile;

// A panel of slots with a task in each. A task that is done rolls away, and then the next one rolls in. Derived classes
// say what a task looks like.
class ISpyObjectShower {
public:
    explicit ISpyObjectShower(XmlFile& interfaceFile);
    virtual ~ISpyObjectShower() = default;

    int GetSlotCount() const { return int(slots.size()); }
    Rect GetSlotRect(int slot) const { return animations.GetSlotRect(slot); }
    const ispy::TaskData* GetTask(int slot) const { return slots[size_t(slot)].task; }
    std::optional<int> FindSlot(const ispy::TaskData* task) const;  // for null, an empty one
    std::optional<int> FindSlotAt(int x, int y) const;              // one with a task

    void ChangeTask(const ispy::TaskData* before, const ispy::TaskData* now);
    FloatPoint GetFoundTarget(const ispy::TaskData* task) const;
    bool IsIdle() const { return animations.IsIdle(); }

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics);
    void DrawDisabled(Lumo::Graphics& graphics, int slot) const { animations.DrawDisabled(graphics, slot); }

protected:
    void UseSlots(int count);  // no more than have a plate
    virtual void SetContent(int slot, const ispy::TaskData* task) = 0;
    virtual graphic::Graphic& GetContent(int slot) = 0;

private:
    struct Slot {
        const ispy::TaskData* task = nullptr;
        bool awaitsRefill = false;  // its task is not shown yet
    };

    void Roll(int slot, const ispy::TaskData* shown);

    ISpyObjectShowerAnimations animations;
    ISpyObjectShowerPrerenders prerenders;
    std::vector<Slot> slots;
};
