#include "game/boards/BaseBoard.h"

#include <algorithm>

#include "framework/app/xml/XmlFile.h"
#include "game/boards/AreaHintEffect.h"
#include "game/boards/StepSeconds.h"
#include "game/boards/aids/BoardZoom.h"
#include "game/boards/aids/DrawOnTopButBelowDialogsHelper.h"
#include "game/boards/aids/HelpReminder.h"
#include "game/boards/aids/Narrator.h"
#include "game/boards/aids/TextBlock.h"
#include "game/boards/dialogs/ClueDialog.h"
#include "game/boards/dialogs/FocusRestartDialog.h"
#include "game/boards/dialogs/ShopDialog.h"
#include "game/boards/dialogs/StatsDialog.h"
#include "game/boards/finish/LevelFinishedEffectBase.h"
#include "game/boards/finish/TimeUpEffect.h"
#include "game/boards/panels/InterfaceScore.h"
#include "game/boards/panels/MinigameInterfaceHint.h"
#include "game/boards/panels/MinigamesButtons.h"
#include "game/boards/talk/DialogSequence.h"
#include "game/boards/tips/TutorialSequence.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/RenderTarget.h"
#include "game/menus/GameMenuBoard.h"
#include "game/shell/BaseApp.h"
#include "platform/window/Keys.h"

static std::unique_ptr<TextBlock> ReadGoalText(BaseApp& app, const XmlNode& element) {
    const Rect rect = ReadXmlRect(element, "x", "y", "width", "height");
    const std::string text = ReadLocalizedAttribute(*app.TextTable, element, "text");
    return std::make_unique<TextBlock>(TextBlock::InStyleOf(app, element, rect, text));
}

BaseBoard::BaseBoard(BaseApp& app, const std::string& levelFile, const std::string& tutorialFile)
    : CommonMenuWidget(app),
      helpReminder(std::make_unique<HelpReminder>()),
      narrator(std::make_unique<Narrator>(app)),
      areaHint(std::make_unique<AreaHintEffect>(app.width, app.height, 3.0f, [this] { OnAreaHintHidden(); })),
      effectsLayer(
          std::make_unique<DrawOnTopButBelowDialogsHelper>([this](auto& graphics) { DrawEffects(graphics); })) {
    XmlFile file;
    if (!levelFile.empty()) file.Load(levelFile);
    if (file.IsLoaded()) LoadTalk(file);
    if (const XmlNode clue = file.GetChild("Clue"); clue.IsValid())
        clueDialog =
            std::make_unique<ClueDialog>(app, "interface/clues.xml", clue.GetString("image"), clue.GetString("text"));
    if (file.HasChild("GoalText")) goalText = ReadGoalText(app, file.GetChild("GoalText"));

    if (tutorialFile.empty() || tutorialFile == levelFile) {
        LoadTutorials(file);
    } else {
        XmlFile other(tutorialFile);
        LoadTutorials(other);
    }
}

BaseBoard::~BaseBoard() {
    interfaceTimer = nullptr;  // gone with the derived board
    minigameButtons = nullptr;
    scorePanel = nullptr;
    if (parent) parent->RemoveWidget(this);
    if (wasShown) app.Stats->LevelEnd(result);
}

void BaseBoard::OnAttached(Lumo::WidgetManager* newManager) {
    CommonMenuWidget::OnAttached(newManager);
    wasShown = true;
    if (minigameButtons) {
        minigameButtons->Resize(0, 0, width, height);
        AddWidget(minigameButtons);
    }
    effectsLayer->Resize(0, 0, width, height);
    newManager->AddWidget(effectsLayer.get());
    if (ending != Ending::Broken) PlayStartSequence();
    if (!newManager->appHasFocus) SetPausedWithoutFocus(true);
}

void BaseBoard::OnDetached(Lumo::WidgetManager* oldManager) {
    CatchUp();
    if (IsLastMoveMade()) CountWin();
    ReleaseMouse();
    RemoveDialogs();
    RemoveSequences();
    oldManager->RemoveWidget(effectsLayer.get());
    SetPausedWithoutFocus(false);
    CommonMenuWidget::OnDetached(oldManager);
}

void BaseBoard::Resize(int newX, int newY, int newWidth, int newHeight) {
    CommonMenuWidget::Resize(newX, newY, newWidth, newHeight);
    if (minigameButtons) minigameButtons->Resize(0, 0, width, height);
}

void BaseBoard::Update() {
    Widget::Update();
    MarkAllDirty();
    UpdateTips();
    // A hint costs the player something, so its time runs only while he can act on it.
    if (CanUseHint() || !areaHint->IsShown()) areaHint->Update(cStepSeconds);
    narrator->Update(cStepSeconds);
    UpdateZoom();
    cursorFlight.Update(cStepSeconds);
    UpdateFinish();
}

// Only Update gives the mouse back, so it must not be held while updates are paused.
void BaseBoard::SetUpdatePaused(bool paused) {
    CommonMenuWidget::SetUpdatePaused(paused);
    if (paused) ReleaseMouse();
}

void BaseBoard::ReleaseMouse() {
    cursorFlight.Stop();
    if (zoom) zoom->ReleaseMouse();
}

void BaseBoard::StartZoom(const Rect& source, const Rect& target, float zoomTime, float holdTime,
                          ZoomHandler* handler) {
    if (zoom) return;
    RenderTarget snapshot = RenderTarget::Create(app.width, app.height);
    snapshot.context->SetColor(Color::Black);
    snapshot.context->FillRect(0, 0, app.width, app.height);
    DrawGame(*snapshot.context);
    zoom = std::make_unique<BoardZoom>(app, snapshot.image, source, target, zoomTime, holdTime, handler);
}

void BaseBoard::UpdateZoom() {
    if (!zoom) return;
    zoom->Update(cStepSeconds);
    if (!zoom->IsFinished()) return;
    zoom.reset();
    if (finishesAfterZoom) StartLevelFinish();
}

MinigameInterfaceHint& BaseBoard::SetMinigameHint(const std::string& kind) {
    minigameHint = std::make_unique<MinigameInterfaceHint>(app, kind, [this] { return OnUseHint(); });
    return *minigameHint;
}

void BaseBoard::Draw(Lumo::Graphics& graphics) {
    if (zoom) zoom->Draw(graphics);
    else if (hideGameCount == 0) DrawGame(graphics);
    areaHint->Draw(graphics);
    if (dialogs) dialogs->Draw(graphics);
    DrawInterface(graphics);
    if (goalText) goalText->Draw(graphics);
    if (minigameHint) minigameHint->Draw(graphics);
    if (IsFinishEffectRunning()) finishEffect->Draw(graphics);
    if (timeUp) timeUp->Draw(graphics);
}

void BaseBoard::DrawEffects(Lumo::Graphics& graphics) {
    if (scorePanel) scorePanel->DrawGains(graphics);
}

void BaseBoard::ChangeInputBlock(bool raise) { hideGameCount = std::max(hideGameCount + (raise ? 1 : -1), 0); }

void BaseBoard::MouseMove(int mouseX, int mouseY) {
    if (minigameHint) minigameHint->MouseMove(mouseX, mouseY);
}

void BaseBoard::MouseLeave() {
    if (minigameHint) minigameHint->MouseMove(-1, -1);
}

void BaseBoard::MouseDown(int mouseX, int mouseY, int clickCode) {
    CommonMenuWidget::MouseDown(mouseX, mouseY, clickCode);
    const bool isLeft = clickCode == 1 || clickCode == 2;
    if (timeUp) {
        if (!timeUp->IsFinished() || HasHandedBack()) return;
        ending = Ending::HandedBack;
        app.ReturnToLevelMap();
    } else if (isLeft && minigameHint) {
        minigameHint->MouseDown(mouseX, mouseY);
    }
}

void BaseBoard::KeyDown(int key) {
    using namespace platform;
    constexpr int keyRightButton = 2, keyPrint = 42;
    if (key == KeyEscape && app.DeveloperMode && app.CheatMode) {
        app.GoToLevelMap();
    } else if (key == KeyEscape || key == KeyReturn || key == KeySpace || key == keyRightButton) {
        if (!IsPaused()) PauseOnFocusLoss();
    } else if (key == keyPrint || key == KeyPrintScreen) {
        app.SaveScreenshot();
    } else if (key == KeyTab && app.CheatMode) {
        RunFinishActions();
        StartLevelFinish();
    }
}

bool BaseBoard::DebugKey(int key) {
    if (key != 'R' || !manager->keyDown[platform::KeyControl]) return false;
    GameMenuBoard::CloseGlobal();
    app.LoadConfig();
    app.RestartLevel();
    return true;
}
