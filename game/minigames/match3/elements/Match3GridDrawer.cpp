#include "game/minigames/match3/elements/Match3GridDrawer.h"

namespace GameMatch3 {

static std::vector<Match3Element*> ListLyingAndSwapped(const Match3Grid& grid, const Match3Swapper& swapper) {
    std::vector<Match3Element*> all = grid.GetAll();
    if (swapper.IsActive()) all.insert(all.end(), {swapper.GetFirst(), swapper.GetSecond()});
    return all;
}

Rect Match3GridDrawer::ElementRect(const Match3Element& element, Point cell) const {
    return CellRect(element.look.width, element.look.height, cell);
}

void Match3GridDrawer::Place(Match3Element& element, Point cell, Point shift) const {
    const Rect rect = ElementRect(element, cell);
    element.SetPosition(
        {float(rect.x + shift.x) + 0.5f * float(rect.width), float(rect.y + shift.y) + 0.5f * float(rect.height)});
}

void Match3GridDrawer::Update(float seconds, const Match3Grid& grid, const Match3Swapper& swapper) const {
    for (Match3Element* element : ListLyingAndSwapped(grid, swapper)) {
        Place(*element, element->cell, swapper.IsSwapping(element->cell) ? swapper.GetShift(*element, *this) : Point{});
        element->Update(seconds);
    }
}

void Match3GridDrawer::Draw(Lumo::Graphics& graphics, const Match3Grid& grid, const Match3Swapper& swapper) const {
    for (Match3Element* element : ListLyingAndSwapped(grid, swapper)) element->Draw(graphics);
}

}
