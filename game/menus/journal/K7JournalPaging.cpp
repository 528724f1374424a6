#include <algorithm>

#include "game/graphic/effectors/AlphaEffector.h"
#include "game/ispy/layers/Layer.h"
#include "game/menus/journal/K7Journal.h"
#include "game/shell/BaseApp.h"

// Which pages lie open.

// At the newest entry if the player has not seen it yet, else where he left off.
void K7Journal::OpenAtBookmark() {
    constexpr float everything = 1'000'000;
    PlayerProfile& player = app.Profiles->GetCurrent();
    journalValue = app.DeveloperMode ? everything : player.journalValue.load();
    switchTarget.reset();
    pageFlip.Stop();
    const float news = player.journalShownValue.exchange(-1);
    if (!spreads.empty()) {
        current =
            std::clamp(news > 0 ? SpreadIndexForLevel(news) : player.journalPage.load(), 0, int(spreads.size()) - 1);
        while (current > 0 && !spreads[current].IsUnlocked(news > 0 ? news : journalValue)) --current;
        player.journalPage = current;
        spreads[current].Show();
    }
    UpdatePagingButtons();
}

int K7Journal::SpreadIndexForLevel(float wanted) const {
    const auto spread = std::ranges::find_if(spreads, [&](const JournalSpread& each) { return each.Reaches(wanted); });
    return spread == spreads.end() ? 0 : int(spread - spreads.begin());
}

// The spread that is `steps` away, or the last one on the way there that has been written.
int K7Journal::Leaf(int steps) const {
    if (steps < 0) return std::max(current + steps, 0);
    int reached = current;
    while (reached < current + steps && reached + 1 < int(spreads.size()) &&
           spreads[reached + 1].IsUnlocked(journalValue))
        ++reached;
    return reached;
}

void K7Journal::ButtonReleased(int buttonId) {
    constexpr int fastSteps = 4;
    switch (buttonId) {
    case CloseId: closeWanted = CanBeClosed(); return;
    case PreviousId: return StartSpreadSwitch(-1);
    case NextId: return StartSpreadSwitch(1);
    case FastBackId: return StartSpreadSwitch(-fastSteps);
    case FastForwardId: return StartSpreadSwitch(fastSteps);
    }
}

void K7Journal::StartSpreadSwitch(int steps) {
    if (Leaf(steps) == current) return;
    switchTarget = Leaf(steps);
    spreads[current].FadeOut(switchTime);
    spreads[*switchTarget].FadeIn(switchTime);
    for (ispy::Layer* layer : fadeLayers) {
        layer->graphic->AddEffector(new graphic::AlphaEffector({0, switchTime / 2}, 255, 0));
        layer->graphic->AddEffector(new graphic::AlphaEffector({switchTime / 2, switchTime}, 0, 255));
    }
    UpdatePagingButtons();
    pageFlip.Start(steps > 0, std::abs(steps) > 1);
}

void K7Journal::UpdateSpreads(float seconds) {
    if (spreads.empty()) return;
    spreads[current].UpdateSpread(seconds);
    if (!switchTarget) return;
    spreads[*switchTarget].UpdateSpread(seconds);
    if (!spreads[current].SpreadEffectsDone() || !spreads[*switchTarget].SpreadEffectsDone()) return;
    app.Profiles->GetCurrent().journalPage = current = *std::exchange(switchTarget, std::nullopt);
    UpdatePagingButtons();
    RefreshHover();
}

void K7Journal::DrawSpreads(Lumo::Graphics& graphics) const {
    if (!spreads.empty()) spreads[current].DrawSpread(graphics, journalValue);
    if (switchTarget) spreads[*switchTarget].DrawSpread(graphics, journalValue);
}

void K7Journal::UpdatePagingButtons() {
    buttons.MouseLeave();  // a button disabled under the mouse would keep its lit picture and the hand
    for (ButtonId button : {PreviousId, FastBackId}) Disable(button, switchTarget || Leaf(-1) == current);
    for (ButtonId button : {NextId, FastForwardId}) Disable(button, switchTarget || Leaf(1) == current);
}
