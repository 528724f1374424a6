#include "game/minigames/match3/elements/Match3Selection.h"

#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"

namespace GameMatch3 {

Match3Selection::Match3Selection(const XmlNode& node, const GridDrawer& cells, const Match3ElementFactory& factory)
    : cells(cells),
      factory(factory),
      frameSize(ReadXmlIntPair(node, "width", "height")),
      frame(LoadAppImageDefault(node.GetString("path"))) {
    for (XmlNode child = node.GetChild("selection_particle"); child.IsValid(); child.Next())
        models.Add(CreateParticlesFromXml(child, "path"));
}

void Match3Selection::Select(Match3Element& element) {
    Clear();
    selected = &element;
    if (const size_t index = factory.IndexOfElementType(element); index < models.wrappers.size())
        element.AttachParticles(models.wrappers[index]->Clone());
}

void Match3Selection::Clear() {
    if (selected) selected->StopParticles();
    selected = nullptr;
}

void Match3Selection::Forget(const Match3Element& element) {
    if (&element == selected) Clear();
}

void Match3Selection::Draw(Lumo::Graphics& graphics) const {
    if (!selected || !frame) return;
    graphics.DrawImageRect(frame.Get(), cells.CellRect(frameSize.x, frameSize.y, selected->cell),
                           {0, 0, frame->GetWidth(), frame->GetHeight()});
}

}
