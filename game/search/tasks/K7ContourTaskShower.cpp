#include "game/search/tasks/K7ContourTaskShower.h"

#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/ispy/Level.h"

K7ContourTaskShower::K7ContourTaskShower(ispy::Interface& play, const XmlNode& element)
    : K7TaskShowerBase(play, element, "Contours"), color(ReadColorAttribute(element.GetChild("Contours"), "color")) {
    constexpr auto kind = ispy::TaskData::Kind::Objects;
    for (ispy::Object* object : level.objects)
        if (object->isTaskObject) AddTask(object->taskName = object->name, object, kind, false);
    for (const ispy::Level::Task& task : level.tasks)
        if (!task.hidden) AddTask(task.name, task.object, kind, false);
}

K7ContourTaskShower::Face K7ContourTaskShower::GetFace(const ispy::TaskData& task) const {
    return task.objects.empty() ? Face() : Face{"", color, task.GetPicture()};
}

void K7ContourTaskShower::DrawFace(Lumo::Graphics& graphics, const Face& face, const Rect& area) const {
    if (!face.picture) return;
    const Rect place = FitRectInto(face.picture->GetWidth(), face.picture->GetHeight(), area);
    graphics.SetColorizeImages(true);
    graphics.SetColor(face.color);
    graphics.DrawImageStretched(face.picture.Get(), place.x, place.y, place.width, place.height);
}
