#include "game/graphic/Decorations.h"

#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/FloatEffector.h"
#include "game/graphic/nodes/ImageGraphic.h"

Lumo::Ref<graphic::Graphic> MakeMovingGraphic(const XmlNode& element) {
    const auto picture = MakeImageGraphic(element.GetString("path"));
    picture->SetTopLeft(0, 0);
    const Rect offsets = ReadXmlRect(element, "x", "y", "w", "h");
    picture->AddEffector(new graphic::FloatEffector({0, 1, true}, offsets, ReadFloatCoordinate(element, "speed")));
    return picture;
}

void LoadBackgroundParticles(const XmlNode& element, ParticlesWrapperVector& all) {
    for (XmlNode child = element.GetChild("Particle"); child.IsValid(); child.Next()) {
        all.Add(CreateParticlesFromXml(child, "path"));
        CenterParticlesOnScreen(*all.wrappers.back());
    }
}
