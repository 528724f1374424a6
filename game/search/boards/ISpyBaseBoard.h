#pragma once
#include <memory>
#include <string>

#include "game/boards/BaseBoard.h"
#include "game/ispy/Level.h"
#include "game/search/hands/Interface.h"
#include "game/search/tasks/ISpyTaskShower.h"

// Base of every hidden-object level: it holds the scene, passes it the mouse, and is won when nothing is left to find.
class ISpyBaseBoard : public BaseBoard {
public:
    // Without a file of its own, the tutorial is in the story's.
    ISpyBaseBoard(BaseApp& app, const std::string& storyFile, const std::string& tutorialFile);
    ~ISpyBaseBoard() override;
    void LoadLevel(const std::string& kind, const std::string& levelPath, const std::string& interfacePath);
    std::string GetBoardType() const override { return "ispy"; }

    void StartPlay() override;
    void Update() override;
    void UpdatePartial(float steps) override;

    void DrawGame(Lumo::Graphics& graphics) override { play->DrawScene(graphics); }
    void DrawInterface(Lumo::Graphics& graphics) override;
    void DrawEffects(Lumo::Graphics& graphics) override;

    using BaseBoard::MouseDown;
    using BaseBoard::MouseUp;
    void MouseEnter() override { play->UpdateCursor(); }
    void MouseMove(int x, int y) override;
    void MouseDown(int x, int y, int clickCode) override;
    void MouseDrag(int x, int y) override { play->MouseDrag(x, y); }
    void MouseUp(int x, int y, int clickCode) override;
    void MouseLeave() override { play->MouseLeave(); }
    bool DebugKey(int key) override;  // T lists all tasks, H hints

    void CatchUp() override;
    bool IsLastMoveMade() const override;
    void WriteJournal() override;
    void RunFinishActions() override { level->RunFinishActions(false); }
    void AfterFinishEffect() override { Complete(); }
    int GetStatistic(int index) const override { return play ? play->GetStatistic(index) : 0; }
    void SaveState(const std::string& path) override;

    ispy::Level& GetLevel() const { return *level; }
    ispy::Interface& GetInterface() const { return *play; }
    bool TakesInput() const { return CanUseHint() && !IsZooming(); }

protected:
    // The steps of LoadLevel. The last one gives the interface its list of tasks, which this board does not show.
    virtual std::unique_ptr<ispy::Level> CreateLevel(const std::string& kind);
    virtual std::unique_ptr<ispy::Interface> CreateInterface(const std::string& kind);
    virtual void LoadBoardXml(const std::string& kind, XmlFile& meta, XmlFile& interfaceFile);
    void LoadButtons(XmlFile& interfaceFile);  // Menu and Help, for a board without a play frame

    virtual void DrawVariant(Lumo::Graphics&) {}
    virtual void CheckLevelDone();  // at every step once all is found and no script is due
    bool IsAtRest() const;

    std::unique_ptr<ispy::Level> level;
    std::unique_ptr<ispy::Interface> play;
    bool allFound = false;

private:
    bool AwaitsReactions();

    std::unique_ptr<ispy::ISpyTaskShower> unseenTasks;
    std::unique_ptr<MinigamesButtons> plainButtons;
    int stepsWaited = 0, stepsReacting = 0;  // since all was found
    bool isLoaded = false;
    bool sawPress = false;
};
