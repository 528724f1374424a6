#include "game/minigames/cards/engine/CardGame.h"

#include "framework/ui/WidgetManager.h"
#include "game/boards/BaseBoard.h"
#include "game/graphic/GameCursor.h"
#include "game/graphic/particles/ParticlesDelayWrapper.h"
#include "game/ispy/SceneSound.h"
#include "game/minigames/cards/engine/Motions.h"
#include "game/minigames/cards/engine/TableReaders.h"
#include "game/shell/BaseApp.h"

namespace cards {

void CardGame::LoadDeckAndEffects(const XmlNode& element, ispy::Level& scene, const CardList& deckCards) {
    deck.Load(element.GetChild("Deck"));
    deckHolder = PlaceHolder(element.GetChild("Deck"), scene, deck.position);
    for (Card* card : deckCards) deck.AddCard(*card);
    const XmlNode effects = element.GetChild("Effects");
    if (effects.HasAttribute("move")) dealParticles = CreateParticlesFromXml(effects, "move");
    highlight.Load(effects.GetChild("Highlight"));
}

void CardGame::Deal(Card* card, Group& pile, Card::Side side, bool withSound) {
    constexpr float flight = 0.5f;
    if (!card) return;
    if (withSound) ispy::PlaySceneSound("cards_deal");
    const FloatPoint from = card->GetPosition();
    pile.AddCard(*card);
    const FloatPoint to = card->GetPosition();
    card->ClearEffectors();
    card->SetCenter(from.x, from.y);
    GlideTo(*card, to, {0, flight});
    card->Turn(side);
    AddTrail(*card, 0, flight);
}

void CardGame::DealOverTable(Card* card, Group& pile, Card::Side side, bool withSound) {
    Deal(card, pile, side, withSound);
    if (card) animatedCards.Add(*card);
}

void CardGame::AddTrail(Card& card, float delay, float seconds) const {
    if (!dealParticles) return;
    card.effects.Add(std::make_unique<ParticlesDelayWrapper>(*dealParticles, seconds, delay), CardEffectList::Trail);
}

void CardGame::ShowEventClue(const std::string& name) { owner.ShowEventClue(name); }

void CardGame::HoverAgain() {
    const Lumo::WidgetManager* manager = owner.manager;
    if (manager) MouseMove(manager->lastMouseX, manager->lastMouseY);
}

void CardGame::ShowHand(bool hand) { gBaseApp->SetCursor(hand ? CursorHand : CursorPointer); }

}
