#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "game/frame/minigame/K7MinigameBoard.h"
#include "game/graphic/particles/ParticlesAutoStopWrapper.h"
#include "game/minigames/cards/tiles/Field.h"
#include "game/minigames/cards/tiles/ItemAnim.h"
#include "game/minigames/cards/tiles/ItemType.h"

// The game of tiles: one heap after another is cleared in pairs. A heap without a free pair is dealt anew.
class K7Majong : public K7MinigameBoard {
public:
    K7Majong(BaseApp& app, const std::string& storyFile);
    ~K7Majong() override;

    using K7MinigameBoard::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;
    void OnHintRequested(const std::string& hintType) override;
    bool IsLastMoveMade() const override;
    bool DebugKey(int key) override;  // R deals again, N takes the next heap, S plays by itself

    void DrawGame(Lumo::Graphics& graphics) override;

    const majong::Field& GetField() const { return field; }
    const majong::Item* GetSelected() const { return selected; }
    bool IsBusy() const { return busy; }  // clicks are ignored

protected:
    void LoadGame(XmlFile& game, XmlFile& interfaceFile) override;
    void UpdateGame(float seconds) override;

private:
    // A heap ends in a show of sparks; the next one is dealt while they fade.
    enum class State { Playing, Cleared, AfterCleared, Failed, AfterFailed };
    using Flight = std::function<void(majong::ItemAnim&, majong::Item&, float start)>;

    void LoadParticles(const XmlNode& items);

    void Deal();
    void NextField();
    void Fail();
    void LaunchAll(const char* sound, const Flight& fly);
    majong::ItemAnim& Launch(const majong::Item& item);
    void Select(const majong::Item& item);
    void TakePair(const majong::Field::Pair& pair, const ParticlesWrapper* trail, float secondsToMoveTest);

    void UpdateState();
    void UpdateMoveTest(float seconds);
    ParticlesAutoStopWrapper* GetShow() const;
    void DrawLayer(const majong::Layer& layer, Lumo::Graphics& graphics) const;

    std::vector<majong::ItemType> itemTypes;
    std::vector<majong::Field> fields;  // as the file has them
    size_t fieldIndex = 0;

    majong::Field field;  // in play
    const majong::Item* selected = nullptr;
    std::vector<Lumo::Ref<majong::ItemAnim>> flying;
    State state = State::Playing;
    float noMovesTimer = 0;
    bool busy = false, autoPlay = false;

    std::unique_ptr<ParticlesWrapper> flyParticles, selectParticles;
    std::unique_ptr<ParticlesAutoStopWrapper> finishParticles, failParticles;
};
