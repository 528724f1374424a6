#pragma once
#include <string>
#include <vector>

#include "game/graphic/nodes/Graphic.h"
#include "game/minigames/cards/fortunes/FortunePlace.h"

class Texts;
class XmlFile;

// All that a fortune can be made of.
class Omens {
public:
    using Picture = Lumo::Ref<graphic::Graphic>;
    struct Fortune {
        std::string text;
        std::string star;               // with its constellation
        std::vector<Picture> pictures;  // in their places
    };

    Omens(XmlFile& level, const Texts& textTable);

    Fortune Choose(FortunePlace place) const;  // at random; what the file lacks is left out

private:
    struct StarSet {
        std::string name;
        Picture picture;
        std::vector<std::string> stars{};
    };

    void ChooseStar(Fortune& fortune) const;
    void ChooseCards(Fortune& fortune) const;

    std::vector<std::string> texts;
    std::vector<StarSet> starSets;
    std::vector<Picture> cards;
    Picture sphere;
};

// More than five minutes must pass between two fortunes. Both are minutes of the day; `now` < `last` means a new day.
constexpr bool IsFortuneAllowed(int now, int last) { return now < last || now - 5 > last; }
