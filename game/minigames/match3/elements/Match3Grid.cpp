#include "game/minigames/match3/elements/Match3Grid.h"

#include "game/minigames/match3/rules/Match3Matcher.h"

namespace GameMatch3 {

static TypeGrid DealTypes(int width, int height, const Match3ElementFactory& factory) {
    TypeGrid types(width, height);
    for (int x = 0; x < width; ++x)
        for (int y = 0; y < height; ++y) types.Set({x, y}, factory.PickType());

    constexpr size_t mostRedraws = 100'000;
    for (size_t redraws = 0; redraws < mostRedraws;) {
        const std::vector<Point> matched = Match3Matcher(types).FindLines();
        if (matched.empty()) break;
        for (Point cell : matched) types.Set(cell, factory.PickType());
        redraws += matched.size();
    }
    return types;
}

void Match3Grid::Fill(const Match3ElementFactory& factory) {
    const TypeGrid types = DealTypes(width, height, factory);
    for (int x = 0; x < width; ++x)
        for (int y = 0; y < height; ++y) Set({x, y}, factory.Create(types.Get({x, y})));
}

TypeGrid Match3Grid::GetTypes() const {
    TypeGrid types(width, height);
    for (const Match3Element* element : GetAll()) types.Set(element->cell, element->type);
    return types;
}

int Match3Grid::FindMatches(Match3Handler* handler) {
    const std::vector<Point> matched = Match3Matcher(GetTypes()).FindLines();
    if (handler)
        for (Point cell : matched) handler->OnMatch(*Get(cell));
    return int(matched.size());
}

}
