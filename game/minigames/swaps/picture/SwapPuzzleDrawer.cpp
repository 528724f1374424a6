#include "game/minigames/swaps/picture/SwapPuzzleDrawer.h"

#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/graphic/pictures/Colorized.h"

SwapPuzzleDrawer::SwapPuzzleDrawer(const XmlNode& element, const SwapPuzzleGrid& grid)
    : grid(grid),
      picture(LoadAppImageDefault(element.GetString("original_pic"))),
      astray(element.HasAttribute("astray") ? ReadColorAttribute(element, "astray") : Color(255, 128, 128)) {
    if (!picture || grid.width == 0) return;
    const Point corner = ReadXmlIntPair(element, "x", "y");
    cells = {corner.x, corner.y, picture->GetWidth() / grid.width, picture->GetHeight() / grid.height};
}

void SwapPuzzleDrawer::Draw(Lumo::Graphics& graphics) const {
    if (!cells.HasSize()) return;
    graphics.DrawImage(picture.Get(), cells.left, cells.top);
    const graphic::Colorized tinted(graphics, astray);
    for (const SwapPuzzleElement* tile : grid.GetAll()) DrawTile(graphics, *tile);
}

void SwapPuzzleDrawer::DrawTile(Lumo::Graphics& graphics, const SwapPuzzleElement& tile, Point shift) const {
    const Rect place = GetCellRect(tile.cell);
    const Rect source(tile.home.x * place.width, tile.home.y * place.height, place.width, place.height);
    graphics.DrawImage(picture.Get(), place.x + shift.x, place.y + shift.y, source);
}
