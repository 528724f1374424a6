#pragma once
#include <optional>

#include "game/frame/K7InterfaceElements.h"
#include "game/frame/buttons/TabGroup.h"
#include "game/search/boards/ISpyBaseBoard.h"
#include "game/search/boards/RotatingPuzzle.h"

class HintButton;
class HoverToolTip;
class K7Goal;
class K7Inventory;
class K7TaskShowerBase;
class ManaFlask;
class Tarvik2App;

// The game's hidden-object level: the scene in the play frame, with list, inventory and goal behind tabs, and hints
// that are paid for from the flask. K7ISpyBoard.cpp holds its panels and the course of play, K7ISpyBoardHints.cpp hints
// and charge.
class K7ISpyBoard : public ISpyBaseBoard, public K7InterfaceElements {
public:
    K7ISpyBoard(BaseApp& app, const std::string& storyFile);
    ~K7ISpyBoard() override;

    void OnAttached(Lumo::WidgetManager* manager) override;
    void OnDetached(Lumo::WidgetManager* manager) override;
    void StartPlay() override;

    using ISpyBaseBoard::Update;
    void UpdatePartial(float steps) override;
    void Draw(Lumo::Graphics& graphics) override;
    void DrawEffects(Lumo::Graphics& graphics) override;

    void MouseMove(int x, int y) override;
    using ISpyBaseBoard::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;
    void MouseLeave() override;
    void LostFocus() override;
    void ButtonReleased(int id) override;
    void OnTutorialEvent(const std::string& event) override;  // "tab=inv", "tab=goal", "tab=items"

    // Hints. When several tasks could be meant, the player is asked which.
    void UseHint(const std::string& type, float cost);
    std::string GetRunningHintType() const { return play->GetActiveHint() ? lastHintType : ""; }
    void OnWrongClickPenalty() override;

    void LockHint(bool on, float seconds) override;
    void SetInterfaceBlocked(bool on) override { SetInterfaceLock(LockContinueButton, on); }
    void CreateLevelFinishedEffect() override { CreateWavedFinishEffect(); }
    void OnLevelWon() override;

    // For the play frame.
    std::string GetLeftCountText() const override;
    std::string GetTotalCountText() const override;
    ispy::Level* GetScene() const override { return play->level; }

    K7TaskShowerBase& GetTaskPanel() const { return *taskPanel; }
    K7Inventory& GetInventory() const { return *inventory; }

protected:
    std::unique_ptr<ispy::Interface> CreateInterface(const std::string& kind) override;
    void LoadBoardXml(const std::string& kind, XmlFile& meta, XmlFile& interfaceFile) override;

    // What a variant may do differently.
    virtual std::unique_ptr<K7TaskShowerBase> CreateTaskPanel(const std::string& kind, const XmlNode& element);
    virtual const char* GetFrameTag() const { return "ispy"; }
    virtual void LoadHints(XmlFile& meta, XmlFile& interfaceFile);
    virtual void AddPanels();
    virtual void Skip();

    bool TakesHints() const;
    bool ExplainRefusal(const ispy::Object& target);  // false when no text says why it refuses hints

    Tarvik2App& game;
    std::unique_ptr<K7TaskShowerBase> taskPanel;
    std::unique_ptr<K7Inventory> inventory;
    std::unique_ptr<K7Goal> goal;
    std::unique_ptr<ManaFlask> flask;  // may be null

private:
    void LoadPanels(const std::string& kind, XmlFile& meta, XmlFile& interfaceFile);
    void LoadNoTargetMessages(const XmlNode& element);
    void FollowCloseUp();
    void UpdateBookAttention(float seconds);
    void OnHint(ispy::Object* target, const std::string& type, float cost);
    bool StartHint(ispy::Object& target, const std::string& type);
    void ShowHelp();

    TabGroup tabs{*this};
    std::unique_ptr<HoverToolTip> hoverTip;
    std::vector<std::unique_ptr<HintButton>> hintButtons;
    std::string lastHintType;
    std::vector<std::string> noTargetMessages;
    std::vector<std::string> alwaysHelp;
    std::optional<float> bookAttentionTime;
    RotatingPuzzle puzzle;
};
