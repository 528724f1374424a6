#include "game/minigames/cards/games/FlyingFinal.h"

#include "game/graphic/effectors/MoveEffector.h"
#include "game/ispy/Level.h"
#include "game/ispy/SceneSound.h"
#include "game/ispy/layers/Layer.h"
#include "game/minigames/cards/engine/Motions.h"
#include "game/minigames/cards/engine/TableReaders.h"
#include "game/minigames/cards/games/Solitaire.h"

namespace cards {

void FlyingFinal::Load(const XmlNode& element, ispy::Level& scene) {
    flyingPile.position = ReadPair(element, "hidden");
    flyingPile.offset = ReadPair(element, "offset");
    const FloatPoint shown = ReadPair(element, "position");
    showStep = SubtractPoints(shown, flyingPile.position);
    leaveStep = SubtractPoints(ReadPair(element, "final"), shown);
    holder = PlaceHolder(element, scene, flyingPile.position);
    if (GetOwnHolder()) scene.TakeLayer(*holder);
    else if (holder && !holder->visible) holder = nullptr;  // the scene would never move it
}

void FlyingFinal::Fetch() {
    state = State::SlidingIn;
    if (!holder) return;
    const FloatPoint from = holder->GetPosition(), to = AddPoints(from, showStep);
    flyingPile.SetLeader(*holder->graphic);
    holder->graphic->AddEffector(new graphic::MoveEffector({0, 1}, from.x, from.y, to.x, to.y));
}

void FlyingFinal::Slide(FloatPoint step, State during) {
    state = during;
    if (!holder) return;
    flyingPile.SetLeader(*holder->graphic);
    GlideBy(*holder->graphic, step, {0, 1});
}

void FlyingFinal::Step(float seconds) {
    if (GetOwnHolder()) holder->Update(2 * seconds);
    flyingPile.Update(seconds);
    if (flyingPile.IsLeaderIdle()) Advance();
}

void FlyingFinal::Advance() {
    switch (state) {
    case State::SlidingIn: return Receive();
    case State::Receiving:
        if (game.animatedCards.IsEmpty()) OnLanded();
        return;
    case State::SlidingOut: state = State::Hidden; return;
    case State::Complete:
        if (game.CanLeave()) Slide(leaveStep, State::Leaving);
        return;
    case State::Leaving: state = State::Done; return;
    default: return;
    }
}

void FlyingFinal::Receive() {
    state = State::Receiving;
    while (Group* pile = flyingPile.Size() < CardGame::cFinalCards ? game.NextSourcePile() : nullptr)
        game.DealOverTable(pile->TakeTop(), flyingPile, Card::Face);
}

void FlyingFinal::OnLanded() {
    if (flyingPile.Size() == CardGame::cFinalCards) {
        ispy::PlaySceneSound("cards_disappear");
        state = State::Complete;
        return game.OnFinalComplete();
    }
    ispy::PlaySceneSound("div_card_sel");
    game.ShowEventClue("first_card_found");
    Slide(SubtractPoints({}, showStep), State::SlidingOut);
}

void FlyingFinal::Draw(Lumo::Graphics& graphics) const {
    if (GetOwnHolder()) holder->Draw(graphics);
    flyingPile.Draw(graphics);
}

}
