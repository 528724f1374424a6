#include "game/minigames/cards/pairs/CardsBoard.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "framework/app/xml/XmlFile.h"
#include "game/boards/StepSeconds.h"
#include "game/graphic/Decorations.h"
#include "game/shell/BaseApp.h"

CardsBoard::CardsBoard(BaseApp& app, const std::string& levelFile, const std::string& layoutFile)
    : CardsBoard(app, levelFile, layoutFile, XmlFile(levelFile)) {}

CardsBoard::CardsBoard(BaseApp& app, const std::string& levelFile, const std::string& layoutFile, XmlFile&& level)
    : BaseBoard(app, levelFile, layoutFile),
      cards(level, *this),
      table(level.GetChild("Background")),
      panel(level.GetChild("Interface")),
      tableShadow(MakeMovingGraphic(level.GetChild("TableShadow"))),
      endPictures(level.GetChild("EndPics"), *this),
      timer(app, level.GetChild("leveltime").GetFloat("time")),
      counter(app, level.HasChild("items") ? levelFile : layoutFile),
      score(app, level.HasChild("score") ? levelFile : layoutFile) {
    if (cards.IsTableEmpty()) throw std::runtime_error(levelFile + " lays no card on the table");
    interfaceTimer = &timer;
    minigameButtons = &buttons;
    SetTopEffects(&score);
    counter.total = cards.TableCount();
    shuffleButton.SetCount(std::max(level.GetChild("shuffles").GetInt("num"), 0));
    LoadBackgroundParticles(level.GetChild("BackgroundParticles"), backgroundParticles);

    Point place;
    lossButton = LoadImageButton(level.GetChild("loss_button"), 0, "BUTTON_SOLITAIRE_LOSS", place);
    lossButton->PlaceAt(place.x, place.y);
    lossButton->SetVisible(false);
    AddWidget(lossButton.get());
    app.LoadEffectSound("sounds/puzzlematch.ogg", "puzzlematch");
}

void CardsBoard::OnStartDialogFinished() { app.PlayEffectSound("card_flop"); }

// Time.

void CardsBoard::Update() {
    counter.found = counter.total - cards.TableCount();
    score.Update(cStepSeconds);
    tableShadow->Update(cStepSeconds);
    backgroundParticles.Update(cStepSeconds);
    if (IsReadyForInput()) {
        UpdateAdvice();
        cards.Update(cStepSeconds);
        timer.Advance(cStepSeconds);
        UpdateEnd();
        endPictures.Update(cStepSeconds);
    }
    BaseBoard::Update();
}

void CardsBoard::UpdateAdvice() {
    const auto isDue = [](int& steps) { return steps > 0 && --steps == 0; };
    const bool couldUseDeckTip = !cards.HasDealt() && cards.GetDeck().IsStockEmpty() && !cards.IsTableEmpty() &&
                                 !cards.HasPairOnTable() && cards.IsIdle();
    if (couldUseDeckTip && isDue(stepsToDeckTip)) ShowEventClue("FirstDeck");
    if (shuffleButton.GetCount() > 0 && !cards.IsShuffling() && cards.HasNoMoves() && isDue(stepsToShuffleTip))
        ShowEventClue("Shuffle");
}

bool CardsBoard::IsStuck() const { return shuffleButton.GetCount() == 0 && !cards.IsShuffling() && cards.HasNoMoves(); }

void CardsBoard::UpdateEnd() {
    if (endStarted) return;
    if (cards.IsTableEmpty()) return ShowEndPictures();
    if (lossButton->visible || !IsStuck()) return;
    if (lossButton->width == 0) return ShowEndPictures();  // the level has none
    lossButton->SetVisible(true);
    ShowEventClue("Loss", true);
}

void CardsBoard::ShowEndPictures() {
    endStarted = true;
    timer.Pause();
    lossButton->SetVisible(false);
    shuffleButton.disabled = true;
    endPictures.Restart();
}

void CardsBoard::AfterFinishEffect() {
    score.FinishEffects();
    ShowStatsDialog();
}

// Moves.

void CardsBoard::MouseDown(int mouseX, int mouseY, int clickCode) {
    BaseBoard::MouseDown(mouseX, mouseY, clickCode);
    if (clickCode != 1 && clickCode != 2) return;
    if (endPictures.IsShowing()) return endPictures.ShowNext();
    cards.Click(mouseX, mouseY);
}

bool CardsBoard::OnUseHint() {
    if (IsLevelFinished() || !CanUseHint()) return false;
    shuffleButton.disabled = true;
    cards.StartShuffle();
    ++result.hintsUsed;
    return true;
}

void CardsBoard::OnShuffleFinished() {
    shuffleButton.disabled = false;
    stepsToShuffleTip = 0;
}

void CardsBoard::OnPairRemoved(const CardGraphic& first, const CardGraphic& second) {
    const auto offMiddle = [](FloatPoint place) { return std::hypot(place.x - 400, place.y - 300); };
    const FloatPoint place = std::ranges::min(second.GetPosition(), first.GetPosition(), {}, offMiddle);
    app.PlayEffectSound("puzzlematch");
    score.AddScore(300, int(place.x), int(place.y));
    ResetHelpReminder();
}

// Drawing.

void CardsBoard::DrawGame(Lumo::Graphics& graphics) {
    table.Draw(graphics);
    cards.Draw(graphics);
    backgroundParticles.Draw(graphics);
    if (app.IsEyeCandyOn()) tableShadow->Draw(graphics);
    endPictures.Draw(graphics);
}

void CardsBoard::DrawInterface(Lumo::Graphics& graphics) {
    panel.Draw(graphics);
    timer.Draw(graphics);
    counter.Draw(graphics);
    score.Draw(graphics);
}
