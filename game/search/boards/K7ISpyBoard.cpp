#include "game/search/boards/K7ISpyBoard.h"

#include "framework/app/xml/XmlFile.h"
#include "game/boards/AreaHintEffect.h"
#include "game/boards/StepSeconds.h"
#include "game/boards/tips/TutorialSequence.h"
#include "game/frame/FrameCommand.h"
#include "game/frame/buttons/Book.h"
#include "game/frame/buttons/IFaceButton.h"
#include "game/frame/buttons/RechargeSkipButton.h"
#include "game/frame/buttons/TabButton.h"
#include "game/frame/hints/HoverToolTip.h"
#include "game/frame/panels/K7Goal.h"
#include "game/frame/sphere/MagicWandCounter.h"
#include "game/graphic/GameCursor.h"
#include "game/ispy/closeups/SubLocationBase.h"
#include "game/search/charge/Charge.h"
#include "game/search/charge/HintButton.h"
#include "game/search/charge/ManaFlask.h"
#include "game/search/panels/K7Inventory.h"
#include "game/search/tasks/K7ContourTaskShower.h"
#include "game/search/tasks/K7Names2TaskShower.h"
#include "game/search/tasks/K7PairsTaskShower.h"
#include "game/search/variants/K7InterfaceMagicGlass.h"
#include "game/search/variants/K7InterfaceSpot.h"
#include "game/shell/Tarvik2App.h"

constexpr float cBookAttentionDelay = 10;

static bool Names(const std::string& kind, const char* variant) { return kind.find(variant) != std::string::npos; }

K7ISpyBoard::K7ISpyBoard(BaseApp& app, const std::string& storyFile)
    : ISpyBaseBoard(app, storyFile, ""), K7InterfaceElements(app, *this), game(dynamic_cast<Tarvik2App&>(app)) {
    GetAreaHintEffect().SetDuration(4);
}

// A hint works on the sphere and the list, which are destroyed before the interface that owns it.
K7ISpyBoard::~K7ISpyBoard() {
    if (play) play->DropHint();
}

// Loading.

std::unique_ptr<ispy::Interface> K7ISpyBoard::CreateInterface(const std::string& kind) {
    if (Names(kind, "Pairs")) return std::make_unique<K7PairsInterface>(app, *this, *level);
    if (Names(kind, "Spot")) return std::make_unique<K7InterfaceSpot>(app, *this, *level);
    if (Names(kind, "MagicGlass")) return std::make_unique<K7InterfaceMagicGlass>(app, *this, *level);
    return std::make_unique<K7IspyInterface>(app, *this, *level);
}

std::unique_ptr<K7TaskShowerBase> K7ISpyBoard::CreateTaskPanel(const std::string& kind, const XmlNode& element) {
    if (Names(kind, "Contour")) return std::make_unique<K7ContourTaskShower>(*play, element);
    if (auto* pairs = dynamic_cast<K7PairsInterface*>(play.get()))
        return std::make_unique<K7PairsTaskShower>(*pairs, element);
    if (Names(kind, "Names2")) return std::make_unique<K7Names2TaskShower>(*play, element);
    return std::make_unique<K7TaskShower>(*play, element, Names(kind, "Names4") ? "Names4" : "Names8");
}

void K7ISpyBoard::LoadBoardXml(const std::string& kind, XmlFile& meta, XmlFile& interfaceFile) {
    K7InterfaceElements::Load(meta, level->path, GetFrameTag(), interfaceFile);
    sidePanel = FindButton(CommandCloseSubLocation);
    if (sidePanel) sidePanel->SetVisible(false);
    wandCounter->queue.provider = this;
    wandCounter->queue.middleText = app.TextTable->Get("LEFT_OF_TOTAL");
    wandCounter->queue.StartWait();
    play->smallHints.emplace(app, interfaceFile.GetChild("SmallHints"));
    LoadPanels(kind, meta, interfaceFile);
    LoadHints(meta, interfaceFile);
    for (XmlNode event = meta.GetChild("AlwaysHelp"); event.IsValid(); event.Next())
        alwaysHelp.push_back(event.GetString("id"));
    puzzle.RegisterScriptFunctions(*play);
}

void K7ISpyBoard::LoadPanels(const std::string& kind, XmlFile& meta, XmlFile& interfaceFile) {
    taskPanel = CreateTaskPanel(kind, interfaceFile.GetChild("Tasks"));
    taskPanel->onCounted = [this] {
        if (!taskPanel->AllTasksDone()) wandCounter->Notify();
        if (bookAttentionTime) bookAttentionTime = cBookAttentionDelay;
    };
    play->taskShower = taskPanel.get();

    inventory = std::make_unique<K7Inventory>(*play, interfaceFile.GetChild("Inventory"));
    inventory->InitFromLevel(*level);
    if (inventory->tab) inventory->tab->SetDisabled(meta.GetChild("Interface").GetBool("lock_inventory"));
    play->inventory = inventory.get();

    goal = std::make_unique<K7Goal>(app);
    goal->Load(interfaceFile,
               meta.HasChild("Goal") ? ReadLocalizedAttribute(*app.TextTable, meta.GetChild("Goal"), "id") : "");
    goal->flightHeld = false;
    goal->onLevelGoalShown = [this] {
        if (!inventory->visible) taskPanel->BringUp();
    };

    inventory->visible = goal->visible = false;
    for (TabButton* tab : {inventory->tab.get(), taskPanel->tab.get(), goal->tab.get()}) tabs.Add(tab);
    taskPanel->BringUp();
}

// The course of play.

void K7ISpyBoard::OnAttached(Lumo::WidgetManager* newManager) {
    app.Profiles->GetCurrent().relaxed = false;
    for (const std::string& event : alwaysHelp) ResetEventClue(event);
    ISpyBaseBoard::OnAttached(newManager);
    AddPanels();
    if (flask) flask->Update(0);  // it is seen before the board's first step
    for (const auto& button : hintButtons) button->Update();
    OnAddedToBoard();
}

void K7ISpyBoard::AddPanels() {
    for (Lumo::Widget* panel : std::initializer_list<Widget*>{inventory.get(), taskPanel.get(), goal.get()})
        AddWidget(panel);
    tabs.AddAll();
    for (const auto& button : hintButtons) AddWidget(button.get());
}

void K7ISpyBoard::OnDetached(Lumo::WidgetManager* oldManager) {
    play->DropHint();
    if (hoverTip) hoverTip->Reset();
    ISpyBaseBoard::OnDetached(oldManager);
    OnRemovedFromBoard();
}

void K7ISpyBoard::StartPlay() {
    ISpyBaseBoard::StartPlay();
    taskPanel->StartTasks();
    bookAttentionTime = cBookAttentionDelay;
}

void K7ISpyBoard::UpdatePartial(float steps) {
    const float seconds = steps * cStepSeconds;
    static_cast<K7IspyInterface&>(*play).SetHintMode(taskPanel->IsInHintMode());
    ISpyBaseBoard::UpdatePartial(steps);
    if (hoverTip) hoverTip->Update(seconds);
    K7InterfaceElements::Update(seconds);
    if (!IsPaused() && !play->GetActiveHint()) Charge(game).Refill(seconds);
    if (flask) flask->Update(seconds);
    FollowCloseUp();
    SyncBoardState();
    UpdateBookAttention(seconds);
}

void K7ISpyBoard::FollowCloseUp() {
    const ispy::SubLocationBase* closeUp = play->LastSubLocation();
    goal->Follow(closeUp);
    SetInterfaceLock(LockSidePanel, closeUp && !closeUp->IsModal() && !IsLevelFinished());
}

// The book sparkles once, when the player has found nothing for a while and has not looked into it.
void K7ISpyBoard::UpdateBookAttention(float seconds) {
    if (app.IsJournalShown()) bookAttentionTime.reset();
    if (!bookAttentionTime || !IsReadyForInput() || (*bookAttentionTime -= seconds) >= 0) return;
    book->sparks.Restart();
    bookAttentionTime.reset();
}

void K7ISpyBoard::LockHint(bool on, float seconds) {
    if (on) skipButton->Restart(seconds);
    SetInterfaceLock(LockSkipButton, on);
}

void K7ISpyBoard::OnLevelWon() {
    ISpyBaseBoard::OnLevelWon();
    wandCounter->queue.Silence();
}

std::string K7ISpyBoard::GetLeftCountText() const { return std::to_string(taskPanel->CountRemaining()); }
std::string K7ISpyBoard::GetTotalCountText() const { return std::to_string(taskPanel->GetTotal()); }

// Drawing.

void K7ISpyBoard::Draw(Lumo::Graphics& graphics) {
    ISpyBaseBoard::Draw(graphics);
    K7InterfaceElements::Draw(graphics);
    if (flask) flask->Draw(graphics);
}

void K7ISpyBoard::DrawEffects(Lumo::Graphics& graphics) {
    ISpyBaseBoard::DrawEffects(graphics);
    if (flask) flask->DrawParticles(graphics);
    DrawDebugOverlay(graphics);
}

// What the player does.

void K7ISpyBoard::MouseMove(int mouseX, int mouseY) {
    wandCounter->MouseMove(mouseX, mouseY);
    ISpyBaseBoard::MouseMove(mouseX, mouseY);
}

void K7ISpyBoard::MouseDown(int mouseX, int mouseY, int clickCode) {
    wandCounter->MouseDown(mouseX, mouseY, clickCode);
    ISpyBaseBoard::MouseDown(mouseX, mouseY, clickCode);
    FollowCloseUp();  // a frame may be drawn before the next step
}

void K7ISpyBoard::MouseLeave() {
    ISpyBaseBoard::MouseLeave();
    app.SetCursor(CursorPointer);
    inventory->ShowHeldCursor(false);
}

void K7ISpyBoard::LostFocus() {
    inventory->ReleaseHeld();
    ISpyBaseBoard::LostFocus();
}

void K7ISpyBoard::ButtonReleased(int id) {
    ispy::SubLocationBase* closeUp = play->LastSubLocation();
    if (id == CommandMenu) ShowGameMenu();
    if (id == CommandHelp) ShowHelp();
    if (id == CommandSkip && TakesInput()) Skip();
    if (id == CommandCloseSubLocation && closeUp && TakesInput()) play->level->OpenSubLocation(closeUp->GetId(), false);
}

void K7ISpyBoard::ShowHelp() {
    if (!GetHelp() || !CanUseHint()) return;
    const std::string own = play->LastSubLocation() ? play->LastSubLocation()->GetId() + "_help" : "";
    GetHelp()->pendingName = HasEventHelp(own, false) ? own : "";
    OnHelpButton();
}

void K7ISpyBoard::Skip() {
    if (ispy::SubLocationBase* closeUp = play->LastSubLocation()) closeUp->Complete();
}

void K7ISpyBoard::OnTutorialEvent(const std::string& event) {
    if (event.ends_with("tab=inv")) inventory->BringUp();
    if (event.ends_with("tab=items")) taskPanel->BringUp();
    if (event.ends_with("tab=goal")) goal->BringUp();
}
