#pragma once
#include <functional>
#include <vector>

#include "framework/app/xml/XmlFile.h"
#include "game/boards/CommonMenuWidget.h"
#include "game/boards/FourStateButton.h"
#include "game/boards/dialogs/ParticleSpawnerParams.h"

// Base of the panels that open over a board: a picture with buttons, perhaps with fireworks behind it. It takes all
// clicks. Its first button is the way on; that is always on the screen, and a layout without it is not shown at all.
// It tells whoever showed it that it has closed. A dialog that nobody waits for is a LayoutDialog.
class BoardDialog : public CommonMenuWidget {
public:
    void SetPosition(Point corner) { position = corner; }
    void Show(Lumo::WidgetManager* manager, std::function<void()> whenClosed);  // which is called once

    using Widget::Resize;
    void Resize(int x, int y, int width, int height) override;
    void Draw(Lumo::Graphics& graphics) override;
    void OnClosed() override;
    bool IsClosing() const { return closing; }

protected:
    explicit BoardDialog(BaseApp& app);

    void LoadPictureAndFireworks(XmlFile& layout);
    FourStateButton& LoadButton(const XmlNode& element, int id, const std::string& labelId);
    FourStateButton& AddButton(std::unique_ptr<FourStateButton> button, Point place);  // from the picture's corner
    virtual void OnShown() {}
    Point GetCorner() const;  // of the picture, as it slides

    Point position;
    ParticleSpawnerParams fireworks;

private:
    struct PlacedButton {
        std::unique_ptr<FourStateButton> button;
        Point place;
    };
    std::vector<PlacedButton> buttons;
    std::function<void()> whenClosed;
};
