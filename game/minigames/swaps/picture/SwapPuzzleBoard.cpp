#include "game/minigames/swaps/picture/SwapPuzzleBoard.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/boards/AreaHintEffect.h"
#include "game/boards/StepSeconds.h"
#include "game/graphic/Decorations.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/minigames/grid/GridReaders.h"
#include "game/minigames/swaps/picture/ShufflePuzzle.h"
#include "game/shell/BaseApp.h"

static SwapPuzzleGrid MakeTileGrid(const XmlNode& element) {
    const Point size = ReadGridSize(element);
    return {size.x, size.y};
}

SwapPuzzleBoard::SwapPuzzleBoard(BaseApp& app, const std::string& levelFile, const std::string& layoutFile)
    : SwapPuzzleBoard(app, levelFile, layoutFile, XmlFile(levelFile)) {}

SwapPuzzleBoard::SwapPuzzleBoard(BaseApp& app, const std::string& levelFile, const std::string& layoutFile,
                                 XmlFile&& file)
    : BaseBoard(app, levelFile, file.HasChild("Help") || file.HasChild("Tutorial") ? levelFile : layoutFile),
      grid(MakeTileGrid(file.GetChild("Grid"))),
      drawer(file.GetChild("Grid"), grid),
      selection(file.GetChild("Selection"), drawer.GetCells()),
      swapper(grid, ReadAnimTime(file.GetChild("Swapper")), *this),
      swapperDrawer(swapper, drawer, file.GetChild("Swapper").GetString("particle")),
      remover(drawer, ReadAnimTime(file.GetChild("Remover"))),
      background(LoadAppImageDefault(file.GetChild("Background").GetString("path"))),
      table(LoadAppImageDefault(file.GetChild("BackgroundTable").GetString("path"))),
      interfacePicture(LoadAppImageDefault(file.GetChild("Interface").GetString("path"))),
      tableShadow(MakeMovingGraphic(file.GetChild("TableShadow"))),
      timer(app, file.GetChild("leveltime").GetFloat("time")),
      items(app, file.HasChild("items") ? levelFile : layoutFile),
      score(app, file.HasChild("score") ? levelFile : layoutFile),
      buttons(app, *this) {
    LoadBackgroundParticles(file.GetChild("BackgroundParticles"), backgroundParticles);
    interfaceTimer = &timer;
    minigameButtons = &buttons;
    SetTopEffects(&score);
    app.LoadEffectSound("sounds/swap.ogg", "swap");
    app.LoadEffectSound("sounds/puzzlematch.ogg", "puzzlematch");
    Deal(file);
}

void SwapPuzzleBoard::Deal(XmlFile& file) {
    if (!drawer.GetCells().HasSize()) {
        TellProblem(file.GetChild("Grid"), "\"original_pic\" cannot be cut into these tiles");
        return LeaveBrokenLevel();
    }
    items.total = grid.width * grid.height;
    ShufflePuzzle(grid, file.GetChild("AlreadyInPlace").GetInt("count"));
    matcher.Find(*this);
    state = State::Play;
}

// Play.

void SwapPuzzleBoard::MouseDown(int mouseX, int mouseY, int clickCode) {
    BaseBoard::MouseDown(mouseX, mouseY, clickCode);
    const bool isLeft = clickCode == 1 || clickCode == 2;
    if (isLeft && !swapper.IsActive()) ClickCell(drawer.GetCells().CellAt({mouseX, mouseY}));
}

void SwapPuzzleBoard::ClickCell(Point cell) {
    const std::optional<Point> first = std::exchange(selection.cell, std::nullopt);
    if (!grid.Get(cell) || first == cell) return;
    if (first) {
        app.PlayEffectSound("swap");
        GetAreaHintEffect().Hide();
        swapper.Start(*first, cell);
    } else {
        app.PlayEffectSound("select");
        selection.cell = cell;
    }
}

void SwapPuzzleBoard::OnSwapFinished() {
    const int before = items.found;
    swapper.Finish();
    matcher.Find(*this);
    if (items.found > before) app.PlayEffectSound("puzzlematch");
}

void SwapPuzzleBoard::OnTileInPlace(Point cell) {
    remover.Add(grid.Take(cell));
    if (state != State::Play) return;
    const FloatPoint centre = drawer.GetCells().CellCentre(cell);
    score.AddScore(cTilePoints, int(centre.x), int(centre.y));
    ++items.found;
    ResetHelpReminder();
}

bool SwapPuzzleBoard::OnUseHint() {
    AreaHintEffect& hint = GetAreaHintEffect();
    if (!CanUseHint() || IsLevelFinished() || hint.IsShown() || swapper.IsActive() || grid.IsEmpty()) return false;
    const std::vector<SwapPuzzleElement*> tiles = grid.GetAll();
    const SwapPuzzleElement& tile = *tiles[size_t(RandomBelow(int(tiles.size())))];
    hint.ClearRects();
    hint.AddRect(drawer.GetCellRect(tile.cell));
    hint.AddRect(drawer.GetCellRect(tile.home));
    hint.Show();
    ++result.hintsUsed;
    return true;
}

void SwapPuzzleBoard::Update() {
    BaseBoard::Update();
    if (IsReadyForInput() && !HasHandedBack()) UpdatePlay();
    else if (state == State::End) score.Update(cStepSeconds);  // the last points rise on behind the clue
    backgroundParticles.Update(cStepSeconds);
    hintButton.disabled = GetAreaHintEffect().IsShown() || grid.IsEmpty();
}

void SwapPuzzleBoard::UpdatePlay() {
    swapper.Update(cStepSeconds);
    remover.Update(cStepSeconds);
    timer.Advance(cStepSeconds);
    swapperDrawer.Update(cStepSeconds);
    selection.Update(cStepSeconds);
    tableShadow->UpdateEffectors(cStepSeconds);
    score.Update(cStepSeconds);
    if (state != State::Play || !grid.IsEmpty() || swapper.IsActive() || !remover.IsEmpty()) return;
    state = State::End;
    ShowClueDialog();
}

void SwapPuzzleBoard::OnClueDialogClosed() {
    score.FinishEffects();
    StartLevelFinish();
}

void SwapPuzzleBoard::AfterFinishEffect() {
    score.FinishEffects();
    ShowStatsDialog();
}

// Drawing.

void SwapPuzzleBoard::DrawGame(Lumo::Graphics& graphics) {
    if (background) graphics.DrawImage(background.Get(), 0, 0);
    backgroundParticles.Draw(graphics);
    if (table) graphics.DrawImage(table.Get(), 0, 0);
    drawer.Draw(graphics);
    remover.Draw(graphics);
    swapperDrawer.Draw(graphics);
    selection.Draw(graphics);
    if (app.IsEyeCandyOn()) tableShadow->Draw(graphics);
}

void SwapPuzzleBoard::DrawInterface(Lumo::Graphics& graphics) {
    if (interfacePicture) graphics.DrawImage(interfacePicture.Get(), 0, 0);
    timer.Draw(graphics);
    items.Draw(graphics);
    score.Draw(graphics);
}
