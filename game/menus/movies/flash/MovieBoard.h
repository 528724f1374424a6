#pragma once
#include <optional>

#include "framework/ui/flash/FlashWidget.h"
#include "game/boards/BaseBoard.h"
#include "game/boards/aids/TextBlock.h"
#include "game/boards/talk/DialogSequence.h"
#include "game/menus/movies/flash/Blink.h"

// The base factory's cut-scene: a film in the Flash widget, between a background and a frame. At its end the screen
// fades to black. The game's own factory builds mirela2::MovieBoard instead.
class MovieBoard : public BaseBoard, public ToolTipSequenceHandler {
public:
    MovieBoard(BaseApp& app, const std::string& levelFile);
    ~MovieBoard() override;

    std::string GetBoardType() const override { return "focus"; }
    void OnAttached(Lumo::WidgetManager* manager) override;
    void OnDetached(Lumo::WidgetManager* manager) override;
    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    void DrawEffects(Lumo::Graphics& graphics) override;
    using BaseBoard::DrawOverlay;
    void DrawOverlay(Lumo::Graphics& graphics) override;
    void GotFocus() override;
    void LostFocus() override;
    void PlayDialog(int index, ToolTipSequenceHandler* handler, DialogBackdrop backdrop) override;
    void PlayEndSequence() override;
    void OnSequenceFinished(int sequence) override;

private:
    struct PlacedPicture {
        PlacedPicture() = default;
        explicit PlacedPicture(const XmlNode& element);
        void Draw(Lumo::Graphics& graphics, int alpha) const;

        Lumo::Ref<Lumo::DDImage> image;
        Point place;
    };

    void CreateSkipButton();

    void StartMovie();
    bool IsMovieFinished() const;
    bool IsPromptShown() const { return prompt.image && promptCountdown <= 0; }
    bool ShowInterface() const { return IsTalking() || HasHandedBack(); }
    bool ShowFrame() const { return !HasHandedBack(); }
    void UpdateEnd();
    void FadeToBlack();
    void RemoveSkipButton();

    Lumo::Ref<Lumo::DDImage> firstBackground, secondBackground, interfacePicture, framePicture;
    std::optional<TextBlock> goal;
    PlacedPicture blinkingPicture, prompt;
    Blink blink;
    float promptCountdown = 0;

    Lumo::FlashWidget flash;
    std::string moviePath;
    std::optional<int> savedFrame;  // while it waits for the focus
    std::unique_ptr<FourStateButton> skipButton;
    Lumo::Ref<graphic::FillRectGraphic> fade;
    bool isLoaded = false, movieStarted = false, movieEnded = false, leftForMenu = false;
};
