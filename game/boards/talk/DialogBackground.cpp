#include "game/boards/talk/DialogBackground.h"

#include "game/boards/BaseBoard.h"
#include "game/boards/talk/Characters.h"
#include "game/graphic/effectors/ColorizeEffector.h"
#include "game/graphic/nodes/FillRectGraphic.h"
#include "game/graphic/pictures/ScreenshotImage.h"
#include "game/shell/BaseApp.h"

namespace {

const Color cUnseen{0, 0, 0, 0};

}

void DialogBackground::FadeIn(const Characters& characters, bool screenshotMode, bool dimmed) {
    Drop();
    if (screenshotMode) node = new graphic::ScreenshotImage(characters.blurCoef, characters.blurDark);
    else if (dimmed) node = new graphic::FillRectGraphic(0, 0, app.width, app.height);
    else return;
    willCover = screenshotMode;
    node->SetColor(cUnseen);
    node->AddEffector(
        new graphic::ColorizeEffector({0, 1}, cUnseen, screenshotMode ? Color::White : characters.backgroundColor));
}

void DialogBackground::FadeOut() {
    UncoverGame();
    if (node) node->SetEffector(new graphic::ColorizeEffector({0, 1}, node->color, cUnseen));
}

void DialogBackground::Drop() {
    UncoverGame();
    node = nullptr;
}

void DialogBackground::UncoverGame() {
    if (coveredBoard && coveredBoard == app.GetCurrentBaseBoard()) coveredBoard->ChangeInputBlock(false);
    coveredBoard = nullptr;
    willCover = false;
}

void DialogBackground::Update(float seconds) {
    if (!node) return;
    node->UpdateEffectors(seconds);
    // The copy is taken during a draw and must show the game, so the game is hidden only afterwards.
    if (!willCover || !node->EffectorsFinished() || !node->GetImage()) return;
    willCover = false;
    coveredBoard = app.GetCurrentBaseBoard();
    if (coveredBoard) coveredBoard->ChangeInputBlock(true);
}

void DialogBackground::Draw(Lumo::Graphics& graphics) {
    if (node) node->Draw(graphics);
}
