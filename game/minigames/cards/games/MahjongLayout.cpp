#include "game/minigames/cards/games/MahjongLayout.h"

#include <algorithm>
#include <set>

#include "framework/app/basics/TextUtils.h"
#include "game/minigames/cards/engine/TableReaders.h"
#include "platform/system/Text.h"

namespace cards {

void MahjongLayout::Load(const XmlNode& game) {
    const FloatPoint shift = ReadPair(game, "offset");
    for (XmlNode element = game.GetChild("Group"); element.IsValid(); element.Next()) {
        Pile& pile = piles.emplace_back();
        pile.Load(element);
        pile.position = AddPoints(pile.position, shift);
        pile.name = element.GetString("name");
        pile.goal = element.GetBool("goal");
    }
    XmlNode group = game.GetChild("Group");
    for (Pile& pile : piles) {
        LoadLocks(group, pile);
        group.Next();
    }
    for (XmlNode element = game.GetChild("Opened"); element.IsValid(); element.Next()) {
        openPiles.emplace_back().Load(element);
        openPiles.back().count = 0;
    }
}

void MahjongLayout::LoadLocks(const XmlNode& element, Pile& pile) const {
    std::vector<std::string> pieces;
    Tokenize(pieces, element.GetString("lock"), ",;");
    for (const std::string& piece : pieces) {
        const std::string name = platform::Trim(piece);
        if (name.empty()) continue;
        const auto locker = std::ranges::find(piles, name, &Pile::name);
        if (Require(locker != piles.end(), element, "there is no pile \"" + name + "\""))
            pile.lockers.push_back(&*locker);
    }
}

// Takes the layout down as a player would.
bool MahjongLayout::CanBeDealt() const {
    std::set<const Pile*> gone;
    auto isGone = [&](const Pile* pile) { return gone.contains(pile); };
    for (bool goesOn = true; goesOn;) {
        goesOn = false;
        for (const Pile& pile : piles)
            if (pile.count > 0 && std::ranges::all_of(pile.lockers, isGone)) goesOn |= gone.insert(&pile).second;
    }
    return gone.size() == piles.size();
}

bool MahjongLayout::Pile::IsLocked() const { return !std::ranges::all_of(lockers, &Group::IsEmpty); }

bool MahjongLayout::NeedsCard(const Pile& pile) const {
    auto waitsUnder = [&](const Pile& other) {
        return !other.IsFull() && std::ranges::count(other.lockers, &pile) > 0;
    };
    return !pile.IsFull() && std::ranges::none_of(piles, waitsUnder);
}

bool MahjongLayout::IsOpenPile(const Group& pile) const {
    return std::ranges::any_of(openPiles, [&](const Group& open) { return &open == &pile; });
}

bool MahjongLayout::CanPair(const Group& one, const Group& other) const {
    if (&one == &other || one.IsEmpty() || other.IsEmpty()) return false;
    return one.TopCard()->value == other.TopCard()->value && !(IsOpenPile(one) && IsOpenPile(other));
}

bool MahjongLayout::HasMove(const Group& deck) const {
    std::set<int> values;
    for (const Card* card : deck.cards) values.insert(card->value);
    for (const Group& pile : openPiles)
        for (const Card* card : pile.cards) values.insert(card->value);
    for (const Pile& pile : piles)
        if (!pile.IsEmpty() && !pile.IsLocked() && !values.insert(pile.TopCard()->value).second) return true;
    return false;
}

}
