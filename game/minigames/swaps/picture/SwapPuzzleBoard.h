#pragma once
#include "game/boards/BaseBoard.h"
#include "game/boards/panels/InterfaceItems.h"
#include "game/boards/panels/InterfaceScore.h"
#include "game/boards/panels/InterfaceTimer.h"
#include "game/boards/panels/MinigameInterfaceHint.h"
#include "game/boards/panels/MinigamesButtons.h"
#include "game/minigames/swaps/picture/GridSelection.h"
#include "game/minigames/swaps/picture/SwapPuzzleMatcher.h"
#include "game/minigames/swaps/picture/SwapPuzzleRemover.h"
#include "game/minigames/swaps/picture/SwapPuzzleSwapperDrawer.h"

// A picture cut into tiles and shuffled. Any two may change places; one that comes home scores and stays.
class SwapPuzzleBoard : public BaseBoard, private GridSwapperHandler, private SwapPuzzleMatcherHandler {
public:
    SwapPuzzleBoard(BaseApp& app, const std::string& levelFile, const std::string& layoutFile);

    using BaseBoard::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;
    bool OnUseHint() override;
    void Update() override;
    void DrawGame(Lumo::Graphics& graphics) override;
    void DrawInterface(Lumo::Graphics& graphics) override;

    bool IsLastMoveMade() const override { return state != State::Loading && grid.IsEmpty(); }
    int GetComingPoints() const override { return IsLastMoveMade() && swapper.IsActive() ? 2 * cTilePoints : 0; }
    void OnClueDialogClosed() override;
    void AfterFinishEffect() override;

    const SwapPuzzleGrid& GetGrid() const { return grid; }  // the tiles that are not at home, except two that glide
    const SwapPuzzleDrawer& GetDrawer() const { return drawer; }
    const GridSelection& GetSelection() const { return selection; }
    const InterfaceItems& GetItems() const { return items; }
    bool IsSwapping() const { return swapper.IsActive(); }

private:
    enum class State { Loading, Play, End };
    static constexpr int cTilePoints = 300;

    SwapPuzzleBoard(BaseApp& app, const std::string& levelFile, const std::string& layoutFile, XmlFile&& file);
    void Deal(XmlFile& file);
    void ClickCell(Point cell);
    void UpdatePlay();
    void OnSwapFinished() override;
    void OnTileInPlace(Point cell) override;

    State state = State::Loading;
    SwapPuzzleGrid grid;
    SwapPuzzleMatcher matcher{grid};
    SwapPuzzleDrawer drawer;
    GridSelection selection;
    GridSwapper<SwapPuzzleElement> swapper;
    SwapPuzzleSwapperDrawer swapperDrawer;
    SwapPuzzleRemover remover;

    Lumo::Ref<Lumo::Image> background, table, interfacePicture;
    ParticlesWrapperVector backgroundParticles;
    Lumo::Ref<graphic::Graphic> tableShadow;

    InterfaceTimer timer;
    InterfaceItems items;
    InterfaceScore score;
    MinigamesButtons buttons;
    MinigameInterfaceHint& hintButton{SetMinigameHint("hint")};
};
