#include "game/search/variants/K7PairsInterface.h"

#include <algorithm>

#include "game/ispy/effects/HighlightTemplates.h"
#include "game/ispy/objects/Object.h"
#include "game/search/tasks/ISpyTaskShower.h"
#include "game/shell/BaseApp.h"

// It shines for as long as it lives.
static std::unique_ptr<ispy::HighlightEffect> StartPairHighlight(ispy::Object& object) {
    auto highlight = std::make_unique<ispy::HighlightEffect>(&object);
    highlight->ApplyTemplate(ispy::HighlightTemplates::Instance().Find("pairs_select"));
    highlight->Start();
    return highlight;
}

// Each of the two keeps the shine of the selection on its flight.
class K7PairsInterface::PairFoundEffect : public K7FoundEffect {
public:
    using K7FoundEffect::K7FoundEffect;

    void Update(float seconds) override {
        K7FoundEffect::Update(seconds);
        highlight->FollowLayer();
    }

private:
    std::unique_ptr<ispy::HighlightEffect> highlight = StartPairHighlight(object);
};

// A script may take away what is selected.
void K7PairsInterface::Update(float seconds) {
    K7IspyInterface::Update(seconds);
    const ispy::Object* selected = GetSelected();
    if (selected && (selected->found || !selected->IsClickable())) selectionHighlight.reset();
}

ispy::Object* K7PairsInterface::FindPartner(const ispy::Object& object) const {
    const ispy::TaskData* task = taskShower ? taskShower->FindTask(object.taskName, &object) : nullptr;
    if (!task) return nullptr;
    const auto isPartner = [&](const ispy::Object* other) { return other != &object && !other->found; };
    const auto partner = std::ranges::find_if(task->objects, isPartner);
    return partner == task->objects.end() ? nullptr : *partner;
}

const ispy::TaskData* K7PairsInterface::FindPairOf(const ispy::Object& object) const {
    const bool isPaired = object.isTaskObject && !object.found && FindPartner(object);
    return isPaired ? taskShower->FindTask(object.taskName, &object) : nullptr;
}

ispy::Object* K7PairsInterface::GetHintTarget() {
    return GetSelected() ? FindPartner(*GetSelected()) : K7IspyInterface::GetHintTarget();
}

bool K7PairsInterface::ClickObject(ispy::Object& object) {
    if (!lessonPair.empty() && std::ranges::count(lessonPair, &object) == 0) return false;
    // A thing left without a partner is found alone, or the level could not be won.
    const ispy::TaskData* pair = FindPairOf(object);
    if (!pair || !pair->active) return K7IspyInterface::ClickObject(object);
    ispy::Object* selected = GetSelected();
    selectionHighlight.reset();
    if (selected == &object) return true;
    TellHintOfFind(&object);
    if (selected && selected->taskName == object.taskName) {
        FindTarget(selected);
        TakeTarget(object);  // one sound serves both
        return true;
    }
    selectionHighlight = StartPairHighlight(object);
    if (!isUnseen) app.Sounds->Play("object_click");
    return true;
}

// The click may have ended a chore that comes before the pair.
bool K7PairsInterface::IsFoundByClick(const ispy::Object& object) const {
    return !FindPairOf(object) && K7IspyInterface::IsFoundByClick(object);
}

std::unique_ptr<ispy::FoundData> K7PairsInterface::CreateFoundData(ispy::Object& object) {
    return std::make_unique<PairFoundEffect>(object, foundLook, PlanFlight(object), leftovers);
}
