#include "audio/effects/DSoundManager.h"
#include "game/boards/BaseBoard.h"
#include "game/menus/dialogs/SurveyBoard.h"
#include "game/shell/BaseApp.h"
#include "game/shell/screens/LoadingBoard.h"

// How one screen follows another.

static bool IsMovie(const std::string& name) { return name.find("MOVIE") != std::string::npos; }

bool BaseApp::IsFixedScreen(const std::string& name) {
    return name == "Minigames Board" || name == "FT_ROOM" || name == "Survey" || name == "Main Menu" || IsMovie(name);
}

// The story's last pages are read on the way to the menu, as all others are between two levels.
bool BaseApp::HasToldStory(const std::string& level) const {
    return IsMovie(level) && Factory->GetLevelAfter(level) == "Main Menu" &&
           Profiles->GetCurrent().IsLevelCompleted(level);
}

void BaseApp::SwitchToBoard(const std::string& name, bool replay) {
    Profiles->SaveCurrent();
    const std::string previous = std::exchange(CurrentBoardName, name);
    if (name == "Survey") ShowScreen(std::make_unique<SurveyBoard>(*this));
    else if (name == "Main Menu" && HasToldStory(previous)) SwitchToBoardFromMenu(name, replay, true);
    else if (name == "Main Menu" || IsMovie(name) || name == previous) ShowBoard(name, replay);
    else if (Factory->IsFollowing(previous, name) || previous == "Main Menu")
        SwitchToBoardFromMenu(name, replay, IsMovie(previous));
    else SwitchToBoardDirect(name, replay, IsMovie(previous));
}

void BaseApp::SwitchToBoardFromMenu(const std::string& name, bool replay, bool afterMovie) {
    SwitchToBoardDirect(name, replay, afterMovie);
}

void BaseApp::SwitchToBoardDirect(const std::string& name, bool replay, bool afterMovie) {
    constexpr float slideIn = 1;
    const unsigned request = Loader->Request(name, replay, slideIn);
    if (Loader->IsDone()) return ShowLoadedBoard(request);
    auto loading = std::make_unique<LoadingBoard>(*this, request);
    loading->blackBackdrop = afterMovie;
    loading->Resize(0, 0, width, height);
    widgetManager->AddWidget(loading.release());
}

void BaseApp::ShowLoadedBoard(unsigned request) {
    if (!Loader->IsCurrent(request)) return;
    const std::string name = Loader->GetName();
    if (Board board = Loader->TakeBoard()) ShowBoard(name, Loader->GetReplay(), std::move(board));
    else LeaveFailedBoard(name);
}

void BaseApp::ShowBoard(const std::string& name, bool replay, Board board) {
    Music->FadeOutMusic(Factory->GetMusic(name));
    if (!board) board = Loader->BuildNow(name);
    if (!board) return LeaveFailedBoard(name);
    Stats->LevelStart(name);
    if (auto* played = dynamic_cast<BaseBoard*>(board.get())) played->replay = replay;
    if (LevelRecord* level = Factory->FindLevel(name)) level->Replay = replay;
    Factory->CurrentLevel = name;
    Present(name, std::move(board));
    Loader->Reset();
    PreloadNextLevel();
}

void BaseApp::StartLevelNow(const std::string& name) {
    Board board = Loader->BuildNow(name);
    if (!board) return;  // the menu stays, and so does its music
    Music->FadeOutMusic(Factory->GetMusic(name));
    CurrentBoardName = name;
    Present(name, std::move(board));
}

void BaseApp::Present(const std::string& name, Board board) {
    Music->PlayMusic(Factory->GetMusic(name));
    LetMusicWaitFor(board.get());
    if (SwitchEffect && SwitchEffect->CanSwitch(board.get(), name)) SwitchEffect->StartSwitch(std::move(board));
    else ShowScreen(std::move(board));
    CurrentLevelName = name;
    LoadLevelState();
}

void BaseApp::LetMusicWaitFor(const Lumo::Widget* screen) {
    const auto* board = dynamic_cast<const BaseBoard*>(screen);
    Music->Hold(board && board->HoldsMusic());
}

void BaseApp::LeaveFailedBoard(const std::string& name) {
    if (DeveloperMode) return ShowScreen(CreateLevelListScreen());
    if (name != "Main Menu") return GoToMainMenu();
    MsgBox("The main menu cannot be shown. Is it listed in \"levels.xml\"?", "Error");
    Shutdown();
}

void BaseApp::ShowScreen(Board screen) {
    if (auto* manager = dynamic_cast<Lumo::DSoundManager*>(soundManager.get())) manager->ReleaseLoopingChannels();
    Cursor->Clear();
    if (CurrentScreen) {
        widgetManager->RemoveWidget(CurrentScreen);
        SafeDeleteWidget(CurrentScreen);
    }
    CurrentScreen = screen.release();
    CurrentScreen->Resize(0, 0, width, height);
    widgetManager->AddWidget(CurrentScreen);
    widgetManager->SetFocus(CurrentScreen);
}

// Menus and the map show what the player has reached, so they are not built ahead.
static bool CanBeBuiltAhead(const LevelRecord& level) {
    for (const char* type : {"LevelMap", "MainMenu", "MinigamesBoard", "DivinationRoom"})
        if (level.type == type) return false;
    return true;
}

void BaseApp::PreloadNextLevel() {
    constexpr float afterMovie = 5, afterLevel = 20;
    const LevelRecord* level = Factory->FindLevel(CurrentLevelName);
    if (DeveloperMode || !level) return;
    const bool hasLevelAfter = !level->level_after.empty();
    const std::string next = hasLevelAfter ? level->level_after : level->next_part;
    const LevelRecord* record = Factory->FindLevel(next);
    if (!record || IsFixedScreen(next) || !CanBeBuiltAhead(*record)) return;
    Loader->Start(next, level->Replay, hasLevelAfter && level->type == "Movie" ? afterMovie : afterLevel);
}

void BaseApp::OnLevelCompleted() {
    MarkCurrentLevelCompleted();
    TellSaveFailure();
    if (!ReturnScreen.empty()) return SwitchToBoard(ReturnScreen, false);
    if (DeveloperMode) return ShowScreen(CreateLevelListScreen());
    const LevelRecord level =
        Factory->FindLevel(CurrentLevelName) ? *Factory->FindLevel(CurrentLevelName) : LevelRecord();
    const bool isReplayedMovie = level.type == "Movie" && level.Replay;
    if (!level.level_after.empty())
        isReplayedMovie ? SwitchToBoard(LevelMapName, false) : SwitchToBoard(level.level_after, level.Replay);
    else if (!level.next_part.empty()) SwitchToBoard(level.next_part, level.Replay);
    else SwitchToBoard(LevelMapName, false);
}
