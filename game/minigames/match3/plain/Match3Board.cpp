#include "game/minigames/match3/plain/Match3Board.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "game/boards/StepSeconds.h"
#include "game/graphic/Decorations.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/nodes/ImageGraphic.h"
#include "game/minigames/grid/GridReaders.h"
#include "game/minigames/match3/rules/Match3Matcher.h"
#include "game/minigames/match3/rules/Move.h"
#include "game/shell/BaseApp.h"

namespace GameMatch3 {

static Lumo::Ref<graphic::Graphic> LoadPlacedPicture(const XmlNode& node) {
    const Lumo::Ref<graphic::Graphic> picture = MakeImageGraphic(node.GetString("path"));
    const FloatPoint corner = ReadXmlFloatPair(node, "x", "y");
    picture->SetTopLeft(corner.x, corner.y);
    return picture;
}

Match3Board::Match3Board(BaseApp& app, const std::string& levelFile, const std::string& layoutFile)
    : Match3Board(app, levelFile, layoutFile, *std::make_unique<XmlFile>(levelFile)) {
    if (keyPieces.GetCount() == 0) TellProblem(levelFile, "there are no \"KeyPieces\" to play for");
}

Match3Board::Match3Board(BaseApp& app, const std::string& levelFile, const std::string& layoutFile, XmlFile& level)
    : BaseBoard(app, levelFile, level.HasChild("Help") || level.HasChild("Tutorial") ? levelFile : layoutFile),
      keyPieces(level.GetChild("KeyPieces")),
      field(level, "coeff", std::make_unique<Match3Remover>(*this, ReadAnimTime(level.GetChild("Remover"))),
            {app.width, app.height}, *app.Sounds, *this),
      items(app, level.HasChild("items") ? levelFile : layoutFile),
      newInFalling(level.GetChild("NewKeyPieceInFalling"), keyPieces),
      newInGrid(level.GetChild("NewKeyPieceInGrid"), keyPieces),
      timer(app, level.GetChild("leveltime").GetFloat("time")),
      score(app, level.HasChild("score") ? levelFile : layoutFile),
      endPictures(level.GetChild("EndPics"), *this) {
    LoadScenery(level);
    interfaceTimer = &timer;
    minigameButtons = &buttons;
    SetTopEffects(&score);
    for (const std::string sound : {"match3", "match4", "match_key", "object_spawn", "swap"})
        app.LoadEffectSound("sounds/" + sound + ".ogg", sound);
    Match3Board::ShowCounts();
    if (!CheckPlayable(level)) LeaveBrokenLevel();
}

Match3Board::~Match3Board() { SetFlightSound(false); }

bool Match3Board::CheckPlayable(XmlFile& level) const {
    if (!level.IsLoaded() || !field.CheckPlayable(level)) return false;
    if (keyPieces.GetCount() == 0 || keyPieces.CanEnterPlay()) return true;
    TellProblem(level.GetChild("KeyPieces"), "\"max_at_a_time\" lets no key piece into play");
    return false;
}

void Match3Board::LoadScenery(XmlFile& level) {
    backgroundPicture = LoadPlacedPicture(level.GetChild("Background"));
    specialPicture = LoadPlacedPicture(level.GetChild("special_pic"));
    interfacePicture = LoadPlacedPicture(level.GetChild("Interface"));
    stencil = LoadPlacedPicture(level.GetChild("trafaret"));

    const XmlNode particles = level.GetChild("BackgroundParticles");
    LoadBackgroundParticles(particles, backgroundParticles);
    if (!particles.HasAttribute("path")) return;
    backgroundParticles.Add(CreateParticlesFromXml(particles, "path"));
    CenterParticlesOnScreen(*backgroundParticles.wrappers.back());
}

// The player's moves.

void Match3Board::MouseDown(int mouseX, int mouseY, int clickCode) {
    BaseBoard::MouseDown(mouseX, mouseY, clickCode);
    if (clickCode < 1 || clickCode == 3 || !IsReadyForInput()) return;
    if (endPictures.IsShowing()) endPictures.ShowNext();
    else if (!field.swapper.IsActive() && !IsLevelFinished()) ClickOnGrid({mouseX, mouseY});
}

void Match3Board::ClickOnGrid(Point point) {
    Match3Element* element = field.ElementAt(point);
    if (field.CanSwapWith(element)) field.StartSwap(*element);
    else if (element && !field.selection.GetSelected()) field.Select(*element);
    else field.selection.Clear();
}

bool Match3Board::OnUseHint() {
    const bool isBusy = !field.remover->IsIdle() || !field.falling.IsEmpty() || field.shuffle.IsActive();
    if (isBusy || IsLastMoveMade() || IsLevelFinished() || !CanUseHint()) return false;
    field.StartShuffle();
    ++result.hintsUsed;
    return true;
}

// What follows from them.

void Match3Board::OnSwapFinished() {
    field.swapper.Finish();
    if (ResolveMatches() == 0) field.swapper.SwapBack();
}

bool Match3Board::IsLastMoveMade() const {
    const auto coming = std::ranges::count_if(field.GetComingMatches(), &Match3Element::GetKeyPiece);
    return keyPieces.CountCollected() + coming == keyPieces.GetCount();
}

int Match3Board::GetComingPoints() const {
    if (items.found == items.total || IsLevelFinished()) return 0;  // the level may end before the swap does
    return cPointsEach * int(field.GetComingMatches().size());
}

int Match3Board::ResolveMatches() {
    pass = {};
    const int count = field.grid.FindMatches(this);
    if (count == 0) return 0;
    score.AddScore(count * cPointsEach, int(pass.centreSum.x / float(count)), int(pass.centreSum.y / float(count)));
    app.PlayEffectSound(pass.releasedKey ? "match_key" : count > Match3Matcher::cShortestLine ? "match4" : "match3");
    return count;
}

void Match3Board::OnMatch(Match3Element& element) {
    pass.centreSum = AddPoints(pass.centreSum, field.cells.CellCentre(element.cell));
    field.Remove(element);
}

void Match3Board::OnKeyPieceReleased(KeyPiece& piece) {
    pass.releasedKey = true;
    keyPieces.Collect(piece);
    ResetHelpReminder();
}

void Match3Board::OnRemovalFinished() {
    field.CloseGaps();
    PlaceKeyPieceInGrid();
}

void Match3Board::OnShuffleFinished() {
    OnRemovalFinished();
    stepsToShuffleClue = 0;
}

// Each piece lies deeper than the one before.
void Match3Board::PlaceKeyPieceInGrid() {
    std::vector<Match3Element*> elements = field.grid.GetAll();
    if (keyPieces.GetCount() == 0 || std::ranges::any_of(elements, &Match3Element::GetKeyPiece)) return;
    const int row = keyPieces.CountCollected() * (field.grid.height - 1) / keyPieces.GetCount();
    std::erase_if(elements, [row](const Match3Element* element) { return element->cell.y != row; });
    if (elements.empty()) return;
    keyPieces.PutNextOn(*elements[size_t(RandomBelow(int(elements.size())))]);
    keyPieceWasPlaced = true;
}

// Time.

void Match3Board::Update() {
    BaseBoard::Update();
    const bool plays = IsReadyForInput() && !HasHandedBack();
    if (plays && IsGoalReached()) StartLevelFinish();
    if (plays) UpdatePlay();
    SetFlightSound(plays && keyPieces.AnyFlying());
    shuffleButton.disabled = field.shuffle.IsActive() || IsLevelFinished();
    ShowCounts();
}

void Match3Board::UpdatePlay() {
    if (IsLevelFinished()) {
        endPictures.Update(cStepSeconds);
    } else {
        backgroundParticles.Update(cStepSeconds);
        field.Update(cStepSeconds);
        timer.Advance(cStepSeconds);
        IsStuck() ? GiveFreeShuffle() : UpdateClues();
    }
    keyPieces.Update(cStepSeconds);
    field.UpdateExplosions(cStepSeconds);
    score.Update(cStepSeconds);
}

bool Match3Board::IsStuck() const {
    return shuffleButton.GetCount() == 0 && items.found < items.total && field.IsAtRest() &&
           ListMoves(field.grid.GetTypes()).empty();
}

void Match3Board::GiveFreeShuffle() {
    app.PlayEffectSound("shuffle");
    field.StartShuffle();
    ShowEventClue("FreeShuffle", true);
}

void Match3Board::UpdateClues() {
    if (firstPartClueIsDue && keyPieceWasPlaced && keyPieces.AllSettled()) {
        firstPartClueIsDue = false;
        ShowEventClue("FirstPart");
    } else if (stepsToShuffleClue > 0 && --stepsToShuffleClue == 0) {
        ShowEventClue("Shuffle");
    }
}

// Other screens play this sound once, so it loops only for as long as it is needed here.
void Match3Board::SetFlightSound(bool on) {
    const std::string sound = "object_fly";
    if (std::exchange(flightIsHeard, on) == on) return;
    app.Sounds->SetLooping(sound, on);
    on ? app.Sounds->Play(sound) : app.Sounds->Stop(sound);
}

void Match3Board::ShowCounts() {
    items.found = keyPieces.CountCollected();
    items.total = keyPieces.GetCount();
}

// Drawing.

void Match3Board::DrawGame(Lumo::Graphics& graphics) {
    backgroundPicture->Draw(graphics);
    backgroundParticles.Draw(graphics);
    specialPicture->Draw(graphics);
    field.DrawLying(graphics);
    field.remover->Draw(graphics);
    field.DrawFlying(graphics);
    stencil->Draw(graphics);  // drawn with the game, so that whatever darkens the game darkens it, too
    if (!IsCollectionOnTop()) DrawCollection(graphics);
    endPictures.Draw(graphics);
}

void Match3Board::DrawInterface(Lumo::Graphics& graphics) {
    interfacePicture->Draw(graphics);
    if (IsCollectionOnTop()) keyPieces.Draw(graphics);
    field.DrawExplosions(graphics);
    timer.Draw(graphics);
    items.Draw(graphics);
    score.Draw(graphics);
}

// The end.

void Match3Board::AfterFinishEffect() {
    score.FinishEffects();
    ShowStatsDialog();
}

// The base calls this again whenever the board gets the focus back. A replay has only the talk.
void Match3Board::PlayEndSequence() {
    if (!IsLevelFinished() || endPictures.IsFinished()) BaseBoard::PlayEndSequence();
    else if (!endPictures.IsShowing()) endPictures.Restart();
}

}
