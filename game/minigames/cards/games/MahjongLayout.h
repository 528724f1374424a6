#pragma once
#include <deque>
#include <string>
#include <vector>

#include "game/minigames/cards/engine/Group.h"

namespace cards {

// The piles of the game "mahjong", and its rules: which piles are free, which are dealt to, and which make a pair.
class MahjongLayout {
public:
    struct Pile : Group {
        bool IsLocked() const;
        bool IsFound() const { return goal && Size() == 1 && !IsLocked(); }

        std::string name;
        bool goal = false;
        std::vector<const Pile*> lockers;  // the piles that lie on it
    };

    void Load(const XmlNode& game);
    bool CanBeDealt() const;  // every pile takes cards, and none lies under itself

    bool NeedsCard(const Pile& pile) const;  // only once the piles under it are full
    bool CanPair(const Group& one, const Group& other) const;
    bool HasMove(const Group& deck) const;  // now, or with any card that the deck can bring

    std::deque<Pile> piles;
    std::deque<Group> openPiles;  // beside the deck

private:
    void LoadLocks(const XmlNode& element, Pile& pile) const;
    bool IsOpenPile(const Group& pile) const;
};

}
