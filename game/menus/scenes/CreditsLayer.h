#pragma once
#include "game/ispy/layers/SpecLayer.h"
#include "game/menus/scenes/DescriptionList.h"

// The main menu's credits: a column of texts and pictures that rises through the screen.
class CreditsLayer : public ispy::SpecLayer {
public:
    CreditsLayer(BaseApp& app, const XmlNode& element);

    void Rewind() { scroll = 0; }
    void FadeItems(bool in) { column.FadeItems(in); }
    bool HasRunThrough() const { return scroll > totalHeight; }

    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;

private:
    DescriptionList column;
    float screenHeight;
    float speed;  // pixels a second
    float totalHeight;
    float scroll = 0;
};
