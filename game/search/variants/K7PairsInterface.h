#pragma once
#include "game/ispy/effects/HighlightEffect.h"
#include "game/search/variants/K7IspyInterface.h"

namespace ispy {
struct TaskData;
}

// Things are found two at a time: a click selects one, and a click on another of the same task takes both.
class K7PairsInterface : public K7IspyInterface {
public:
    using K7IspyInterface::K7IspyInterface;

    void Update(float seconds) override;
    ispy::Object* GetHintTarget() override;

    ispy::Object* GetSelected() const { return selectionHighlight ? selectionHighlight->object : nullptr; }
    ispy::Object* FindPartner(const ispy::Object& object) const;  // null when none is left

    std::vector<ispy::Object*> lessonPair;  // while there is one, nothing else can be clicked

private:
    class PairFoundEffect;

    const ispy::TaskData* FindPairOf(const ispy::Object& object) const;  // null for a thing that is found alone
    bool ClickObject(ispy::Object& object) override;
    bool IsFoundByClick(const ispy::Object& object) const override;
    std::unique_ptr<ispy::FoundData> CreateFoundData(ispy::Object& object) override;

    std::unique_ptr<ispy::HighlightEffect> selectionHighlight;
};
