#include "game/search/boards/K7ISpyMultiScreenBoard.h"

#include "game/boards/StepSeconds.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/ispy/SceneReaders.h"
#include "game/search/charge/ManaFlask.h"
#include "game/search/tasks/K7TaskShowerBase.h"
#include "game/shell/BaseApp.h"
#include "platform/window/Keys.h"

std::unique_ptr<ispy::Level> K7ISpyMultiScreenBoard::CreateLevel(const std::string&) {
    return std::make_unique<ispy::MultiScreenLevel>();
}

void K7ISpyMultiScreenBoard::LoadBoardXml(const std::string& kind, XmlFile& meta, XmlFile& interfaceFile) {
    K7ISpyBoard::LoadBoardXml(kind, meta, interfaceFile);
    const XmlNode element = meta.GetChild("Pages");
    scrollDialog = element.GetString("scroll_dlg");
    fadeAlpha = float(ReadColorAttribute(element, "fade_color").alpha);
    fadeTime = ispy::ReadWaitingTime(element, "fade_time", 0);
}

void K7ISpyMultiScreenBoard::Update() {
    constexpr float scrollDelay = 1;
    if (IsPlayStarted() && TakesInput() && !IsLevelFinished() && !turning && --stepsToCheck == 0) {
        stepsToCheck = cStepsBetweenChecks;
        if (IsPageDone() && GetPages().ScrollToNextPage(scrollDelay)) StartTurn();
    }
    K7ISpyBoard::Update();
}

bool K7ISpyMultiScreenBoard::IsPageDone() const {
    return !taskPanel->HasTasksOnPage() && play->IsIdle() && !play->IsDragging() && !(flask && flask->HasFlights());
}

void K7ISpyMultiScreenBoard::StartTurn() {
    turning = true;
    play->DropHint();
    taskPanel->LeaveHintMode();
    taskPanel->ClearCells();
    FadeOverlay(0, fadeAlpha);
    if (!scrollDialog.empty()) PlayDialogByName(scrollDialog, DialogBackdrop::None);
}

void K7ISpyMultiScreenBoard::UpdatePartial(float steps) {
    const float seconds = steps * cStepSeconds;
    K7ISpyBoard::UpdatePartial(steps);
    GetPages().UpdateScroll(seconds);
    if (turning && !GetPages().IsScrolling() && IsReadyForInput()) EndTurn();
    if (!overlay) return;
    overlay->Update(seconds);
    if (!turning && overlay->EffectorsFinished()) overlay = nullptr;
}

void K7ISpyMultiScreenBoard::EndTurn() {
    turning = false;
    if (overlay) FadeOverlay(fadeAlpha, 0);
    taskPanel->StartTasks();
}

void K7ISpyMultiScreenBoard::FadeOverlay(float from, float to) {
    overlay = Lumo::MakeRef<graphic::FillRectGraphic>(0, 0, app.width, app.height);
    overlay->SetColor(Color(0, 0, 0, int(from)));
    overlay->AddEffector(new graphic::AlphaEffector({0, fadeTime}, from, to));
}

// The scroll holds the mouse until it ends, so it must not stop halfway.
void K7ISpyMultiScreenBoard::SetUpdatePaused(bool paused) {
    K7ISpyBoard::SetUpdatePaused(paused);
    if (paused) GetPages().FinishScroll();
}

void K7ISpyMultiScreenBoard::OnDetached(Lumo::WidgetManager* oldManager) {
    GetPages().FinishScroll();
    K7ISpyBoard::OnDetached(oldManager);
}

void K7ISpyMultiScreenBoard::DrawGame(Lumo::Graphics& graphics) {
    K7ISpyBoard::DrawGame(graphics);
    if (overlay) overlay->Draw(graphics);
}

bool K7ISpyMultiScreenBoard::DebugKey(int key) {
    if (key != platform::KeyPadPlus && key != platform::KeyPadMinus) return K7ISpyBoard::DebugKey(key);
    taskPanel->ClearCells();
    turning = key == platform::KeyPadPlus || GetPages().IsScrolling();
    return true;
}
