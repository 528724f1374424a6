#include "game/boards/talk/Characters.h"
#include "game/ispy/layers/Layer.h"
#include "game/minigames/match3/duel/CoinRemover.h"
#include "game/minigames/match3/duel/K7Match3Turns.h"
#include "game/minigames/match3/rules/Match3Matcher.h"
#include "game/shell/BaseApp.h"

using namespace GameMatch3;

// The player's move.

bool K7Match3Turns::IsPlayersMove() const {
    return state == State::Play && !solved && !turnIsOpen && rules.GetMover() == Side::Player && CanUseHint();
}

void K7Match3Turns::MouseDown(int mouseX, int mouseY, int clickCode) {
    K7MinigameBoard::MouseDown(mouseX, mouseY, clickCode);
    if (clickCode < 1 || clickCode == 3 || !IsPlayersMove()) return;
    Match3Element* element = field->ElementAt({mouseX, mouseY});
    if (!element || element == field->selection.GetSelected()) field->selection.Clear();
    else if (field->CanSwapWith(element)) StartSwap(*element);
    else field->Select(*element);
}

void K7Match3Turns::MouseDrag(int mouseX, int mouseY) {
    const Match3Element* element = field->ElementAt({mouseX, mouseY});
    if (IsPlayersMove() && field->CanSwapWith(element)) StartSwap(*element);
}

void K7Match3Turns::StartSwap(const Match3Element& target) {
    turnIsOpen = true;
    field->StartSwap(target);
}

// The opponent's move. Settle has made sure that there is one.

void K7Match3Turns::OnSpeakerChanged(int index) {
    if (state == State::Play && index == Side::Opponent && rules.GetMover() == Side::Opponent) MakeOpponentMove();
}

void K7Match3Turns::MakeOpponentMove() {
    turnIsOpen = true;
    const auto moves = DuelRules::RankMoves(field->grid.GetTypes());
    if (moves.empty()) return;
    const auto& move = rules.ChooseForOpponent(moves);
    field->swapper.Start(move.first, move.second);
}

// What follows from either.

void K7Match3Turns::OnSwapFinished() {
    field->swapper.Finish();
    if (ResolveMatches() == 0) field->swapper.SwapBack();
}

int K7Match3Turns::ResolveMatches() {
    app.WriteToLogFile("start finding matches");
    if (!progressLayers[rules.GetMover()].empty()) coinRemover->destination = NextCoinTarget(rules.GetMover());
    coinsInPass = 0;
    const int count = field->grid.FindMatches(this);
    if (count == 0) return 0;
    rules.CountPass(count, coinsInPass);
    app.PlayEffectSound(coinsInPass > 0 ? "match_coins" : count > Match3Matcher::cShortestLine ? "match4" : "match3");
    return count;
}

void K7Match3Turns::OnMatch(Match3Element& element) {
    coinsInPass += element.type == DuelRules::cCoinType;
    field->Remove(element);
}

void K7Match3Turns::OnTypeRemoved(const std::string&) {
    rules.OnCoinsArrived();
    ShowProgress(rules.GetMover());
}

void K7Match3Turns::OnRemovalFinished() {
    if (IsLevelFinished()) return;
    app.WriteToLogFile("Group removed");
    field->CloseGaps();
}

// A position without a move is thrown away first; the turn stays open until the new elements have landed.
void K7Match3Turns::Settle() {
    if (ListMoves(field->grid.GetTypes()).empty()) return field->StartShuffle();
    turnIsOpen = false;
    if (rules.EndTurn() == DuelRules::Next::OtherSide && characters) characters->SetActive(rules.GetMover());
    else if (rules.GetMover() == Side::Opponent) MakeOpponentMove();
}

// The purses.

void K7Match3Turns::ShowProgress(Side side) {
    int lit = rules.CountLit(side, int(progressLayers[side].size()));
    for (ispy::Layer* layer : progressLayers[side]) layer->visible = lit-- > 0;
}

FloatPoint K7Match3Turns::NextCoinTarget(Side side) const {
    const std::vector<ispy::Layer*>& layers = progressLayers[side];
    const auto hidden = std::ranges::find(layers, false, &ispy::Layer::visible);
    return (hidden == layers.end() ? layers.back() : *hidden)->GetPosition();
}
