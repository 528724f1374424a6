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
