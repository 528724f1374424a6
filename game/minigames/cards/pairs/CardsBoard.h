#pragma once
#include <memory>

#include "game/boards/BaseBoard.h"
#include "game/boards/FourStateButton.h"
#include "game/boards/finish/ShowingPictures.h"
#include "game/boards/panels/InterfaceItems.h"
#include "game/boards/panels/InterfaceScore.h"
#include "game/boards/panels/InterfaceTimer.h"
#include "game/boards/panels/MinigameInterfaceHint.h"
#include "game/boards/panels/MinigamesButtons.h"
#include "game/graphic/particles/TParticlesWrapperVector.h"
#include "game/minigames/cards/StillPicture.h"
#include "game/minigames/cards/pairs/Cards.h"

// The screen of the pairs solitaire, with clock, score and shuffle button. A player who is left without a move and
// without a shuffle may give up, which ends the level like a win; without a button for that, it ends by itself.
class CardsBoard : public BaseBoard, private CardsHandler, private ShowingPicturesHandler {
public:
    // Throws when the level file cannot be read, or lays no card on the table.
    CardsBoard(BaseApp& app, const std::string& levelFile, const std::string& layoutFile);

    std::string GetSubtype() const override { return "Solitaire"; }
    void OnStartDialogFinished() override;

    void Update() override;
    using BaseBoard::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;
    void ButtonReleased(int) override { ShowEndPictures(); }  // the loss button
    bool OnUseHint() override;                                // the shuffle button

    void DrawGame(Lumo::Graphics& graphics) override;
    void DrawInterface(Lumo::Graphics& graphics) override;

    bool IsLastMoveMade() const override { return endStarted || cards.IsTableEmpty(); }
    void AfterFinishEffect() override;

    const Cards& GetCards() const { return cards; }
    const MinigameInterfaceHint& GetShuffleButton() const { return shuffleButton; }
    const InterfaceItems& GetCounter() const { return counter; }
    bool IsStuck() const;
    bool HasEnded() const { return endStarted; }

private:
    CardsBoard(BaseApp& app, const std::string& levelFile, const std::string& layoutFile, XmlFile&& level);

    void OnPairRemoved(const CardGraphic& first, const CardGraphic& second) override;
    void OnShuffleFinished() override;
    void OnPicturesShown() override { StartLevelFinish(); }

    void UpdateAdvice();
    void UpdateEnd();
    void ShowEndPictures();

    Cards cards;
    StillPicture table, panel;
    ParticlesWrapperVector backgroundParticles;
    Lumo::Ref<graphic::Graphic> tableShadow;
    ShowingPictures endPictures;

    InterfaceTimer timer;
    InterfaceItems counter;
    InterfaceScore score;
    MinigamesButtons buttons{app, *this};
    MinigameInterfaceHint& shuffleButton{SetMinigameHint("shuffle")};
    std::unique_ptr<FourStateButton> lossButton;

    int stepsToDeckTip = 500, stepsToShuffleTip = 1000;  // 0: it will not come
};
