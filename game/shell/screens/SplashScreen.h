#pragma once
#include <string>
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "game/boards/CommonMenuWidget.h"
#include "game/graphic/nodes/ImageGraphic.h"

// The first screen: full pictures one after another, each out of black and back to it, while the main menu is built. If
// the file has a "Loader", building waits for the last picture, a thumb moves meanwhile, and clicks skip pictures.
class SplashScreen : public CommonMenuWidget {
public:
    SplashScreen(BaseApp& app, const std::string& path);
    ~SplashScreen() override;

    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    using Widget::MouseDown;
    void MouseDown(int x, int y, int button, int clickCount) override;

private:
    using Picture = Lumo::Ref<graphic::ImageGraphic>;
    struct Splash {
        Picture picture, logo, text;  // logo and text may be missing
        float seconds;                // until it may fade out
    };
    enum class LoaderPhase { Off, Waiting, Appearing, Loading };

    void ReadSplash(const XmlNode& element);
    void ReadLoader(const XmlNode& element);
    void StartMainMenuLoad();
    void Leave();

    void Advance();
    void AdvanceLoader();
    void SlideThumb();
    void ShowLoader();
    void FadeOut(const Splash& splash);
    bool CanFadeOut() const;
    bool IsLast() const { return current + 1 == splashes.size(); }
    void UpdateEffectors(const Splash& splash);
    void AnimateLogo(const Splash& splash);
    Point GetLogoCenter() const;

    std::vector<Splash> splashes;
    size_t current = 0;
    float elapsed = 0;  // seconds of the current one
    bool fadingOut = false;
    bool hasLeft = false;
    int pulseStep = 0;  // logo, then two pulses of the text; once for the whole screen

    LoaderPhase loaderPhase = LoaderPhase::Off;
    Picture loader, thumb;
    Rect thumbRect;
    int thumbOffset = 0;
};
