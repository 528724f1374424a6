#include "game/menus/scenes/SceneMenu.h"

#include "framework/app/basics/TextUtils.h"
#include "game/boards/StepSeconds.h"
#include "game/shell/BaseApp.h"

SceneMenu::SceneMenu(BaseApp& app, int wayOn) : CommonMenuWidget(app), wayOn(wayOn) {
    Resize(0, 0, app.width, app.height);
}

void SceneMenu::LoadScene(const std::string& layout, XmlFile& meta, bool startObjects) {
    level.Load(layout, meta, startObjects);
    ambients = LoadAmbientSet(GetBaseName(layout), *app.Sounds);
}

ISpyButton* SceneMenu::AddButton(const XmlNode& element) {
    return buttons.Add(std::make_unique<ISpyButton>(this, element, level));
}

void SceneMenu::UpdatePartial(float steps) {
    level.Update(steps * cStepSeconds);
    if (ambients) ambients->UpdateAll(steps * cStepSeconds);
}

void SceneMenu::Draw(Lumo::Graphics& graphics) {
    if (level.drawOrder.empty() || level.drawOrder.front()->GetRect() != GetRect()) {
        graphics.SetColor(Color::Black);
        graphics.FillRect(0, 0, width, height);
    }
    level.Draw(graphics);
    if (!wayOn || FindButton(*wayOn)) return;
    graphics.SetFont(app.Font16.Get());
    graphics.SetColor(Color::White);
    WriteCenteredLine(graphics, height / 2, std::string("Click to go on."));
}

void SceneMenu::MouseMove(int mouseX, int mouseY) {
    if (TakesClicks()) buttons.MouseMove(mouseX, mouseY);
}

// The mouse may have come here while a dialog was in the way.
void SceneMenu::MouseDown(int mouseX, int mouseY, int clickCode) {
    if (!TakesClicks()) return;
    buttons.MouseMove(mouseX, mouseY);
    if (buttons.current && !buttons.current->IsDisabled()) buttons.MouseDown(mouseX, mouseY, clickCode);
    else if (wayOn && !FindSpotOf(*wayOn)) ButtonReleased(*wayOn);
}

void SceneMenu::MouseUp(int mouseX, int mouseY, int clickCode) {
    if (TakesClicks()) buttons.MouseUp(mouseX, mouseY, clickCode);
}

std::optional<Point> SceneMenu::FindSpotOf(int id) const {
    constexpr int step = 4;
    const ISpyButton* button = FindButton(id);
    if (!button || !button->GetCurrentLayer()) return std::nullopt;
    auto reaches = [&](Point at) { return button->HitTest(at.x, at.y) && buttons.ButtonAt(at.x, at.y) == button; };
    const Rect area = button->GetCurrentLayer()->GetRect().Intersection(GetRect());
    const Point middle{area.x + area.width / 2, area.y + area.height / 2};
    if (!area.IsEmpty() && reaches(middle)) return middle;
    for (Point at{0, area.y}; at.y < area.y + area.height; at.y += step)
        for (at.x = area.x; at.x < area.x + area.width; at.x += step)
            if (reaches(at)) return at;
    return std::nullopt;
}
