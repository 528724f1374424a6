#pragma once
#include <atomic>
#include <deque>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "game/shell/players/PlayerProfile.h"

class BaseApp;

// All players, each in a file "N.profile" whose number is the player's position. No write ever replaces a player's only
// or newest copy, so however often saves fail or are interrupted, every player is found again at the next start.
// ProfileFiles.cpp says how.
class GameProfiles {
public:
    explicit GameProfiles(BaseApp& app);
    virtual ~GameProfiles();  // saves all
    GameProfiles(const GameProfiles&) = delete;
    GameProfiles& operator=(const GameProfiles&) = delete;

    // The player at position 0 is the one who plays at the next start.
    PlayerProfile& GetCurrent() const { return *current; }
    PlayerProfile& ProfileAt(int position) const { return *profiles.at(size_t(position)); }
    int GetCount() const { return int(profiles.size()); }

    // Players. There is always one, and after failed saves there may be any number. These return false when the change
    // could not be saved; it still holds.
    bool AddProfile(const std::string& name);  // at position 0; the current player stays
    bool SelectProfile(int position);
    void SetCurrentProfile(PlayerProfile& profile);
    bool DeleteProfile(int position);

    // Files; false when something could not be written, which is reported. In developer mode nothing is written.
    bool SaveCurrent();
    bool SaveAll();
    bool TakeSaveFailure();  // whether to tell the player that saving fails: once, until it works again
    bool WriteProfile(PlayerProfile& profile, const std::string& path);
    static bool ReadProfile(PlayerProfile& profile, const std::string& path);
    std::string GetFolder() const { return folder; }  // ends in a separator

    enum LoadProblem { NamelessFile = 1, RepeatedName = 2, UnreadableFile = 4, BeforeFirstPlayer = 8 };
    int loadProblems = 0;

private:
    void LoadAll();
    void SetAside(const std::string& file);
    std::string FileOf(size_t position) const;
    bool WriteNew(size_t position);  // beside the old file
    bool NameNew(size_t position);   // in place of the old file
    bool MoveOutOfTheWay(std::string& file);
    bool Rename(const std::string& from, const std::string& to);
    void Delete(const std::string& file);
    bool FailToSave(const std::string& file);
    bool FinishSave();

    BaseApp& app;
    std::string folder;
    std::deque<std::unique_ptr<PlayerProfile>> profiles;
    std::vector<std::unique_ptr<PlayerProfile>> deleted;  // a board under construction may still read them
    std::atomic<PlayerProfile*> current{nullptr};
    std::set<std::string> files;  // of players, in lower case; SaveAll removes those it does not need
    std::map<const PlayerProfile*, std::string> newFiles;  // for those whose newest copy is still a ".new" file
    bool saveFails = false, failureIsTold = false;
    bool filesMatch = false;  // each file holds the player at its position
};
