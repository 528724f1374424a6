#include "game/minigames/cards/fortunes/Omens.h"

#include "framework/app/basics/Helpers.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/nodes/ImageGraphic.h"
#include "game/minigames/RandomShuffle.h"
#include "game/shell/texts/Texts.h"

static Omens::Picture LoadLargeOmen(const std::string& path) {
    const Omens::Picture picture = MakeImageGraphic(path);
    picture->SetTopLeft(293, 90);
    return picture;
}

Omens::Omens(XmlFile& level, const Texts& textTable) : sphere(LoadLargeOmen("minigames/divination/shar")) {
    for (XmlNode text = level.GetChild("Divination"); text.IsValid(); text.Next())
        texts.push_back(ReadLocalizedAttribute(textTable, text, "text"));
    for (XmlNode set = level.GetChild("StarsList").GetChild("StarSet"); set.IsValid(); set.Next()) {
        starSets.push_back({ReadLocalizedAttribute(textTable, set, "name"), LoadLargeOmen(set.GetString("path"))});
        for (XmlNode star = set.GetChild("Star"); star.IsValid(); star.Next())
            starSets.back().stars.push_back(ReadLocalizedAttribute(textTable, star, "name"));
    }
    for (XmlNode card = level.GetChild("card"); card.IsValid(); card.Next())
        cards.push_back(MakeImageGraphic(card.GetString("face")));
}

template <class T> static T AnyOmenOf(const std::vector<T>& all) {
    return all.empty() ? T{} : all[size_t(Rand(int(all.size())))];
}

Omens::Fortune Omens::Choose(FortunePlace place) const {
    Fortune fortune{AnyOmenOf(texts), "", {}};
    if (place == FortunePlace::Stars) ChooseStar(fortune);
    else if (place == FortunePlace::Cards) ChooseCards(fortune);
    else fortune.pictures = {sphere};
    return fortune;
}

void Omens::ChooseStar(Fortune& fortune) const {
    if (starSets.empty()) return;
    const StarSet set = AnyOmenOf(starSets);
    fortune.star = AnyOmenOf(set.stars) + set.name;
    fortune.pictures = {set.picture};
}

void Omens::ChooseCards(Fortune& fortune) const {
    constexpr FloatPoint corners[] = {{380, 155}, {455, 105}, {520, 185}};
    fortune.pictures = cards;
    RandomShuffle(fortune.pictures);
    if (cards.size() > std::size(corners)) fortune.pictures.resize(std::size(corners));
    for (size_t i = 0; i < fortune.pictures.size(); ++i) fortune.pictures[i]->SetTopLeft(corners[i].x, corners[i].y);
}
