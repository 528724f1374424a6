#include "game/menus/scenes/K7MinigamesBoard.h"

#include "framework/app/xml/XmlFile.h"
#include "game/shell/BaseApp.h"

K7MinigamesBoard::K7MinigamesBoard(BaseApp& app, const std::string& layout) : LevelMenu(app, "Minigames Board") {
    XmlFile meta;
    LoadScene(layout, meta, true);
    for (XmlNode node = meta.GetChild("Minigame"); node.IsValid(); node.Next()) AddEntry(node);
    LoadBackButton(meta);
    AddButton(meta.GetChild("ExitBtn"), Exit);
}

void K7MinigamesBoard::AddEntry(const XmlNode& element) {
    const std::string levelName = element.GetString("minigame_name"), checkId = element.GetString("check_id");
    ISpyButton* button = AddButton(element);
    button->id = int(levelNames.size());
    button->SetDisabled(levelName.empty() || checkId.empty() || !(IsAllOpen() || HasCompleted(checkId)));
    levelNames.push_back(levelName);
}

void K7MinigamesBoard::OnEntry(int id) {
    if (id == Exit) app.Shutdown();
    else if (size_t(id) < levelNames.size()) StartLevel(levelNames[size_t(id)]);
}
