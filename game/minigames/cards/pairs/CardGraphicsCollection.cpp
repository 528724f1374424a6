#include "game/minigames/cards/pairs/CardGraphicsCollection.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "game/graphic/GameServices.h"
#include "game/graphic/particles/ParticlesAutoStopWrapper.h"

namespace cards_cf_trick {

CardGraphicsCollection::CardGraphicsCollection(const XmlNode& element) {
    const auto selected = CreateParticlesFromXml(element.GetChild("SelectedParticles"), "path");
    const auto turnEnd = LoadAutoStopParticles(element.GetChild("FlopEndParticles"));
    for (XmlNode card = element.GetChild("card"); card.IsValid(); card.Next())
        cards.push_back(std::make_unique<CardGraphic>(card, int(cards.size()) % cCardsPerSuit, *selected, *turnEnd));
    if (cards.size() != cCardsPerSuit * cSuits) TellProblem(element, "a deck has 52 cards");
    if (auto* services = graphic::GameServices::Current())
        services->LoadEffectSound("sounds/card_turn.ogg", "card_flop");
}

CardGraphic* CardGraphicsCollection::Find(int value, int suit) const {
    const size_t index = size_t(cCardsPerSuit * suit + value);
    return index < cards.size() && cards[index]->HasPictures() ? cards[index].get() : nullptr;
}

void CardGraphicsCollection::Update(float seconds) {
    for (const auto& card : cards) card->Update(seconds);
}

}
