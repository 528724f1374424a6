#pragma once
#include <memory>
#include <vector>

#include "game/boards/CommonMenuWidget.h"

class XmlFile;

// A dialog over the whole screen whose controls slide with its picture. It deletes itself when it has closed, and
// closes at once when its layout leaves the player no way to do so. If the caller must know when it has closed, use a
// BoardDialog.
class LayoutDialog : public CommonMenuWidget {
public:
    explicit LayoutDialog(BaseApp& app);

    void OnAttached(Lumo::WidgetManager* manager) override;
    void OnDetached(Lumo::WidgetManager* manager) override;
    using Widget::Resize;
    void Resize(int x, int y, int width, int height) override;
    void Update() override;
    void Draw(Lumo::Graphics& graphics) override { DrawBackground(graphics); }
    void ButtonReleased(int id) final;
    void OnClosed() override;

protected:
    // Places are relative to the picture's corner, so load the picture first.
    void LoadPicture(XmlFile& layout, const std::string& openingSound);
    FourStateButton* AddButton(const XmlNode& element, int id,
                               const std::string& labelId);  // null if it could not be pressed
    template <class Control> Control* AddControl(std::unique_ptr<Control> control, const Rect& place) {
        Control* added = control.get();
        added->Resize(place);
        controls.push_back({std::move(control), {place.x, place.y}});
        return added;
    }
    Point& PlaceOf(const Lumo::Widget& control);

    virtual void OnButton(int id) = 0;  // only while it rests
    virtual bool HasWayOut() const = 0;
    virtual void OnNoWayOut() {}

    struct PlacedControl {
        std::unique_ptr<Lumo::Widget> widget;
        Point place;
    };
    std::vector<PlacedControl> controls;  // beside the dialog in the tree, not inside it
};

// Puts a dialog on the screen, which owns it from then on.
void OpenDialog(BaseApp& app, std::unique_ptr<CommonMenuWidget> dialog);
