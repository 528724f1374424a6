#include "game/minigames/swaps/picture/GridSelection.h"

#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"

GridSelection::GridSelection(const XmlNode& element, const GridDrawer& cells)
    : cells(cells),
      frameSize(ReadXmlIntPair(element, "width", "height")),
      frame(LoadAppImageDefault(element.GetString("path"))),
      particles(element.GetString("particle")) {}

void GridSelection::Update(float seconds) {
    if (cell) {
        const FloatPoint centre = cells.CellCentre(*cell);
        particles.Resume();
        particles.MoveTo(centre.x, centre.y);
    } else {
        particles.Stop();
    }
    particles.Update(seconds);
}

void GridSelection::Draw(Lumo::Graphics& graphics) const {
    particles.Draw(graphics);
    if (!cell || !frame) return;
    const Rect place = cells.CellRect(frameSize.x, frameSize.y, *cell);
    graphics.DrawImageStretched(frame.Get(), place.x, place.y, place.width, place.height);
}
