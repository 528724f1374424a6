#pragma once
#include "game/boards/talk/CharactersHandler.h"
#include "game/frame/minigame/K7MinigameBoard.h"
#include "game/minigames/match3/Match3Field.h"
#include "game/minigames/match3/rules/DuelRules.h"

class Characters;
namespace GameMatch3 {
class CoinRemover;
}
namespace ispy {
class Layer;
}

// The duel: the player and an opponent swap in turns on one grid, and whoever has matched enough coins first wins.
// K7Match3Turns.cpp holds its loading, its step, its drawing and its end; K7Match3TurnsPlay.cpp the turns.
class K7Match3Turns : public K7MinigameBoard, public GameMatch3::Match3Handler, public CharactersHandler {
public:
    enum class State { Intro, Play, Over, AskingToRetry, Retrying };

    K7Match3Turns(BaseApp& app, const std::string& storyFile);
    ~K7Match3Turns() override;

    std::string GetSubtype() const override { return "Match3"; }
    ispy::Level* GetScene() const override { return scene.get(); }
    void StartPlay() override;
    using K7MinigameBoard::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;
    void MouseDrag(int x, int y) override;
    bool DebugKey(int key) override;  // F: the opponent wins
    void OnHintRequested(const std::string& hintType) override;
    void DrawGame(Lumo::Graphics& graphics) override;
    bool IsLastMoveMade() const override;

    // The question after a lost duel: yes plays it again, anything else continues the story.
    void OnYes() override;
    void OnNo() override;
    void OnCharDialogFinished() override;

    State GetState() const { return state; }
    bool IsPlayersMove() const;
    const GameMatch3::Match3Field& GetField() const { return *field; }
    const GameMatch3::DuelRules& GetRules() const { return rules; }

private:
    using Side = GameMatch3::DuelRules::Side;

    bool LoadGameFile(const std::string& path, XmlFile& game) override;
    bool HasCoins(XmlFile& game) const;
    void LoadProgress(const XmlNode& node);
    void InsertField(const XmlNode& node);
    void LoadGame(XmlFile& game, XmlFile& interfaceFile) override;

    void UpdateGame(float seconds) override;
    void OnAppeared() override;
    void EndDuel();
    void OnLeft() override;

    // A turn, in the order of things.
    void StartSwap(const GameMatch3::Match3Element& target);
    void MakeOpponentMove();
    void OnSwapFinished() override;
    int ResolveMatches();
    void OnMatch(GameMatch3::Match3Element& element) override;
    void OnTypeRemoved(const std::string& type) override;
    void OnRemovalFinished() override;
    void OnFallingFinished() override { ResolveMatches(); }
    void Settle();
    void OnShuffleFinished() override { field->DealAnew(); }
    void OnSpeakerChanged(int index) override;

    void ShowProgress(Side side);
    FloatPoint NextCoinTarget(Side side) const;

    std::unique_ptr<GameMatch3::Match3Field> field;
    GameMatch3::CoinRemover* coinRemover = nullptr;  // owned by the field
    GameMatch3::DuelRules rules{1, 0};
    std::array<std::vector<ispy::Layer*>, 2> progressLayers;  // by side
    std::unique_ptr<Characters> characters;                   // by side; null without them
    std::string failDialog;

    State state = State::Intro;
    int introduced = 0;      // the character who is coming in
    bool turnIsOpen = true;  // from a swap until everything is at rest; at first, until a move is known to exist
    int coinsInPass = 0;
};
