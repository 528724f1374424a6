#include "game/shell/Tarvik2App.h"

#include <algorithm>

#include "audio/AmbientsHolder.h"
#include "framework/app/xml/XmlFile.h"
#include "game/frame/K7InterfaceElements.h"
#include "game/frame/buttons/Book.h"
#include "game/ispy/effects/HighlightTemplates.h"
#include "game/menus/dialogs/MessageDlg.h"
#include "game/menus/journal/K7Journal.h"
#include "game/minigames/cards/board/K7DivinationResults.h"
#include "game/shell/levels/LevelFactory2.h"
#include "game/shell/story/Texts.h"
#include "game/shell/transition/WavedSwitcher.h"
#include "platform/window/Boxes.h"

Tarvik2App::Tarvik2App(const std::string& commandLine) : BaseApp(commandLine) {
    cursorAreaSize = 128;
    width = 1024;
    height = 768;
    Tarvik2App::SetProductInfo();
}

Tarvik2App::~Tarvik2App() { Shutdown(); }

void Tarvik2App::SetProductInfo() {
    NameProduct("Mirela's Quillan 2", "The Ninth Lantern of Valdoran", "0.1.0.5", "MirelasQuillan_TheNinthLantern");
}

void Tarvik2App::Init() {
    BaseApp::Init();
    if (shutdown) return;
    LoadHints();
    XmlFile highlights("./interface/highlights.xml");
    ispy::HighlightTemplates::Instance().Load(highlights.GetChild("Profiles"));
    Journal = std::make_unique<K7Journal>(*this);
    Journal->StartLoading();
    XmlFile config("./cfg.xml");
    story::Texts::Instance().Load(config.GetChild("Story").GetString("path"));
    Music->LoadStoryMusic(config.GetChild("StoryMusic").GetString("path"));
    const XmlNode switcher = config.GetChild("BoardSwitcher");
    if (switcher.GetBool("wave")) SwitchEffect = std::make_unique<WavedSwitcher>(*this, switcher.GetString("path"));
}

void Tarvik2App::LoadHints() {
    XmlFile globals("./pellan2/globals.xml");
    const XmlNode mana = globals.GetChild("Mana");
    Mana = mana.GetFloat("start");
    ManaGrow = mana.GetFloat("grow");
    ManaMax = std::max(1.0f, mana.GetFloat("max"));
    ManaPenalty = mana.GetFloat("penalty");
    ManaBonus = mana.GetFloat("bonus");
    for (XmlNode hint = globals.GetChild("HintCost"); hint.IsValid(); hint.Next()) {
        const std::string name = hint.GetString("hint");
        HintCosts[name] = hint.GetFloat("cost");
        const auto sphere = SphereHints.find(name);
        if (sphere == SphereHints.end()) continue;
        if (hint.HasAttribute("show")) sphere->second.show = hint.GetFloat("show");
        if (hint.HasAttribute("delay")) sphere->second.delay = hint.GetFloat("delay");
        if (hint.HasAttribute("repeat")) sphere->second.repeat = hint.GetInt("repeat");
    }
}

void Tarvik2App::AddMana(float amount) {
    const float sum = std::min(Mana + amount, ManaMax);
    Mana = sum > 0 ? sum : 0;
}

void Tarvik2App::LoadingThreadCompleted() {
    BaseApp::LoadingThreadCompleted();
    if (!shutdown && !DeveloperMode && !NoLogo) Music->PlayMusic("sounds/vq2_line_of_fortune.ogg");
}

void Tarvik2App::ShutdownHook() {
    if (Journal) Journal->Unload();  // or it would be deleted with the other dialogs
    DeleteDivinationResults();
    BaseApp::ShutdownHook();
    ispy::HighlightTemplates::Instance().Clear();  // now that no scene is being loaded
    XmlFile config("./cfg.xml");
    const std::string address = config.GetChild("Survey").GetString("ExitURL");
    if (!address.empty()) platform::OpenAddress(address);
}

void Tarvik2App::WindowClassHook(platform::WindowClass& windowClass, int) {
    windowClass.style &= ~unsigned(platform::DoubleClicks);
}

std::unique_ptr<LevelFactory> Tarvik2App::CreateLevelFactory() {
    return std::make_unique<LevelFactory2>(*this, "./levels.xml");
}

void Tarvik2App::SwitchToBoard(const std::string& name, bool replay) {
    if (name == "Main Menu" || name.find("MOVIE") != std::string::npos) {
        SilenceLevelSounds();
        Sounds->StopAll();
        RestoreLevelSounds();
    }
    BaseApp::SwitchToBoard(name, replay);
}

void Tarvik2App::SwitchToBoardDirect(const std::string& name, bool replay, bool afterMovie) {
    if (IsFixedScreen(name)) ShowBoard(name, replay);
    else BaseApp::SwitchToBoardDirect(name, replay, afterMovie);
}

void Tarvik2App::SwitchToBoardFromMenu(const std::string& name, bool replay, bool) {
    if (IsFixedScreen(name) && name != "Main Menu") return ShowBoard(name, replay);
    constexpr float whileBookOpens = 1;
    Sounds->StopAll();
    Journal->Open(Loader->Request(name, replay, whileBookOpens));
    if (CurrentScreen) CurrentScreen->SetUpdatePaused(true);
}

// The levels form a chain; the first one that the player has not completed comes next. Where the chain simply ends, the
// level map leads on, as it does after a win.
void Tarvik2App::ContinueGame() {
    PlayerProfile& player = Profiles->GetCurrent();
    const std::vector<LevelRecord>& levels = Factory->GetLevels();
    std::string name = levels.empty() ? "" : levels.front().name;
    for (size_t step = 0; step < levels.size() && !name.empty() && player.IsLevelCompleted(name); ++step)
        name = Factory->HasNextPart(name) ? Factory->GetNextPart(name) : Factory->GetLevelAfter(name);
    const bool isOver = name.empty() || name == "Main Menu" || player.IsLevelCompleted(name);
    if (!isOver) return SwitchToBoard(name, false);
    if (name.empty() && Factory->FindLevel(LevelMapName)) return GoToLevelMap();
    ShowMessageDlg(*this, TextTable->Get("PLAYER_GAME_OVER"));
    ShowJournal();  // all that is left is to read the story
}

void Tarvik2App::ShowJournal() { Journal->Show(); }

bool Tarvik2App::IsJournalShown() { return Journal && Journal->IsShown(); }

void Tarvik2App::HideJournal() {
    const auto* frame = dynamic_cast<K7InterfaceElements*>(CurrentScreen);
    if (frame && frame->book) frame->book->sparks.Restart();
}

static constexpr const char* cEndMelodies[] = {"level_win", "level_failed"};

void Tarvik2App::SilenceLevelSounds() {
    const auto* holder = dynamic_cast<AmbientsHolder*>(CurrentScreen);
    const bool isFirst = SilenceDepth == 0 || CurrentScreen != SilenceScreen;
    if (isFirst && holder && holder->ambients) holder->ambients->StopAll();
    ++SilenceDepth;
    for (const char* melody : cEndMelodies) Sounds->FadeOut(melody, 0.008f);
    Music->GetSoundSystem().EndDucking();
    SilenceScreen = CurrentScreen;
}

void Tarvik2App::RestoreLevelSounds() {
    SilenceDepth = std::max(SilenceDepth - 1, 0);
    const auto* holder = dynamic_cast<AmbientsHolder*>(CurrentScreen);
    if (SilenceDepth == 0 && holder && holder->ambients) holder->ambients->Resume();
    for (const char* melody : cEndMelodies) {
        Sounds->Stop(melody);  // it was only turned down
        Sounds->SetVolume(melody, 1);
    }
}
