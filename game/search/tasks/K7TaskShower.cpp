#include "game/search/tasks/K7TaskShower.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "game/graphic/XmlReaders.h"
#include "game/ispy/Level.h"
#include "game/shell/BaseApp.h"

K7TaskShower::K7TaskShower(ispy::Interface& play, const XmlNode& element, const char* cellsName)
    : K7TaskShowerBase(play, element, cellsName) {
    const XmlNode layout = element.GetChild(cellsName);
    font = app.LoadCachedFont((layout.HasAttribute("font") ? layout : element).GetString("font"));
    color = ReadColorAttribute(layout, "color");
    scriptedColor = ReadColorAttribute(layout, "task_color");
    LoadTasks();
    for (const ispy::TaskData& task : tasks)
        if (!task.hidden && task.displayName.empty())
            TellProblem(level.path, "the task \"" + task.name + "\" has no name to show");
}

K7TaskShower::Face K7TaskShower::GetFace(const ispy::TaskData& task) const {
    return {TaskText(task), task.kind == ispy::TaskData::Kind::Objects ? color : scriptedColor};
}

void K7TaskShower::DrawFace(Lumo::Graphics& graphics, const Face& face, const Rect& area) const {
    graphics.SetFont(font.Get());
    graphics.SetColor(face.color);
    graphics.WriteString(face.text, area.x, area.y + font->GetAscent() + (area.height - font->GetHeight()) / 2,
                         area.width, 0);
}
