#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/menus/scenes/OpeningAnimation.h"
#include "game/menus/scenes/SceneMenu.h"

class CreditsLayer;

// Where the game begins: it greets the player, tells him what has become of his files, and leads everywhere else.
class K7MainMenu : public SceneMenu {
public:
    enum Button { Play = 100, Options, Exit, Minigames, Players, DivinationRoom, Link, Extras, Credits };

    K7MainMenu(BaseApp& app, const std::string& layout);

    void OnAttached(Lumo::WidgetManager* manager) override;
    void OnDetached(Lumo::WidgetManager* manager) override;
    void Update() override;
    void UpdatePartial(float steps) override;
    using SceneMenu::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;
    void ButtonReleased(int id) override;
    void OnConfirmOk() override;  // the only question it asks is whether to end the game

    bool IsAnimating() const { return opening.has_value(); }
    bool AreCreditsShown() const { return creditsShown; }
    bool TakesClicks() const override { return !opening && !creditsShown; }

private:
    void LoadButtons(XmlFile& meta);
    void LoadCredits(const XmlNode& element);
    void LoadFirstAnimation(const XmlNode& element);
    void EndFirstAnimation();

    void ShowCredits();
    bool HideCredits();  // whether they were shown
    void FadeCredits(bool in);

    void UpdateWelcome();
    void CheckPlayer();
    template <class Dialog, class... Arguments> void Open(const std::string& layout, Arguments... arguments);
    void OpenLink() const;

    std::optional<OpeningAnimation> opening;  // while it runs: in the first menu of a run
    std::string linkUrl;

    CreditsLayer* credits = nullptr;
    std::vector<ispy::Layer*> creditsHiddenLayers;
    bool creditsShown = false;

    ISpyButton* playerButton = nullptr;
    int playerNameMaxWidth = 0;
    std::optional<std::string> greetedName;
    bool nameWasAsked = false;
    bool mayBeAnotherPlayer = false;  // the file of the one who played last was set aside
};
