#pragma once
#include "framework/display/Font.h"
#include "game/search/tasks/K7TaskShowerBase.h"

// Lists tasks by name, with how many are left. "Names8" and "Names4" lay out its cells.
class K7TaskShower : public K7TaskShowerBase {
public:
    K7TaskShower(ispy::Interface& play, const XmlNode& element, const char* cellsName = "Names8");

    virtual std::string TaskText(const ispy::TaskData& task) const { return task.GetCountedName(); }
    virtual bool Fits(const ispy::TaskData& task) const {
        return font->StringWidth(TaskText(task)) <= GetCellRect(0).width;
    }

protected:
    Face GetFace(const ispy::TaskData& task) const override;
    void DrawFace(Lumo::Graphics& graphics, const Face& face, const Rect& area) const override;

    Lumo::Ref<Lumo::Font> font;

private:
    Color color, scriptedColor;
};
