#include "game/menus/movies/flash/MovieBoard.h"

#include <cmath>

#include "framework/app/xml/XmlFile.h"
#include "game/boards/StepSeconds.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/ColorizeEffector.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/graphic/pictures/Colorized.h"
#include "game/shell/BaseApp.h"

MovieBoard::PlacedPicture::PlacedPicture(const XmlNode& element)
    : image(LoadAppImageDefault(element.GetString("image"))), place(ReadXmlIntPair(element, "x", "y")) {}

void MovieBoard::PlacedPicture::Draw(Lumo::Graphics& graphics, int alpha) const {
    if (!image) return;
    graphic::Colorized colorized(graphics, {255, 255, 255, alpha});
    graphics.DrawImage(image.Get(), place.x, place.y);
}

MovieBoard::MovieBoard(BaseApp& app, const std::string& levelFile)
    : BaseBoard(app, levelFile, ""), fade(new graphic::FillRectGraphic(0, 0, app.width, app.height)) {
    flash.SetPauseWhenInactive(false);
    XmlFile file(levelFile);
    isLoaded = file.IsLoaded();
    const auto loadPicture = [&](const char* name) {
        return LoadAppImageDefault(file.GetChild(name).GetString("path"));
    };
    firstBackground = loadPicture("Background1");
    secondBackground = loadPicture("Background2");
    interfacePicture = loadPicture("Interface");
    framePicture = loadPicture("Frame");
    moviePath = file.GetChild("Flash").GetString("path");
    prompt = PlacedPicture(file.GetChild("click_anywhere"));
    promptCountdown = file.GetChild("click_anywhere").GetFloat("time");
    blinkingPicture = PlacedPicture(file.GetChild("BlinkingImage"));
    blink = Blink(file.GetChild("BlinkingImage").GetFloat("speed"));
    if (const XmlNode text = file.GetChild("GoalText"); text.IsValid()) {
        goal = TextBlock::InStyleOf(app, text, ReadXmlRect(text, "x", "y", "width", "height"),
                                    ReadLocalizedAttribute(*app.TextTable, text, "text"));
    }
    if (file.HasChild("skip_button") && GetDialogSequence()) {
        const Point place = ReadXmlIntPair(file.GetChild("skip_button"), "x", "y");
        GetDialogSequence()->skipButton->PlaceAt(place.x, place.y);
    }
}

MovieBoard::~MovieBoard() {
    if (parent) parent->RemoveWidget(this);
}

void MovieBoard::CreateSkipButton() {
    ButtonDesc desc = DialogSequence(app).skipButtonDesc;
    desc.label = app.TextTable->Get("BUTTON_SKIP_TUTORIAL");
    desc.position = {678, 5};
    skipButton = CreateFourStateButton(0, this, desc);
}

void MovieBoard::RemoveSkipButton() {
    if (skipButton && skipButton->parent) manager->RemoveWidget(skipButton.get());
}

// Only now is it known which level this is: the board may have been built during the one before.
void MovieBoard::OnAttached(Lumo::WidgetManager* newManager) {
    BaseBoard::OnAttached(newManager);
    if (app.Profiles->GetCurrent().IsLevelCompleted(app.Factory->CurrentLevel)) CreateSkipButton();
    if (isLoaded) StartMovie();
}

void MovieBoard::OnDetached(Lumo::WidgetManager* oldManager) {
    RemoveSkipButton();
    BaseBoard::OnDetached(oldManager);
    flash.Rewind();
    oldManager->RemoveWidget(&flash);
}

void MovieBoard::StartMovie() {
    movieStarted = true;
    flash.Resize(0, 0, width, height);
    manager->AddWidget(&flash);
    manager->PutInFront(&flash, this);  // a dialog may be there already
    if (skipButton) manager->AddWidget(skipButton.get());
    flash.SetQuality(Lumo::FlashWidget::Quality::Low);
    flash.StartAnimation(moviePath);
}

bool MovieBoard::IsMovieFinished() const {
    if (!movieStarted) return false;
    const int frames = std::atoi(flash.GetVariable("_root._totalframes").c_str());
    return movieEnded || (hasFocus && !flash.IsPlaying()) || flash.GetCurrentFrame() >= frames - 1;
}

void MovieBoard::Update() {
    BaseBoard::Update();
    if (!manager || leftForMenu || HasHandedBack()) return;
    if (!isLoaded) return FinishLevel();
    if (skipButton && skipButton->parent && skipButton->isDown) flash.PauseAnimation();  // which counts as its end
    blink.Update();
    fade->Update(cStepSeconds);
    promptCountdown -= cStepSeconds;
    leftForMenu = IsPromptShown() && manager->IsLeftButtonDown();
    if (leftForMenu) app.GoToMainMenu();
    else if (IsMovieFinished() && !IsTalking()) UpdateEnd();
}

void MovieBoard::UpdateEnd() {
    if (!std::exchange(movieEnded, true)) {
        RemoveSkipButton();
        flash.PauseAnimation();
        FadeToBlack();
    } else if (fade->EffectorsFinished()) {
        FinishLevel();
    }
}

void MovieBoard::FadeToBlack() {
    if (fade->EffectorsFinished()) fade->SetEffector(new graphic::ColorizeEffector({0, 1}, {0, 0, 0, 0}, Color::Black));
}

void MovieBoard::Draw(Lumo::Graphics& graphics) {
    graphics.SetColor(Color::Black);
    graphics.FillRect(0, 0, width, height);
    if (const auto& picture = movieStarted ? secondBackground : firstBackground)
        graphics.DrawImage(picture.Get(), 0, 0);
    if (ShowInterface() && interfacePicture) graphics.DrawImage(interfacePicture.Get(), 0, 0);
    if (ShowInterface() && goal) goal->Draw(graphics);
    DeferOverlay();
}

// People talk over the film, which keeps running.
void MovieBoard::DrawEffects(Lumo::Graphics& graphics) {
    if (IsTalking()) GetDialogSequence()->Draw(graphics);
    BaseBoard::DrawEffects(graphics);
}

void MovieBoard::PlayDialog(int index, ToolTipSequenceHandler* handler, DialogBackdrop) {
    BaseBoard::PlayDialog(index, handler, DialogBackdrop::None);
}

void MovieBoard::DrawOverlay(Lumo::Graphics& graphics) {
    if (ShowFrame()) {
        if (framePicture) graphics.DrawImage(framePicture.Get(), 0, 0);
        blinkingPicture.Draw(graphics, blink.GetAlpha());
    }
    if (!fade->EffectorsFinished()) fade->Draw(graphics);
    if (IsPromptShown()) prompt.Draw(graphics, TruncateToInt(std::abs(std::sin(promptCountdown)) * 255));
}

void MovieBoard::GotFocus() {
    if (const std::optional<int> frame = std::exchange(savedFrame, {})) {
        flash.GotoFrame(*frame);
        flash.UnpauseAnimation();
    }
    BaseBoard::GotFocus();
}

void MovieBoard::LostFocus() {
    BaseBoard::LostFocus();
    if (!movieStarted || savedFrame || IsMovieFinished()) return;
    savedFrame = flash.GetCurrentFrame();
    flash.PauseAnimation();
}

void MovieBoard::PlayEndSequence() {
    if (!replay) BaseBoard::PlayEndSequence();
}

void MovieBoard::OnSequenceFinished(int sequence) { sequence == 0 ? FadeToBlack() : FinishLevel(); }
