#pragma once
#include <memory>
#include <string>

#include "game/graphic/ZoomHandler.h"
#include "game/graphic/particles/ParticlesWrapper.h"
#include "game/ispy/actions/board/SpecialClickWidget.h"
#include "game/ispy/objects/ActionList.h"

namespace ispy {

// Holds a zoom until the player clicks the place that it shows, and runs a script when the zoom is over.
class ISpyZoomActionHandler : public ZoomHandler, private Lumo::ButtonListener {
public:
    ISpyZoomActionHandler(Object& owner, const XmlNode& zoom);

    ZoomState OnZoomState(ZoomState state) override;
    ZoomState Update(ZoomState state, float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;
    bool BlocksInput() const override { return true; }

private:
    void LoadClickArea(const XmlNode& click);
    bool AwaitClick();  // false when there is nothing to click
    void ButtonReleased(int id) override;

    Object& owner;
    ActionList actions;
    std::string zoomOutSound;
    std::unique_ptr<SpecialClickWidget> clickWidget;
    std::unique_ptr<ParticlesWrapper> particles;  // mark the place
    bool clicked = false;
};

}
