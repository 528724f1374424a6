#pragma once
#include <string>
#include <vector>

#include "game/graphic/particles/ParticlesWrapper.h"
#include "game/menus/dialogs/LayoutDialog.h"

// A few buttons that open web addresses; one without an address closes the dialog.
class ExtrasMenuBoard : public LayoutDialog {
public:
    ExtrasMenuBoard(BaseApp& app, const std::string& layout);

    void OnAttached(Lumo::WidgetManager* manager) override;
    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    void OnClosed() override;

private:
    void OnButton(int id) override;
    bool HasWayOut() const override;

    std::vector<std::string> links;  // by button: elements of "cfg.xml"
    std::unique_ptr<ParticlesWrapper> particles;
};
