#pragma once
#include <memory>
#include <string>

#include "game/menus/scenes/SceneMenu.h"

class IFaceButton;

// Base of the menus that start single levels outside the story. Those levels lead back to their menu.
class LevelMenu : public SceneMenu {
public:
    enum Button { Back = 200, Exit };

    ~LevelMenu() override;

    void OnAttached(Lumo::WidgetManager* manager) override;
    void OnDetached(Lumo::WidgetManager* manager) override;
    void ButtonReleased(int id) override;

protected:
    LevelMenu(BaseApp& app, const std::string& boardName);

    void LoadBackButton(XmlFile& meta);
    void AddButton(const XmlNode& element, Button usualId);
    using SceneMenu::AddButton;
    bool IsAllOpen() const;  // to cheats and developers
    bool HasCompleted(const std::string& levelName) const;

    virtual void OnEntry(int id) = 0;
    void StartLevel(const std::string& levelName);

private:
    std::string boardName;
    std::unique_ptr<IFaceButton> backButton;  // when the scene has none
};
