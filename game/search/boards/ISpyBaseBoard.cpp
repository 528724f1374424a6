#include "game/search/boards/ISpyBaseBoard.h"

#include "framework/app/xml/XmlFile.h"
#include "game/boards/StepSeconds.h"
#include "game/boards/panels/InterfaceTimer.h"
#include "game/boards/panels/MinigamesButtons.h"
#include "game/search/hints/MagicWandHint.h"
#include "game/search/tasks/CheckSearch.h"
#include "game/shell/BaseApp.h"
#include "platform/sound/SystemSound.h"

ISpyBaseBoard::ISpyBaseBoard(BaseApp& app, const std::string& storyFile, const std::string& tutorialFile)
    : BaseBoard(app, storyFile, tutorialFile.empty() ? storyFile : tutorialFile) {}

ISpyBaseBoard::~ISpyBaseBoard() = default;

void ISpyBaseBoard::LoadLevel(const std::string& kind, const std::string& levelPath, const std::string& interfacePath) {
    level = CreateLevel(kind);
    play = CreateInterface(kind);
    XmlFile meta;
    isLoaded = level->Load(levelPath, meta);
    if (!isLoaded) LeaveBrokenLevel();
    XmlFile interfaceFile(interfacePath);
    play->Load(interfaceFile);
    play->LoadFindEffect(meta);
    LoadBoardXml(kind, meta, interfaceFile);
    if (isLoaded) ispy::CheckSearch(meta, *level, *play->taskShower);
    if (play->autoHighlights) play->autoHighlights->CollectHandPointObjects(*level, play->taskShower);
}

std::unique_ptr<ispy::Level> ISpyBaseBoard::CreateLevel(const std::string&) { return std::make_unique<ispy::Level>(); }

std::unique_ptr<ispy::Interface> ISpyBaseBoard::CreateInterface(const std::string&) {
    return std::make_unique<ispy::Interface>(app, *this, *level);
}

void ISpyBaseBoard::LoadBoardXml(const std::string&, XmlFile&, XmlFile& interfaceFile) {
    LoadButtons(interfaceFile);
    unseenTasks = std::make_unique<ispy::ISpyTaskShower>(*level, app.LevelNameTable);
    unseenTasks->LoadTasks();
    unseenTasks->ActivateAll();
    play->taskShower = unseenTasks.get();
}

void ISpyBaseBoard::LoadButtons(XmlFile& interfaceFile) {
    plainButtons = MinigamesButtons::Load(app, *this, interfaceFile.GetChild("Buttons"));
    minigameButtons = plainButtons.get();
}

// Play.

void ISpyBaseBoard::StartPlay() { level->Start(); }

void ISpyBaseBoard::Update() {
    BaseBoard::Update();
    if (!isLoaded || !CanUseHint() || IsLevelFinished()) return;
    if (allFound) {
        if (!AwaitsReactions()) CheckLevelDone();
        return;
    }
    if (play->taskShower && IsPlayStarted()) {
        play->taskShower->FreeHidden();
        play->taskShower->RefillIfEmpty();
    }
    allFound = play->taskShower && play->taskShower->AllTasksDone() && IsWinAllowed();
    if (!allFound) return;
    level->RunFinishActions(true);
    if (interfaceTimer) interfaceTimer->Pause();
}

// Scripts run once a frame, which may be several steps long, and can set each other off for ever.
bool ISpyBaseBoard::AwaitsReactions() {
    constexpr int longestWait = 100;
    return play->level->flags.changed && (IsZooming() || ++stepsReacting <= longestWait);
}

void ISpyBaseBoard::UpdatePartial(float steps) {
    const float seconds = steps * cStepSeconds;
    if (!IsPaused()) play->UpdateNotices(seconds);
    if (IsZooming() || allFound || IsLevelFinished()) play->DropHint();
    if (IsZooming()) return play->hoverHighlight.DropSparks();
    if (CanUseHint()) play->Update(seconds);
    play->UpdateAlways(seconds);
}

// On a copy of the list that shows and plays nothing.
void ISpyBaseBoard::CatchUp() {
    if (!isLoaded || !IsPlayStarted() || !play->taskShower) return;
    unseenTasks = std::make_unique<ispy::ISpyTaskShower>(*play->taskShower);
    play->taskShower = unseenTasks.get();
    play->CatchUp();
    if (allFound || !IsLastMoveMade()) return;
    level->RunFinishActions(true);
    level->CatchUp();
}

// The last find may still be on its way, but the pages that it sets off come first. A closed close-up sets off none.
void ISpyBaseBoard::WriteJournal() {
    ispy::Flags coming = play->level->flags;
    if (play->taskShower && play->taskShower->IsAllTaken())
        for (const ispy::TaskData& task : play->taskShower->GetTasks())
            coming.SetFlags("[" + task.name + "_completed]");
    for (const ispy::Object* object : level->objects)
        if (object->level == level.get() || object->level == play->level) object->WriteJournal(coming);
    level->WriteJournal();
}

bool ISpyBaseBoard::IsLastMoveMade() const {
    return allFound ||
           (isLoaded && IsPlayStarted() && play->taskShower && play->taskShower->IsAllTaken() && IsWinAllowed());
}

bool ISpyBaseBoard::IsAtRest() const {
    return level->AllEffectsDone() && !play->level->IsFading() && (!play->taskShower || play->taskShower->IsIdle()) &&
           play->IsIdle();
}

void ISpyBaseBoard::CheckLevelDone() {
    constexpr int longestWait = 1000;  // for a scene that never rests; one behind a close-up stands still anyway
    level->waitForEffects = play->level == level.get() && ++stepsWaited < longestWait;
    if (!IsAtRest()) return;
    if (app.Factory->HasNextPart(app.GetCurrentLevelName())) Complete();
    else StartLevelFinish();
}

void ISpyBaseBoard::SaveState(const std::string& path) { XmlFile().SaveAs(path); }

// Drawing.

void ISpyBaseBoard::DrawInterface(Lumo::Graphics& graphics) {
    DrawVariant(graphics);
    play->DrawOverlay(graphics);
}

void ISpyBaseBoard::DrawEffects(Lumo::Graphics& graphics) {
    BaseBoard::DrawEffects(graphics);
    if (!IsZooming()) play->DrawFound(graphics);
}

// Mouse and keys.

void ISpyBaseBoard::MouseMove(int x, int y) {
    BaseBoard::MouseMove(x, y);
    if (TakesInput()) play->MouseMove(x, y);
}

void ISpyBaseBoard::MouseDown(int x, int y, int clickCode) {
    BaseBoard::MouseDown(x, y, clickCode);
    if (!TakesInput()) return;
    sawPress = true;
    play->MouseDown(x, y, clickCode);
}

// The click that ends a dialog is none of the scene's business.
void ISpyBaseBoard::MouseUp(int x, int y, int clickCode) {
    BaseBoard::MouseUp(x, y, clickCode);
    if (std::exchange(sawPress, false)) play->MouseUp(x, y, clickCode);
}

bool ISpyBaseBoard::DebugKey(int key) {
    if (key == 'T' && play->taskShower) play->taskShower->ToggleShowAll();
    if (key == 'H') {
        if (ispy::Object* target = play->GetHintTarget()) play->InstallHint<ispy::MagicWandHint>(*target);
        else platform::MessageBeep();
    }
    return BaseBoard::DebugKey(key) || key == 'T';
}
