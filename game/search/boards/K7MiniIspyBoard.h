#pragma once
#include "game/frame/minigame/K7HintHandler.h"
#include "game/search/boards/K7ISpyBoard.h"

class K7ProgressHintButton;

// A short search in the frame of a minigame: the goal replaces the list, hints are free but have to recharge, and the
// level may be skipped.
class K7MiniIspyBoard : public K7ISpyBoard, public K7HintHandler {
public:
    K7MiniIspyBoard(BaseApp& app, const std::string& storyFile);
    ~K7MiniIspyBoard() override;

    void StartPlay() override;
    void UpdatePartial(float steps) override;
    void Draw(Lumo::Graphics& graphics) override;
    void ButtonReleased(int id) override;

    void OnHintRequested(const std::string& hintType) override;
    void OnHintFinished() override;
    void LockHint(bool on, float seconds) override;

protected:
    void LoadBoardXml(const std::string& kind, XmlFile& meta, XmlFile& interfaceFile) override;
    std::unique_ptr<K7TaskShowerBase> CreateTaskPanel(const std::string& kind, const XmlNode& element) override;
    const char* GetFrameTag() const override { return "minigame"; }
    void LoadHints(XmlFile& meta, XmlFile& interfaceFile) override;
    void AddPanels() override;

    void Skip() override;
    void CheckLevelDone() override;

private:
    std::unique_ptr<K7ProgressHintButton> progressButton;
    bool continueAfterDone = false;
    bool skipsCloseUp = false;  // else the level
    float skipTime = 0;
};
