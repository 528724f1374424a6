#include "game/minigames/match3/duel/K7Match3Turns.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "game/boards/talk/Characters.h"
#include "game/frame/hints/HintEffects.h"
#include "game/graphic/XmlReaders.h"
#include "game/ispy/Level.h"
#include "game/ispy/SceneReaders.h"
#include "game/minigames/match3/duel/CoinRemover.h"
#include "game/minigames/match3/duel/Match3IspyLayer.h"
#include "game/shell/BaseApp.h"

using namespace GameMatch3;

K7Match3Turns::K7Match3Turns(BaseApp& app, const std::string& storyFile) : K7MinigameBoard(app, storyFile) {}

K7Match3Turns::~K7Match3Turns() = default;

// Loading.

bool K7Match3Turns::LoadGameFile(const std::string& path, XmlFile& game) {
    const bool hasScene = K7MinigameBoard::LoadGameFile(path, game);
    auto remover = std::make_unique<CoinRemover>(game.GetChild("Remover"), *this);
    coinRemover = remover.get();
    field = std::make_unique<Match3Field>(game, "start_coeff", std::move(remover), Point{app.width, app.height},
                                          *app.Sounds, *this);
    if (!hasScene || !field->CheckPlayable(game) || !HasCoins(game)) return false;
    if (game.GetChild("Remover").GetString("type") != DuelRules::cCoinType)
        TellProblem(game.GetChild("Remover"), "coins only count when the \"type\" of the \"Remover\" is \"6\"");
    LoadProgress(game.GetChild("Progress"));
    InsertField(game.GetChild("Match3"));
    return true;
}

bool K7Match3Turns::HasCoins(XmlFile& game) const {
    if (field->factory.Makes(DuelRules::cCoinType)) return true;
    TellProblem(game.GetChild("Element"), "no \"Element\" with a \"coeff\" has the type \"6\", so no coins will fall");
    return false;
}

void K7Match3Turns::LoadProgress(const XmlNode& node) {
    if (node.GetInt("max") < 1) TellProblem(node, "the \"max\" of \"Progress\" must be at least 1");
    const int maximum = std::max(node.GetInt("max"), 1);
    rules = {maximum, node.HasAttribute("limit") ? node.GetInt("limit") : DuelRules::GetUsualLimit(maximum)};
    for (Side side : {Side::Player, Side::Opponent}) {
        for (XmlNode item = node.GetChild("Item"); item.IsValid(); item.Next())
            if (ispy::Layer* layer = scene->RequireLayer(item, side == Side::Player ? "left" : "right"))
                progressLayers[side].push_back(layer);
        ShowProgress(side);
    }
}

void K7Match3Turns::InsertField(const XmlNode& node) {
    Rect clip = ispy::ReadSceneRect(node, "clip");
    if (clip.IsEmpty()) clip = {0, 0, app.width, app.height};
    scene->InsertLayer(std::make_unique<Match3IspyLayer>(*field, clip),
                       node.IsValid() ? node.GetString("before") : "[top]", ispy::Level::Before);
    failDialog = node.GetString("fail_dlg");
}

void K7Match3Turns::LoadGame(XmlFile& game, XmlFile&) {
    CharactersHandler* listener = this;
    characters = std::make_unique<Characters>(game.GetChild("Characters"), listener);
    characters->ResetAll();
    if (characters->GetCount() >= 2) return;
    characters.reset();
    state = State::Play;
}

// The way in: the characters come one by one, the player's last.

void K7Match3Turns::StartPlay() {
    K7MinigameBoard::StartPlay();
    if (!characters) return;
    introduced = characters->GetCount() - 1;
    characters->SetActiveHideNear(introduced);
}

void K7Match3Turns::OnAppeared() {
    if (state != State::Intro) return;
    if (--introduced >= 0) return characters->SetActiveHideNear(introduced);
    characters->SetActive(Side::Player);
    state = State::Play;
}

// Time.

void K7Match3Turns::UpdateGame(float seconds) {
    if (!CanUseHint()) return;
    scene->Update(seconds);
    field->Update(seconds);
    field->UpdateExplosions(seconds);
    if (state == State::Play && rules.GetWinner()) EndDuel();
    if (state == State::Play && !solved && turnIsOpen && field->IsAtRest()) Settle();
    UpdateHint(seconds);
    if (characters) characters->Update(seconds);
}

void K7Match3Turns::OnHintRequested(const std::string&) {
    constexpr int circleSize = 90;
    if (!IsPlayersMove()) return;
    const auto moves = DuelRules::RankMoves(field->grid.GetTypes());
    if (moves.empty()) return;
    auto centreOf = [this](Point cell) {
        const FloatPoint centre = field->cells.CellCentre(cell);
        return Point{int(centre.x), int(centre.y)};
    };
    StartHint().StartFlightTo(centreOf(moves.front().first), centreOf(moves.front().second), circleSize, circleSize);
}

// Drawing.

void K7Match3Turns::DrawGame(Lumo::Graphics& graphics) {
    scene->Draw(graphics);
    field->remover->Draw(graphics);
    if (characters) characters->Draw(graphics);
    field->DrawExplosions(graphics);
}

// The way out.

bool K7Match3Turns::DebugKey(int key) {
    if (key != 'F') return K7MinigameBoard::DebugKey(key);
    rules.LetOpponentWin();
    return true;
}

bool K7Match3Turns::IsLastMoveMade() const {
    const auto coins = std::ranges::count(field->GetComingMatches(), DuelRules::cCoinType,
                                          [](auto* element) { return element->type; });
    const std::optional<Side> winner = rules.GetComingWinner(int(coins));
    return solved || winner == Side::Player || (winner && failDialog.empty());
}

void K7Match3Turns::EndDuel() {
    state = State::Over;
    field->selection.Clear();
    if (rules.GetWinner() == Side::Opponent && !solved) app.PlayEffectSound("level_failed");
    characters ? characters->HideAll() : OnLeft();
}

void K7Match3Turns::OnLeft() {
    if (state != State::Over) return;
    if (rules.GetWinner() == Side::Opponent && !failDialog.empty() && !solved) PlayDialogByName(failDialog);
    if (IsTalking()) state = State::AskingToRetry;
    else solved = true;
}

void K7Match3Turns::OnYes() {
    if (state != State::AskingToRetry) return;
    state = State::Retrying;
    app.RestartLevel();
}

void K7Match3Turns::OnNo() { solved |= state == State::AskingToRetry; }

void K7Match3Turns::OnCharDialogFinished() {
    if (state == State::AskingToRetry) solved |= !IsTalking();  // the question may still wait for its turn
    else K7MinigameBoard::OnCharDialogFinished();
}
