#include "game/menus/scenes/K7MainMenu.h"

#include <algorithm>
#include <utility>

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/boards/StepSeconds.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/menus/dialogs/ExtrasMenuBoard.h"
#include "game/menus/dialogs/MessageDlg.h"
#include "game/menus/dialogs/OptionsDialog.h"
#include "game/menus/dialogs/PlayerNameDialog.h"
#include "game/menus/dialogs/SelectPlayerDialog.h"
#include "game/menus/scenes/CreditsLayer.h"
#include "game/menus/scenes/Greeting.h"
#include "game/shell/Tarvik2App.h"
#include "platform/window/Boxes.h"

static std::atomic<bool>& OpeningPlayed(BaseApp& app) { return dynamic_cast<Tarvik2App&>(app).OpeningPlayed; }

template <class Dialog> static Dialog* FindOpenDialog(const Lumo::WidgetManager& manager) {
    for (Lumo::Widget* widget : manager.children)
        if (auto* dialog = dynamic_cast<Dialog*>(widget)) return dialog;
    return nullptr;
}

// Building.

K7MainMenu::K7MainMenu(BaseApp& app, const std::string& layout) : SceneMenu(app, Play) {
    XmlFile meta;
    LoadScene(layout, meta, false);
    LoadButtons(meta);
    LoadCredits(meta.GetChild("Credits"));
    if (!OpeningPlayed(app)) LoadFirstAnimation(meta.GetChild("FirstAnimation"));
    level.StartObjects();
    linkUrl = meta.GetChild("vq1").GetString("URL");
}

void K7MainMenu::LoadButtons(XmlFile& meta) {
    for (XmlNode node = meta.GetChild("Button"); node.IsValid(); node.Next()) {
        ISpyButton* button = AddButton(node);
        if (button->id != Players) continue;
        playerButton = button;
        playerButton->SetText("");
        playerNameMaxWidth = node.GetInt("max_width");
    }
}

void K7MainMenu::LoadCredits(const XmlNode& element) {
    for (XmlNode node = element.GetChild("Layer"); node.IsValid(); node.Next())
        if (ispy::Layer* layer = level.RequireLayer(node, "name")) creditsHiddenLayers.push_back(layer);
    credits = level.InsertLayer(std::make_unique<CreditsLayer>(app, element), element.GetString("after"), level.After);
}

void K7MainMenu::LoadFirstAnimation(const XmlNode& element) {
    if (!opening.emplace(level, element).IsEmpty()) return;
    opening->GiveSceneBack();
    opening.reset();
}

// A menu that was built ahead and never shown does not use up the opening.
void K7MainMenu::OnAttached(Lumo::WidgetManager* newManager) {
    SceneMenu::OnAttached(newManager);
    OpeningPlayed(app) = true;
    app.ReturnScreen.clear();
    UpdateWelcome();
    if (opening) opening->Start();
}

void K7MainMenu::OnDetached(Lumo::WidgetManager* oldManager) {
    if (auto* question = FindOpenDialog<PlayerNameDialog>(*oldManager)) question->OnClosed();
    ConfirmDialog::DismissQuestionsOf(*this);
    SceneMenu::OnDetached(oldManager);
}

// Time.

void K7MainMenu::Update() {
    SceneMenu::Update();
    if (opening) return;
    UpdateWelcome();
    if (!FindOpenDialog<LayoutDialog>(*manager)) CheckPlayer();
}

void K7MainMenu::UpdatePartial(float steps) {
    if (!opening) {
        SceneMenu::UpdatePartial(steps);
        if (credits->HasRunThrough()) HideCredits();
        return;
    }
    level.Update(steps * cStepSeconds);  // the ambience waits
    opening->Update(steps * cStepSeconds);
    if (opening->IsOver()) EndFirstAnimation();
}

void K7MainMenu::EndFirstAnimation() {
    opening->GiveSceneBack();
    opening.reset();
    for (const auto& button : buttons.buttons) button->HideLayers();
    level.Update(0);  // moves drifting pictures back to where they had got
    level.StartObjects();
}

// Clicks.

void K7MainMenu::MouseDown(int mouseX, int mouseY, int clickCode) {
    if (!HideCredits()) SceneMenu::MouseDown(mouseX, mouseY, clickCode);
}

template <class Dialog, class... Arguments> void K7MainMenu::Open(const std::string& layout, Arguments... arguments) {
    OpenDialog(app, std::make_unique<Dialog>(app, layout, arguments...));
}

void K7MainMenu::ButtonReleased(int id) {
    switch (id) {
    case Play: return app.ContinueGame();
    case Options: return Open<OptionsDialog>("interface/options.xml");
    case Exit: return Open<ConfirmDialog>("interface/confirm_exit.xml", this);
    case Minigames: return app.GoToMinigames();
    case Players: return Open<SelectPlayerDialog>("interface/players.xml");
    case DivinationRoom: app.Sounds->Stop("welcome"); return app.GoToFtRoom();
    case Link: return OpenLink();
    case Extras: return Open<ExtrasMenuBoard>("interface/extras_menu.xml");
    case Credits: return ShowCredits();
    }
}

void K7MainMenu::OpenLink() const {
    if (!platform::OpenAddress(linkUrl)) TellProblem(level.path, "the address \"" + linkUrl + "\" cannot be opened");
}

void K7MainMenu::OnConfirmOk() { app.Shutdown(); }

// Credits.

void K7MainMenu::ShowCredits() {
    buttons.MouseLeave();
    credits->Rewind();
    FadeCredits(true);
}

bool K7MainMenu::HideCredits() {
    if (!creditsShown) return false;
    FadeCredits(false);
    return true;
}

void K7MainMenu::FadeCredits(bool in) {
    creditsShown = in;
    credits->FadeItems(in);
    for (ispy::Layer* layer : creditsHiddenLayers) {
        const float present = float(layer->graphic->color.alpha);
        layer->graphic->SetEffector(new graphic::AlphaEffector({0, 0.5f}, present, in ? 0 : 255));
    }
}

// The player.

void K7MainMenu::UpdateWelcome() {
    const std::string name = app.Profiles->GetCurrent().GetName();
    if (!playerButton || std::exchange(greetedName, name) == name) return;
    const std::string shown = ShortenName(name, playerButton->GetFont(), playerNameMaxWidth);
    playerButton->SetDisabled(name.empty());
    playerButton->SetText(name.empty() ? "" : FillInName(app.TextTable->Get("BUTTON_WELCOME_PLAYER"), shown));
}

// One matter at a time: the next one comes up when the dialog of this one has gone.
void K7MainMenu::CheckPlayer() {
    GameProfiles& players = *app.Profiles;
    const bool hasName = players.GetCurrent().GetName() != app.TextTable->Get("DEFAULT_PLAYER");
    if (const int problems = std::exchange(players.loadProblems, 0)) {
        mayBeAnotherPlayer = hasName && (problems & GameProfiles::BeforeFirstPlayer);
        ShowMessageDlg(app, app.TextTable->Get("PROFILES_ERROR"));
    } else if (std::exchange(mayBeAnotherPlayer, false)) {
        ButtonReleased(Players);
    } else if (!hasName && players.GetCount() < 2 && !std::exchange(nameWasAsked, true)) {
        Open<PlayerNameDialog>("interface/player_name.xml", PlayerNameDialog::FirstName);
    } else {
        app.TellSaveFailure();
    }
}
