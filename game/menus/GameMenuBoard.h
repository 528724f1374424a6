#pragma once
#include <memory>
#include <string>

#include "game/boards/dialogs/BoardDialog.h"

// The pause menu. It pauses the board under it by holding the focus. There is one at most, and it deletes itself.
class GameMenuBoard : public BoardDialog {
public:
    static void Open(BaseApp& app, const std::string& layoutPath);  // does nothing while one is open
    static GameMenuBoard* GetOpen() { return open; }
    static void CloseGlobal();  // at once

    void OnDetached(Lumo::WidgetManager* manager) override;
    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    void ButtonReleased(int id) override;
    void OnConfirmOk() override;

private:
    enum ButtonId { ResumeId, OptionsId, LevelMapId, MainMenuId };

    GameMenuBoard(BaseApp& app, const std::string& layoutPath);
    void OnShown() override;
    void Resume();
    void AskBeforeLeaving(ButtonId goal);
    void GoToLevelMapFromMenu();

    inline static GameMenuBoard* open = nullptr;
    std::unique_ptr<ParticlesWrapper> particles;  // may be null
    ButtonId pendingAction = ResumeId;            // waits for the player's answer
};
