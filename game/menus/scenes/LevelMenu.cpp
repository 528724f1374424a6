#include "game/menus/scenes/LevelMenu.h"

#include "framework/app/xml/XmlFile.h"
#include "game/frame/buttons/IFaceButton.h"
#include "game/shell/BaseApp.h"

LevelMenu::LevelMenu(BaseApp& app, const std::string& boardName) : SceneMenu(app, Back), boardName(boardName) {
    buttons.scene = &level;
}

LevelMenu::~LevelMenu() = default;

void LevelMenu::AddButton(const XmlNode& element, Button usualId) {
    if (!element.IsValid()) return;
    ISpyButton* button = AddButton(element);
    if (!element.HasAttribute("id")) button->id = usualId;
}

void LevelMenu::LoadBackButton(XmlFile& meta) {
    if (meta.HasChild("BackBtn")) return AddButton(meta.GetChild("BackBtn"), Back);
    const XmlNode element = meta.GetChild("Back");
    if (!element.IsValid()) return;
    backButton = std::make_unique<IFaceButton>(app, element, this);
    if (!element.HasAttribute("id")) backButton->id = Back;
    if (backButton->id == Back && !backButton->GetRect().Intersection(GetRect()).IsEmpty()) wayOn.reset();
}

bool LevelMenu::IsAllOpen() const { return app.CheatMode || app.DeveloperMode; }

bool LevelMenu::HasCompleted(const std::string& levelName) const {
    return app.Profiles->GetCurrent().IsLevelCompleted(levelName);
}

void LevelMenu::OnAttached(Lumo::WidgetManager* newManager) {
    SceneMenu::OnAttached(newManager);
    if (backButton) AddWidget(backButton.get());
}

void LevelMenu::OnDetached(Lumo::WidgetManager* oldManager) {
    if (backButton) RemoveWidget(backButton.get());
    SceneMenu::OnDetached(oldManager);
}

void LevelMenu::ButtonReleased(int id) {
    if (id != Back) return OnEntry(id);
    app.ReturnScreen.clear();
    app.GoToMainMenu();
}

void LevelMenu::StartLevel(const std::string& levelName) {
    if (levelName.empty()) return;
    app.ReturnScreen = boardName;
    app.StartLevelNow(levelName);
}
