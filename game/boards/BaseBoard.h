#pragma once
#include <string>

#include "game/boards/CommonMenuWidget.h"
#include "game/shell/players/BaseStatistics.h"

// Base of every screen of play. A won level leaves by StartLevelFinish, AfterFinishEffect, Complete and FinishLevel.
class BaseBoard : public CommonMenuWidget {
public:
    BaseBoard(BaseApp& app, const std::string& levelFile, const std::string& tutorialFile);
    ~BaseBoard() override;

    // Pauses count, and all must be taken back.
    void Pause() { ++pauseCount; }
    void ClosePauseDialog();
    bool IsPaused() const { return pauseCount > 0; }
    virtual void PauseOnFocusLoss() {}
    bool pausedByFocusLoss = false;

    // The way out of a won level.
    void StartLevelFinish();  // once
    virtual void AfterFinishEffect() {}
    virtual void Complete() { FinishLevel(); }
    virtual void FinishLevel();

    virtual bool DebugKey(int key);  // Ctrl+R reads the texts and the level anew
    virtual void SaveState(const std::string& /*path*/) {}
    virtual void LoadState(const std::string& /*path*/) {}

    void OnAttached(Lumo::WidgetManager* manager) override;
    void Update() override;

    bool replay = false;
    LevelResult result;  // goes into the statistics when the board dies

private:
    int pauseCount = 0;
    bool finished = false;
    bool wasShown = false;
};
