#include "game/shell/screens/SplashScreen.h"

#include <numbers>

#include "framework/app/basics/TextUtils.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/effectors/ColorizeEffector.h"
#include "game/graphic/effectors/RotateEffector.h"
#include "game/graphic/effectors/ScaleAdvEffector.h"
#include "game/graphic/effectors/ScaleEffector.h"
#include "game/shell/BaseApp.h"

using namespace graphic;

namespace {

constexpr float Step = 0.01f;
constexpr int NoCursor = 11;

Lumo::Ref<Effector> Fade(const Color& from, const Color& to, float seconds) {
    return new ColorizeEffector({0, seconds}, from, to, new modifiers::SinExpand);
}

Lumo::Ref<Effector> Pulse(float from) {
    return new ScaleAdvEffector({0, 0.6f}, from, 1, from, 1, new modifiers::SinExpand);
}

void FadeToBlack(const Lumo::Ref<ImageGraphic>& picture) {
    if (picture) picture->AddEffector(Fade(Color::White, Color::Black, 1));
}

bool IsResting(const Lumo::Ref<ImageGraphic>& picture) { return picture && picture->EffectorsFinished(); }

}

SplashScreen::SplashScreen(BaseApp& app, const std::string& path) : CommonMenuWidget(app) {
    XmlFile file(path);
    if (!file.IsLoaded()) return;
    for (XmlNode element = file.GetChild("Splash"); element.IsValid(); element.Next()) ReadSplash(element);
    XmlNode element = file.GetChild("Loader");
    if (element.IsValid()) ReadLoader(element);
    else StartMainMenuLoad();
    app.SetCursor(NoCursor);
}

SplashScreen::~SplashScreen() { app.Sounds->Unload("pulse"); }

void SplashScreen::ReadSplash(const XmlNode& element) {
    auto load = [&element](const char* attribute) -> Picture {
        std::string path = element.GetString(attribute);
        return path.empty() ? nullptr : MakeImageGraphic(path);
    };
    auto fadeIn = [](const Picture& picture) {
        picture->AddEffector(Fade(Color::Black, Color::White, 1.5f));
        picture->SetAlpha(0);
    };
    Splash splash{MakeImageGraphic(element.GetString("path")), load("logo"), load("text"), element.GetFloat("time")};
    fadeIn(splash.picture);
    if (splash.logo) splash.logo->SetScale(0);
    if (splash.text) {
        fadeIn(splash.text);
        splash.text->SetCenter(float(app.width / 2), float(app.height / 2 + 175));
    }
    splashes.push_back(splash);
    app.Sounds->LoadSound("sounds/puzzlematch.ogg", "pulse");
}

void SplashScreen::ReadLoader(const XmlNode& element) {
    loader = MakeImageGraphic(element.GetString("loader"));
    FloatPoint corner = ParseFloatPair(element.GetString("l_pos"));
    loader->SetTopLeft(corner.x, corner.y);
    loader->SetAlpha(0);
    thumb = MakeImageGraphic(element.GetString("thumb"));
    thumbRect = ParseIntRect(element.GetString("thumb_rect"));
    thumb->SetTopLeft(float(thumbRect.x), float(thumbRect.y));
    thumb->SetAlpha(0);
    loaderPhase = LoaderPhase::Waiting;
}

void SplashScreen::StartMainMenuLoad() { app.Loader->Start("Main Menu", false, 0); }

void SplashScreen::Leave() {
    hasLeft = true;
    app.SetCursor(0);
    app.GoToMainMenu();
}

void SplashScreen::Update() {
    CommonMenuWidget::Update();
    if (hasLeft) return;
    if (current < splashes.size()) Advance();
    if (current == splashes.size()) Leave();
}

void SplashScreen::Advance() {
    if (loaderPhase == LoaderPhase::Appearing || loaderPhase == LoaderPhase::Loading) {
        AdvanceLoader();
        return;
    }
    const Splash& splash = splashes[current];
    elapsed += Step;
    if (elapsed >= splash.seconds) {
        if (!fadingOut && loaderPhase == LoaderPhase::Waiting && IsLast()) ShowLoader();
        if (!fadingOut && CanFadeOut()) FadeOut(splash);
        else if (fadingOut && splash.picture->EffectorsFinished()) {
            ++current;
            elapsed = 0;
            fadingOut = false;
            if (current == splashes.size()) return;
        }
    }
    UpdateEffectors(splashes[current]);
    if (current > 0 && splashes[current - 1].picture->EffectorsFinished()) AnimateLogo(splashes[current]);
}

bool SplashScreen::CanFadeOut() const { return !IsLast() || (loaderPhase == LoaderPhase::Off && app.Loader->IsDone()); }

void SplashScreen::FadeOut(const Splash& splash) {
    fadingOut = true;
    if (!splash.picture->EffectorsFinished()) {  // it had too little time to appear
        splash.picture->ClearEffectors();
        if (splash.text) splash.text->ClearEffectors();
    }
    for (const Picture& picture : {splash.picture, splash.logo, splash.text}) FadeToBlack(picture);
}

void SplashScreen::UpdateEffectors(const Splash& splash) {
    for (const Picture& picture : {splash.picture, splash.logo, splash.text, loader, thumb})
        if (picture) picture->UpdateEffectors(Step);
}

// The loader: it appears once the last picture has had its time, and goes when the main menu is ready.

void SplashScreen::ShowLoader() {
    StartMainMenuLoad();
    loaderPhase = LoaderPhase::Appearing;
    loader->AddEffector(new AlphaEffector({0, 0.5f}, 0, 255));
    thumb->AddEffector(new AlphaEffector({0.3f, 0.5f}, 0, 255));
}

void SplashScreen::AdvanceLoader() {
    loader->UpdateEffectors(Step);
    thumb->UpdateEffectors(Step);
    if (loaderPhase == LoaderPhase::Appearing) {
        if (loader->EffectorsFinished()) loaderPhase = LoaderPhase::Loading;
    } else if (app.Loader->IsDone()) {
        loaderPhase = LoaderPhase::Off;
        FadeToBlack(loader);
        FadeToBlack(thumb);
    } else {
        SlideThumb();
    }
}

void SplashScreen::SlideThumb() {
    thumb->SetTopLeft(float(thumbRect.x + thumbOffset), float(thumbRect.y));
    thumbOffset += 2;
    if (thumbOffset > thumbRect.width) thumbOffset = 0;
}

// The logo spins in, then its text beats twice.

Point SplashScreen::GetLogoCenter() const { return {app.width / 2 + 30, app.height / 2}; }

void SplashScreen::AnimateLogo(const Splash& splash) {
    if (pulseStep == 0 && splash.logo && splash.picture->EffectorsFinished()) {
        splash.logo->AddEffector(new ScaleEffector({0, 1}, 0, 1));
        splash.logo->AddEffector(new RotateEffector({0, 1}, 0, 4 * std::numbers::pi_v<float>));
        splash.logo->SetCenter(float(GetLogoCenter().x), float(GetLogoCenter().y));
        app.Sounds->Play("object_fly");
        pulseStep = 1;
    }
    if (pulseStep == 1 && IsResting(splash.logo) && splash.text) {
        splash.text->AddEffector(Pulse(1.5f));
        app.Sounds->Play("pulse");
        pulseStep = 2;
    }
    if (pulseStep == 2 && IsResting(splash.text)) {
        splash.text->AddEffector(Pulse(1.8f));
        app.Sounds->Play("pulse");
        pulseStep = 3;
    }
}

void SplashScreen::MouseDown(int, int, int, int) {
    if (loaderPhase == LoaderPhase::Off || current >= splashes.size()) return;
    const Splash& splash = splashes[current];
    elapsed = splash.seconds;
    splash.picture->FinishEffectors();
    if (splash.logo) {
        splash.logo->FinishEffectors();
        splash.logo->SetCenter(float(GetLogoCenter().x), float(GetLogoCenter().y));
        splash.logo->SetScale(1);
        splash.logo->SetAngle(0);
    }
    if (splash.text) {
        splash.text->FinishEffectors();
        splash.text->SetScale(1);
        splash.text->SetAngle(0);
        pulseStep = 3;
    }
}

void SplashScreen::Draw(Lumo::Graphics& graphics) {
    if (current >= splashes.size()) return;
    const Splash& splash = splashes[current];
    for (const Picture& picture : {splash.picture, splash.logo, splash.text, loader, thumb})
        if (picture) picture->Draw(graphics);
}
