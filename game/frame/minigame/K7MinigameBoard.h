#pragma once
#include "game/frame/minigame/K7HintHandler.h"
#include "game/frame/minigame/K7PuzzleBoard.h"

class HintEffects;
class K7Goal;
class K7ProgressHintButton;
namespace ispy {
class SmallHintShower;
}

// Base of the game's minigames: with the goal in the play frame, a hint that recharges, and a way to skip.
class K7MinigameBoard : public K7PuzzleBoard, public K7HintHandler {
public:
    K7MinigameBoard(BaseApp& app, const std::string& storyFile);
    ~K7MinigameBoard() override;

    void StartPlay() override;
    void UpdatePartial(float steps) override;
    void DrawInterface(Lumo::Graphics& graphics) override;
    void DrawEffects(Lumo::Graphics& graphics) override;

    virtual void EnableHintButton(bool enable);  // off while a game's hint runs
    bool IsHintShown() const { return hint != nullptr; }
    void OnHintFinished() override;
    void LockHint(bool on, float seconds) override;  // offers the skip button
    void OnLevelWon() override;

    // Ready once the interface is loaded, in time for LoadGame.
    std::unique_ptr<K7Goal> goal;
    std::unique_ptr<K7ProgressHintButton> hintButton;
    std::unique_ptr<ispy::SmallHintShower> smallHints;

protected:
    HintEffects& StartHint();  // lights for the game to send where its hint points
    void UpdateHint(float seconds);
    void OnInterfaceCommand(int id) override;

private:
    void LoadPanels(XmlFile& game, XmlFile& interfaceFile) override;
    void LoadRecharge(const XmlNode& element);

    std::unique_ptr<HintEffects> hint;  // while its lights fly
};
