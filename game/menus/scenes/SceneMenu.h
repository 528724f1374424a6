#pragma once
#include <optional>
#include <string>

#include "audio/AmbientsHolder.h"
#include "game/boards/CommonMenuWidget.h"
#include "game/ispy/Level.h"
#include "game/ispy/buttons/ISpyButtonContainer.h"

// Base of the menus that are a scene with buttons among its layers. Each has one button that leads on from it; when its
// layout offers none that can be pressed, a click outside all buttons does the same.
class SceneMenu : public CommonMenuWidget, public AmbientsHolder {
public:
    void UpdatePartial(float steps) override;
    void Draw(Lumo::Graphics& graphics) override;

    void MouseMove(int x, int y) override;
    void MouseDrag(int x, int y) override { MouseMove(x, y); }
    void MouseLeave() override { buttons.MouseLeave(); }
    using Widget::MouseDown, Widget::MouseUp;
    void MouseDown(int x, int y, int clickCode) override;
    void MouseUp(int x, int y, int clickCode) override;

    const ispy::Level& GetScene() const { return level; }
    const ISpyButton* FindButton(int id) const { return buttons.FindButton(id); }
    std::optional<Point> FindSpotOf(int id) const { return buttons.FindSpotOf(id, GetRect()); }
    virtual bool TakesClicks() const { return true; }

protected:
    SceneMenu(BaseApp& app, int wayOn);

    // The menu's own elements are in the scene's meta file.
    void LoadScene(const std::string& layout, XmlFile& meta, bool startObjects);
    ISpyButton* AddButton(const XmlNode& element);

    ispy::Level level;
    ISpyButtonContainer buttons;
    std::optional<int> wayOn;  // its id; none when the menu has a way on outside its scene
};
