#pragma once
#include <vector>

#include "game/menus/journal/JournalItem.h"

// Two facing pages of the journal.
class JournalSpread {
public:
    void Add(const JournalItem& item);

    bool IsUnlocked(float journalValue) const { return journalValue >= minLevel - cTolerance; }
    bool Reaches(float level) const;  // it holds an entry of that level or a later one

    void Show();  // at once
    void FadeIn(float seconds);
    void FadeOut(float seconds);
    void UpdateSpread(float seconds);
    bool SpreadEffectsDone() const;
    void DrawSpread(Lumo::Graphics& graphics, float journalValue) const;

    std::vector<JournalItem> items;                    // from the bottom up
    std::vector<Lumo::Ref<graphic::Graphic>> numbers;  // left and right, or none
    float minLevel = -1;                               // the lowest above 0

private:
    static constexpr float cTolerance = 0.001f;
};
