#pragma once
#include <memory>
#include <string>

#include "game/graphic/particles/ParticlesWrapper.h"
#include "game/ispy/buttons/ISpyButton.h"
#include "game/menus/scenes/DescriptionList.h"

// One card game of the divination room. Under the mouse it sparkles, and its description takes the place of the room's.
class DivinationBtn : public ISpyButton {
public:
    DivinationBtn(BaseApp& app, Lumo::ButtonListener* listener, const XmlNode& element, ispy::Level& scene,
                  DescriptionList& roomDescription);

    void MouseEnter() override;
    void MouseLeave() override;
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;  // whatever is not a layer of the scene

    const std::string levelName;
    const std::string divinationId;  // chooses the reading at the game's end
    const std::string checkId;       // the level that opens it

private:
    DescriptionList descriptions;
    DescriptionList& roomDescription;
    std::unique_ptr<ParticlesWrapper> particles;
    ispy::Layer* scaleLayer = nullptr;
};
