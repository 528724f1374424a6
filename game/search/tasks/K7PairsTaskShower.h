#pragma once
#include "game/ispy/objects/Object.h"
#include "game/search/tasks/K7TaskShower.h"
#include "game/search/variants/K7PairsInterface.h"

// Lists four pairs at a time, without a count. A hint for a pair that is half selected shows its other half.
class K7PairsTaskShower : public K7TaskShower {
public:
    K7PairsTaskShower(K7PairsInterface& pairs, const XmlNode& element)
        : K7TaskShower(pairs, element, "Names4"), pairs(pairs) {}

    std::string TaskText(const ispy::TaskData& task) const override { return task.GetName(); }

    ispy::Object* PickHintTarget(int cell) const override {
        const ispy::Object* selected = pairs.GetSelected();
        const ispy::TaskData* task = TaskInCell(cell);
        if (!selected || !task || task->name != selected->taskName) return K7TaskShower::PickHintTarget(cell);
        std::vector<ispy::Object*> others = task->objects;
        std::erase_if(others, [&](const ispy::Object* each) { return each == selected || task->HasTaken(*each); });
        return PickForHint(others, play.level);
    }

private:
    bool AnnouncesParts() const override { return false; }

    const K7PairsInterface& pairs;
};
