#pragma once
#include "game/boards/BaseBoard.h"
#include "game/boards/FourStateButton.h"
#include "game/frame/WidgetSlides.h"
#include "game/menus/movies/Subtitles.h"
#include "game/menus/movies/SwfPlayer.h"

namespace mirela2 {

// A cut-scene: a film with subtitles. A click jumps to the next line; once the next level is built it can be skipped.
class MovieBoard : public BaseBoard {
public:
    enum ButtonId { Skip, Next };

    MovieBoard(BaseApp& app, const std::string& levelFile, const std::string& storyFile);

    void OnAttached(Lumo::WidgetManager* manager) override;
    void OnDetached(Lumo::WidgetManager* manager) override;
    bool IsLastMoveMade() const override { return ended; }
    bool HoldsMusic() const override;  // for its own track, which is in step with the film
    void UpdatePartial(float fraction) override;
    void DrawGame(Lumo::Graphics& graphics) override;
    using BaseBoard::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;
    void ButtonReleased(int id) override;

    const SwfPlayer* GetMovie() const { return movie.get(); }  // null after its end
    const Subtitles& GetSubtitles() const { return subtitles; }

private:
    void ReadSharedStyle();
    void ReadLoadingText(const XmlNode& element);
    std::unique_ptr<FourStateButton> ReadButton(const XmlNode& element, ButtonId id);
    void ReadLevel(const std::string& path);

    bool IsHeld() const;
    void OfferSkipWhenLoaded();
    void HideNextWhenUseless();
    void Jump();
    void End();
    void RemoveButtons();

    const bool hasOwnMusic;
    std::unique_ptr<SwfPlayer> movie;
    float time = 0;
    Subtitles subtitles;
    Lumo::Ref<graphic::Graphic> overlay;
    Lumo::Ref<graphic::ScaledImageText> loadingText;
    float loadingDelay = 0;
    std::unique_ptr<FourStateButton> skipButton, nextButton;
    WidgetSlides slides;
    bool nextHidden = false, ended = false;
};

}
