#pragma once
#include <atomic>
#include <cstdint>
#include <map>
#include <mutex>
#include <string>

// One player's progress and settings. Only the main thread changes it; boards under construction read it on theirs.
class PlayerProfile {
public:
    using Flags = std::map<std::string, bool>;

    std::string GetName() const;
    void SetName(const std::string& newName);

    void MarkLevelCompleted(const std::string& level) { SetLevelCompleted(level, true); }
    void SetLevelCompleted(const std::string& level, bool isCompleted) { Set(completedLevels, level, isCompleted); }
    bool IsLevelCompleted(const std::string& level) { return Is(completedLevels, level); }
    Flags GetCompletedLevels() const { return Copy(completedLevels); }

    void SetHelpSeen(const std::string& key, bool isSeen) { Set(helpSeen, key, isSeen); }
    bool IsHelpSeen(const std::string& key) { return Is(helpSeen, key); }
    Flags GetHelpSeen() const { return Copy(helpSeen); }

    std::atomic<int> score{0};
    std::atomic<int> lastMapPage{0};
    std::atomic<int> objectHints{1}, regionHints{3}, wandHints{2}, diamonds{0};
    std::atomic<int> lastDivination{0};
    std::atomic<bool> relaxed{false};
    std::atomic<bool> eyeCandyOff{false}, tipsOff{false};
    std::atomic<float> journalValue{0}, journalShownValue{-1};
    std::atomic<int> journalPage{0};

    // Seconds played: those banked, and for the present player those since the clock was started.
    void StartClock();
    void BankTime();
    int timePlayed = 0;
    uint32_t clockStart = 0;

private:
    // Reading an entry creates it, so that it is saved with the others.
    void Set(Flags& flags, const std::string& entry, bool value);
    bool Is(Flags& flags, const std::string& entry);
    Flags Copy(const Flags& flags) const;

    mutable std::mutex lock;
    std::string name;
    Flags completedLevels;
    Flags helpSeen;
};
