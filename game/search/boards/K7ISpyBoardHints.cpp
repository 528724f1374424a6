#include "framework/app/xml/XmlFile.h"
#include "game/frame/hints/HoverToolTip.h"
#include "game/frame/sphere/MagicWandCounter.h"
#include "game/graphic/Numbers.h"
#include "game/search/boards/K7ISpyBoard.h"
#include "game/search/charge/Charge.h"
#include "game/search/charge/HintButton.h"
#include "game/search/charge/ManaFlask.h"
#include "game/search/hints/K7AreaHint.h"
#include "game/search/hints/K7ISpyMagicWandHint.h"
#include "game/search/hints/K7ShowObjectHint.h"
#include "game/search/hints/K7SphereHint.h"
#include "game/search/tasks/K7TaskShowerBase.h"

constexpr int cSnatchClicks = 6;                    // wrong ones in a row, after which the pointer is taken away
constexpr char cContoursHint[] = "SphereContours";  // the one for all cells at once

void K7ISpyBoard::LoadHints(XmlFile& meta, XmlFile& interfaceFile) {
    play->wrongClicks.limit = cSnatchClicks;
    hintEffects->origin = HintEffects::Origin::Flask;
    hoverTip = std::make_unique<HoverToolTip>(app, interfaceFile);
    for (XmlNode hint = interfaceFile.GetChild("Hint"); hint.IsValid(); hint.Next())
        hintButtons.push_back(std::make_unique<HintButton>(game, *this, hint, *hoverTip));
    LoadNoTargetMessages(meta.GetChild("HintMessages"));
    if (!interfaceFile.HasChild("Kolba")) return;
    flask = std::make_unique<ManaFlask>(game, interfaceFile.GetChild("Kolba"));
    taskPanel->onCellDone = [this](Point cell) { flask->GiveBonus(cell); };
}

void K7ISpyBoard::LoadNoTargetMessages(const XmlNode& element) {
    const auto nextId = [this] { return "HINT_NO_OBJECT_" + std::to_string(noTargetMessages.size()); };
    while (!element.GetBool("replace") && !app.TextTable->Find(nextId()).empty()) noTargetMessages.push_back(nextId());
    for (XmlNode message = element.GetChild("NoObject"); message.IsValid(); message.Next())
        noTargetMessages.push_back(message.GetString("id"));
    if (noTargetMessages.empty()) noTargetMessages.push_back(nextId());
}

// While a close-up fades, what is in view is not settled yet.
bool K7ISpyBoard::TakesHints() const { return TakesInput() && !allFound && !play->level->IsFading(); }

void K7ISpyBoard::UseHint(const std::string& type, float cost) {
    if (!TakesHints()) return;
    taskPanel->LeaveHintMode();
    std::vector<ispy::Object*> targets = taskPanel->GetHintTargets();
    const bool isForAll = type == cContoursHint && targets.size() > 1;
    if (isForAll) std::erase_if(targets, &ispy::Object::RefusesHints);
    if (isForAll || targets.size() < 2) return OnHint(targets.empty() ? nullptr : targets.front(), type, cost);
    taskPanel->BringUp();
    taskPanel->EnterHintMode([=, this](ispy::Object* picked) {
        if (TakesHints()) OnHint(picked, type, cost);
    });
}

void K7ISpyBoard::OnHint(ispy::Object* target, const std::string& type, float cost) {
    const bool refuses = target && target->RefusesHints();
    if (refuses && ExplainRefusal(*target)) return;
    if (!target || refuses || !StartHint(*target, type))
        return play->ShowSmallHint(nullptr, noTargetMessages[size_t(RandomBelow(int(noTargetMessages.size())))]);
    lastHintType = type;
    Charge(game).Pay(cost);
    ++result.hintsUsed;
}

bool K7ISpyBoard::ExplainRefusal(const ispy::Object& target) {
    const std::string message = target.GetHintBlockMessage();
    if (!message.empty()) play->smallHints->Show(app.ExpandLevelPlaceholders(message));
    return !message.empty();
}

bool K7ISpyBoard::StartHint(ispy::Object& target, const std::string& type) {
    const HintEffects& light = *hintEffects;
    MagicWandCounter& sphere = *wandCounter;
    const struct {
        const char *type, *sound;
        std::function<void()> start;
    } hints[] = {
        {"ShowObject", "spell1", [&] { play->InstallHint<K7ShowObjectHint>(target, light); }},
        {"ShowArea", "spell2", [&] { play->InstallHint<K7AreaHint>(target, light); }},
        {"MagicWand", "spell3", [&] { play->InstallHint<K7ISpyMagicWandHint>(target, light, sphere); }},
        {"SphereObject", "spell4",
         [&] { play->InstallHint<K7ShowObjectSphereHint>(target, light, sphere, game.SphereHints.at(type)); }},
        {cContoursHint, "spell5",
         [&] {
             play->InstallHint<K7ShowActiveContoursHint>(target, light, sphere, game.SphereHints.at(type), *taskPanel);
         }},
    };
    const auto hint = std::ranges::find_if(hints, [&](const auto& each) { return type == each.type; });
    if (hint == std::end(hints) || !target.CurrentStateLayer()) return false;
    hint->start();
    app.Sounds->Play(hint->sound);
    return true;
}

void K7ISpyBoard::OnWrongClickPenalty() {
    if (!flask) return;
    if (play->wrongClicks.GetCount() >= cSnatchClicks) cursorFlight.Start();
    if (play->wrongClicks.GetCount() != Charge::cPenaltyClicks) return;
    flask->ApplyPenalty();
    ++result.penaltyCount;
    play->ShowClue("kolba_penalty");
}
