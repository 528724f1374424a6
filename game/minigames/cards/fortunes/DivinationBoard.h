#pragma once
#include <memory>

#include "game/boards/BaseBoard.h"
#include "game/minigames/cards/fortunes/FortuneRoom.h"
#include "game/minigames/cards/fortunes/FortuneView.h"

namespace runesTrick {
class ParticlesWidget;
}

// The fortune-telling room: the player chooses a place, hears one fortune there and leaves for the main menu. It has
// no talk, and is never won.
class DivinationBoard : public BaseBoard {
public:
    DivinationBoard(BaseApp& app, const std::string& levelFile);  // throws when the file cannot be read
    ~DivinationBoard() override;

    void OnAttached(Lumo::WidgetManager* newManager) override;
    void OnDetached(Lumo::WidgetManager* oldManager) override;
    void PlayStartSequence() override {}

    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    void MouseMove(int x, int y) override;
    using BaseBoard::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;
    void ButtonReleased(int id) override;

    const FortuneRoom& GetRoom() const { return *room; }
    const FortuneView* GetView() const { return inside ? view.get() : nullptr; }

private:
    enum ButtonId { NextId, WallpaperId, MainMenuId };

    void LoadButtons(XmlFile& level);
    void Enter(FortunePlace place);
    void PlayMagic();
    void UpdateVoice();

    std::unique_ptr<FortuneRoom> room;
    std::unique_ptr<FortuneView> view;
    bool inside = false;
    float secondsToVoice = 5;

    std::unique_ptr<FourStateButton> nextButton, wallpaperButton, mainMenuButton;
    std::unique_ptr<runesTrick::ParticlesWidget> sphereShow;
};
