#pragma once
#include "audio/AbstractSoundSystem.h"
#include "game/search/slots/ISpyObjectShower.h"
#include "game/search/tasks/ISpyTaskShower.h"

// The list of things to find, for a board that shows it in a panel of slots.
class SlotTaskShower : public ispy::ISpyTaskShower {
public:
    SlotTaskShower(ispy::Level& level, const LevelNames& names, ISpyObjectShower& panel, AbstractSoundSystem& sounds)
        : ISpyTaskShower(level, names), panel(panel), sounds(sounds) {
        sounds.LoadSound("sounds/object_land.ogg", "object_land");
        LoadTasks();
    }

    void FillSlots() { FillCells(panel.GetSlotCount()); }
    FloatPoint GetFoundTarget(const std::string& task, const ispy::Object& object) override {
        return panel.GetFoundTarget(FindTask(task, &object));
    }
    bool IsIdle() const override { return panel.IsIdle(); }

private:
    bool IsShownInCell(const ispy::TaskData& task) const override { return panel.FindSlot(&task).has_value(); }
    void OnTaskState(bool, ispy::TaskData&) override { sounds.Play("object_land"); }
    void ChangeTask(ispy::TaskData* before, ispy::TaskData* now) override { panel.ChangeTask(before, now); }

    ISpyObjectShower& panel;
    AbstractSoundSystem& sounds;
};
