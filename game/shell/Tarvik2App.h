#pragma once
#include <atomic>
#include <map>
#include <memory>
#include <string>

#include "game/shell/BaseApp.h"

class K7Journal;

// This game: its name, its size, its hints, its journal and its music.
class Tarvik2App : public BaseApp {
public:
    explicit Tarvik2App(const std::string& commandLine);
    ~Tarvik2App() override;

    void SetProductInfo() override;
    void Init() override;
    void LoadingThreadCompleted() override;
    void ShutdownHook() override;
    void WindowClassHook(platform::WindowClass& windowClass, int which) override;
    std::unique_ptr<LevelFactory> CreateLevelFactory() override;

    void SwitchToBoard(const std::string& name, bool replay) override;
    void SwitchToBoardDirect(const std::string& name, bool replay, bool afterMovie) override;
    void SwitchToBoardFromMenu(const std::string& name, bool replay, bool afterMovie) override;
    void ContinueGame() override;
    void SilenceLevelSounds() override;
    void RestoreLevelSounds() override;

    void ShowJournal() override;
    bool IsJournalShown() override;
    void HideJournal() override;  // makes its button sparkle: it has a new entry

    // The charge that hints are paid from.
    void AddMana(float amount);
    float Mana = 0;
    float ManaMax = 1;
    float ManaGrow = 0, ManaPenalty = 0, ManaBonus = 0;
    std::map<std::string, float> HintCosts;

    // How a hint's sphere appears.
    struct SphereHint {
        float show;  // seconds
        float delay;
        int repeat;
    };
    std::map<std::string, SphereHint> SphereHints{{"SphereObject", {0.5f, 3, 2}}, {"SphereContours", {0.5f, 2, 1}}};

    std::unique_ptr<K7Journal> Journal;
    std::atomic<bool> OpeningPlayed = false;  // of the main menu, which may be built on the loader's thread

private:
    void LoadHints();

    Lumo::Widget* SilenceScreen = nullptr;
    int SilenceDepth = 0;
};
