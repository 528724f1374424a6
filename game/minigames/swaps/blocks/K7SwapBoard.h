#pragma once
#include "game/frame/minigame/K7MinigameBoard.h"
#include "game/minigames/swaps/blocks/ClickOrder.h"
#include "game/minigames/swaps/blocks/SwapBlocks.h"

// A puzzle in a scene: first its blocks are swapped into place, then its buttons are clicked in order, and then the
// scene's own script has the last word.
class K7SwapBoard : public K7MinigameBoard {
public:
    enum class Stage { Swapping, Assembled, Clicking, OrderDone, Final };

    K7SwapBoard(BaseApp& app, const std::string& storyFile);
    ~K7SwapBoard() override;

    using K7MinigameBoard::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;
    void OnHintRequested(const std::string& hintType) override;
    bool IsLastMoveMade() const override;
    bool DebugKey(int key) override;  // F: on to the last stage

    void DrawGame(Lumo::Graphics& graphics) override;
    void OnDetached(Lumo::WidgetManager* oldManager) override;
    void OnLevelFinishing() override { FadeLightSound(); }  // a skip leaves the lights burning

    Stage GetStage() const { return stage; }
    const SwapBlocks& GetBlocks() const { return *blocks; }
    const ClickOrder& GetClickOrder() const { return *clickOrder; }

private:
    void LoadGame(XmlFile& game, XmlFile& interfaceFile) override;

    void UpdateGame(float seconds) override;
    void UpdateSwapping(float seconds);
    bool WaitForLights(float seconds);  // true once they have burnt and died
    void ClickBlock(const ispy::Layer* layer);
    void ClickButton(const ispy::Layer* layer);

    void EnterAssembled();
    void EnterClicking();
    void EnterOrderDone();
    void EnterFinal();
    void FadeLightSound();

    std::unique_ptr<SwapBlocks> blocks;
    std::unique_ptr<ClickOrder> clickOrder;
    Stage stage = Stage::Swapping;
    float burnTimeLeft = 0;
    float clickingHintTime = 0;
};
