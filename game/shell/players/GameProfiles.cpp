#include "game/shell/players/GameProfiles.h"

#include "framework/app/basics/Helpers.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "game/shell/BaseApp.h"
#include "platform/files/Files.h"

GameProfiles::GameProfiles(BaseApp& app) : app(app), folder(GetAppDataFolder() + "profiles\\") {
    MakeDirectories(folder);
    if (!platform::FileExists(folder)) TellProblem(platform::NativePath(folder), "the folder cannot be made");
    LoadAll();
    const bool isFirstStart = profiles.empty();
    if (isFirstStart) profiles.push_back(std::make_unique<PlayerProfile>());
    SetCurrentProfile(*profiles.front());
    if (isFirstStart) app.SwitchScreenMode(false);
}

GameProfiles::~GameProfiles() { SaveAll(); }

bool GameProfiles::AddProfile(const std::string& name) {
    auto profile = std::make_unique<PlayerProfile>();
    profile->SetName(name);
    profiles.push_front(std::move(profile));
    return SaveAll();
}

bool GameProfiles::SelectProfile(int position) {
    auto profile = std::move(profiles.at(size_t(position)));
    profiles.erase(profiles.begin() + position);
    profiles.push_front(std::move(profile));
    SetCurrentProfile(*profiles.front());
    return SaveAll();
}

void GameProfiles::SetCurrentProfile(PlayerProfile& profile) {
    const char testerName[] = "kwmprober47";
    if (PlayerProfile* last = current) last->BankTime();
    current = &profile;
    profile.StartClock();
    if (profile.GetName() == testerName) app.CheatMode |= BaseApp::CheatByName;
    else app.CheatMode &= ~BaseApp::CheatByName;
}

bool GameProfiles::DeleteProfile(int position) {
    deleted.push_back(std::move(profiles.at(size_t(position))));
    profiles.erase(profiles.begin() + position);
    SetCurrentProfile(*profiles.front());
    return SaveAll();
}
