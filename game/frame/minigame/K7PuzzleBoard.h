#pragma once
#include "game/boards/BaseBoard.h"
#include "game/frame/K7InterfaceElements.h"

class FinishEffect;

// What minigames and tricks share: the play frame, and their end. A game only says that it is `solved`; then come its
// finish effect, its scene's finish actions, perhaps the continue button, and the win.
class K7PuzzleBoard : public BaseBoard, public K7InterfaceElements {
public:
    K7PuzzleBoard(BaseApp& app, const std::string& storyFile, const char* tag);

    virtual void LoadInterface(const std::string& path);  // by the factory, right after construction

    void OnAttached(Lumo::WidgetManager* newManager) override;
    void OnDetached(Lumo::WidgetManager* oldManager) override;
    void StartPlay() override;

    void Update() override;
    void UpdatePartial(float steps) override;
    using BaseBoard::Draw;
    void DrawInterface(Lumo::Graphics& graphics) override;
    void MouseMove(int x, int y) override;
    using BaseBoard::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;
    void ButtonReleased(int id) override { OnInterfaceCommand(id); }

    void SetInterfaceBlocked(bool on) override { SetInterfaceLock(LockContinueButton, on); }
    bool IsLastMoveMade() const override { return solved; }  // a game may know it earlier
    void WriteJournal() override;
    void RunFinishActions() override;
    void CreateLevelFinishedEffect() override { CreateWavedFinishEffect(); }
    void AfterFinishEffect() override { Complete(); }

    bool solved = false;

protected:
    // What each game adds. If its scene does not load, the level ends without a win, but LoadGame still runs.
    virtual bool LoadGameFile(const std::string& path, XmlFile& game);
    virtual void LoadGame(XmlFile& /*game*/, XmlFile& /*interfaceFile*/) {}
    virtual void UpdateGame(float /*seconds*/) {}  // also while paused
    virtual bool IsGoalReached() const;            // called once solved: whether the last animation is over
    virtual void OnInterfaceCommand(int id);

    virtual void LoadPanels(XmlFile& game, XmlFile& interfaceFile) = 0;

    FinishEffect* solvedEffect = nullptr;  // the game's own; it starts by itself once solved
    bool continueAfterSolve = false;

private:
    void UpdateEnd();

    const char* frameTag;
    bool endWaits = false;  // for a zoom that the finish actions have started
};
