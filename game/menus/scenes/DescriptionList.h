#pragma once
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "game/graphic/nodes/Graphic.h"

class BaseApp;

// Texts and pictures that come and go together. They begin unseen.
class DescriptionList {
public:
    void Load(BaseApp& app, const XmlNode& parent);                      // its "Description" texts, each at its "pos"
    float LoadColumn(BaseApp& app, const XmlNode& parent, Rect column);  // one below the other; returns where they end

    void ShowNow();
    void FadeItems(bool in);
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

    std::vector<Lumo::Ref<graphic::Graphic>> items;

private:
    void Add(const Lumo::Ref<graphic::Graphic>& item, FloatPoint corner);
};
