#pragma once
#include <vector>

#include "framework/display/images/MemoryImage.h"
#include "game/minigames/cards/engine/Group.h"

// Makes and keeps blank cards of 72 by 100.
class CardBox {
public:
    CardBox() { blank->Create(72, 100); }

    cards::Card& Make(int value, int suit = 0) {
        return *made.emplace_back(new cards::Card(suit, value, blank, blank));
    }
    template <class Pile> Pile& Fill(Pile& pile, const std::vector<int>& values) {
        for (int value : values) pile.AddCard(Make(value));
        return pile;
    }

private:
    Lumo::Ref<Lumo::MemoryImage> blank = new Lumo::MemoryImage;
    std::vector<Lumo::Ref<cards::Card>> made;
};

template <class Thing> void RunFor(Thing& thing, float seconds) {
    for (int step = 0; step < int(seconds * 100 + 0.5f); ++step) thing.Update(0.01f);
}
