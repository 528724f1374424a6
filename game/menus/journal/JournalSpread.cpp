#include "game/menus/journal/JournalSpread.h"

#include <algorithm>

#include "game/graphic/effectors/AlphaEffector.h"

void JournalSpread::Add(const JournalItem& item) {
    if (item.level > 0 && (minLevel < 0 || item.level < minLevel)) minLevel = item.level;
    const bool liesBeneathOthers = item.abs == -1 || item.abs == 0;
    items.insert(liesBeneathOthers ? std::ranges::find(items, item.abs + 1, &JournalItem::abs) : items.end(), item);
}

bool JournalSpread::Reaches(float level) const {
    return std::ranges::any_of(
        items, [&](const JournalItem& item) { return item.level > 0 && level <= item.level + cTolerance; });
}

void JournalSpread::Show() {
    const auto show = [](graphic::Graphic& node, int alpha) {
        node.ClearEffectors();
        node.SetAlpha(alpha);
    };
    for (const JournalItem& item : items) show(*item.graphic, item.alpha);
    for (const auto& number : numbers) show(*number, 255);
}

// The old page numbers are gone before the new ones come.
void JournalSpread::FadeIn(float seconds) {
    for (const JournalItem& item : items)
        item.graphic->SetEffector(new graphic::AlphaEffector({0, seconds}, 0, float(item.alpha)));
    for (const auto& number : numbers) {
        number->SetAlpha(0);
        number->SetEffector(new graphic::AlphaEffector({seconds / 2, seconds}, 0, 255));
    }
}

void JournalSpread::FadeOut(float seconds) {
    for (const JournalItem& item : items)
        item.graphic->SetEffector(new graphic::AlphaEffector({0, seconds}, float(item.alpha), 0));
    for (const auto& number : numbers) number->SetEffector(new graphic::AlphaEffector({0, seconds / 2}, 255, 0));
}

void JournalSpread::UpdateSpread(float seconds) {
    for (const JournalItem& item : items) item.graphic->UpdateEffectors(seconds);
    for (const auto& number : numbers) number->UpdateEffectors(seconds);
}

bool JournalSpread::SpreadEffectsDone() const {
    return std::ranges::all_of(items, [](const JournalItem& item) { return item.graphic->EffectorsFinished(); });
}

void JournalSpread::DrawSpread(Lumo::Graphics& graphics, float journalValue) const {
    for (const auto& number : numbers) number->Draw(graphics);
    for (const JournalItem& item : items)
        if (item.IsWritten(journalValue)) item.graphic->Draw(graphics);
}
