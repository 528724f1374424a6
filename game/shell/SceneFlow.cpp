#include <set>

#include "framework/app/basics/Helpers.h"
#include "game/boards/BaseBoard.h"
#include "game/menus/dialogs/MessageDlg.h"
#include "game/shell/BaseApp.h"
#include "game/shell/map/LevelMapBoard.h"
#include "game/shell/screens/MenuBoard.h"

// Which screen comes next, and what a player has left behind in a level.

void BaseApp::GoToMainMenu() {
    const std::string menu = "Main Menu";
    if (BaseBoard* board = GetCurrentBaseBoard()) board->result.result = LevelResult::LeftForMenu;
    if (Loader->GetName() != menu) return SwitchToBoard(menu, false);
    CurrentBoardName = menu;
    ShowBoard(menu, false);  // uses what the loader has built of it
}

void BaseApp::ContinueGame() {
    const char* intro = "START_INTRO";
    if (Profiles->GetCurrent().IsLevelCompleted(intro)) GoToLevelMap();
    else SwitchToBoard(intro, false);
}

void BaseApp::GoToLevelMap() {
    if (DeveloperMode) ShowScreen(CreateLevelListScreen());
    else SwitchToBoard(LevelMapName, false);
}

Board BaseApp::CreateLevelListScreen() { return std::make_unique<MenuBoard>(*this, "levels.xml"); }

Board BaseApp::CreateLevelMapBoard() {
    return std::make_unique<levelmap::LevelMapBoard>(*this, "minigames/LevelMap/level.xml");
}

Board BaseApp::StartFirstLevel() {
    Loader->Cancel();
    return LevelFactory(*this, "levels.xml").LoadFirstLevel();
}

// A level of several parts continues where the player left off.
void BaseApp::StartLevelFromMap(const std::string& name, bool replay) {
    std::string part = name;
    std::set<std::string> seen;  // an edited list may be circular
    while (!replay && Factory->HasNextPart(part) && Profiles->GetCurrent().IsLevelCompleted(part) &&
           seen.insert(part).second)
        part = Factory->GetNextPart(part);
    SwitchToBoard(part, replay);
}

void BaseApp::MarkCurrentLevelCompleted() {
    Profiles->GetCurrent().MarkLevelCompleted(CurrentLevelName);
    Profiles->SaveCurrent();
}

void BaseApp::TellSaveFailure() {
    if (Profiles->TakeSaveFailure()) ShowMessageDlg(*this, TextTable->Get("PROFILES_SAVE_ERROR"));
}

BaseBoard* BaseApp::GetCurrentBaseBoard() const { return dynamic_cast<BaseBoard*>(CurrentScreen); }

// Whatever name an edited file gives a player, it becomes the name of a single folder.
static std::string ToFolderName(const std::string& name) {
    std::string result;
    for (char c : name) {
        const bool isPlain = c != '/' && c != '\\' && c != '%' && c != '.';
        result += isPlain ? std::string(1, c) : StrFormat("%%%02X", unsigned(uint8_t(c)));
    }
    return result;
}

// Only levels of one type have a state file; "" for all others.
std::string BaseApp::GetLevelStatePath() {
    const LevelRecord* level = Factory->FindLevel(CurrentLevelName);
    if (!level || level->type != "ISpy" || !GetCurrentBaseBoard() || !StaysInside(level->xml_cfg_path)) return "";
    return Profiles->GetFolder() + ToFolderName(Profiles->GetCurrent().GetName()) + "/" + level->xml_cfg_path;
}

void BaseApp::SaveLevelState() {
    const std::string path = GetLevelStatePath();
    if (path.empty()) return;
    MakeDirectories(GetFileDir(path));
    GetCurrentBaseBoard()->SaveState(path);
}

void BaseApp::LoadLevelState() {
    const std::string path = GetLevelStatePath();
    if (!path.empty()) GetCurrentBaseBoard()->LoadState(path);
}

void BaseApp::SetEyeCandies(bool on) {
    for (int i = 0; i < Profiles->GetCount(); ++i) Profiles->ProfileAt(i).eyeCandyOff = !on;
    Profiles->SaveAll();
}

void BaseApp::SetTips(bool on) {
    for (int i = 0; i < Profiles->GetCount(); ++i) Profiles->ProfileAt(i).tipsOff = !on;
    Profiles->SaveAll();
}
