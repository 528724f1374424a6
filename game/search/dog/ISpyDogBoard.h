#pragma once
#include <optional>

#include "game/boards/BaseBoard.h"
#include "game/ispy/Level.h"
#include "game/search/dog/DogAnimation.h"
#include "game/search/dog/DogInterface.h"

// A scene in which nothing can be found but the dog, who comes when he likes. Once he shows, a click wins.
class ISpyDogBoard : public BaseBoard {
public:
    // Tutorial and help are in the layout file.
    ISpyDogBoard(BaseApp& app, const std::string& levelFile, const std::string& layoutFile);
    ~ISpyDogBoard() override;
    std::string GetBoardType() const override { return "ispy"; }

    void StartPlay() override { level.Start(); }
    void Update() override;
    void UpdatePartial(float steps) override;
    void DrawGame(Lumo::Graphics& graphics) override;
    void DrawInterface(Lumo::Graphics& graphics) override { play.DrawOverlay(graphics); }

    using BaseBoard::MouseDown;
    using BaseBoard::MouseUp;
    void MouseMove(int x, int y) override;
    void MouseDown(int x, int y, int clickCode) override;
    void MouseUp(int x, int y, int clickCode) override;

    int GetStatistic(int index) const override { return play.GetStatistic(index); }
    void AfterFinishEffect() override;

    bool IsDogHidden() const { return !dog || dog->GetState() == DogAnimation::State::Hidden; }
    const DogInterface& GetInterface() const { return play; }

private:
    void LoadDog(const std::string& levelFile);

    ispy::Level level;
    DogInterface play;
    std::unique_ptr<MinigamesButtons> buttons;  // may be null
    std::optional<DogAnimation> dog;
};
