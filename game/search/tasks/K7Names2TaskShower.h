#pragma once
#include "framework/display/Graphics.h"
#include "game/graphic/XmlReaders.h"
#include "game/search/tasks/K7TaskShower.h"

// Lists two tasks at a time, in as many lines as they need.
class K7Names2TaskShower : public K7TaskShower {
public:
    K7Names2TaskShower(ispy::Interface& play, const XmlNode& element)
        : K7TaskShower(play, element, "Names2"), textWidth(ReadCoordinate(element.GetChild("Names2"), "w")) {
        if (const int height = ReadCoordinate(element.GetChild("Names2"), "h")) PlaceFaces(height);
    }

    bool Fits(const ispy::TaskData& task) const override {
        Lumo::Graphics measure;
        measure.SetFont(font.Get());
        return measure.GetWordWrappedHeight(textWidth, TaskText(task)) <= GetCellRect(0).height;
    }

private:
    void DrawFace(Lumo::Graphics& graphics, const Face& face, const Rect& area) const override {
        graphics.SetFont(font.Get());
        graphics.SetColor(face.color);
        const int textHeight = graphics.GetWordWrappedHeight(textWidth, face.text);
        const Rect box(area.x + (area.width - textWidth) / 2, area.y + (area.height - textHeight) / 2, textWidth,
                       textHeight);
        graphics.WriteWordWrapped(box, face.text, -1, 0);
    }

    int textWidth;
};
