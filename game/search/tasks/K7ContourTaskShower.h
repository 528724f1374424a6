#pragma once
#include "game/search/tasks/K7TaskShowerBase.h"

// Lists each thing to find by its outline, in a cell of its own.
class K7ContourTaskShower : public K7TaskShowerBase {
public:
    K7ContourTaskShower(ispy::Interface& play, const XmlNode& element);

private:
    Face GetFace(const ispy::TaskData& task) const override;
    void DrawFace(Lumo::Graphics& graphics, const Face& face, const Rect& area) const override;

    Color color;
};
