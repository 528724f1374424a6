#include "game/menus/movies/MovieBoard.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/boards/StepSeconds.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/nodes/EmptyGraphic.h"
#include "game/graphic/nodes/ImageGraphic.h"
#include "game/shell/BaseApp.h"

namespace mirela2 {

static void MoveToCornerOf(const XmlNode& element, graphic::Graphic& node) {
    const FloatPoint corner = ReadXmlFloatPair(element, "x", "y");
    node.SetTopLeft(corner.x, corner.y);
}

static Lumo::Ref<graphic::Graphic> ReadImageGraphic(const XmlNode& element) {
    if (element.GetString("type") != std::string("ImageGraphic")) return new graphic::EmptyGraphic;
    const auto picture = MakeImageGraphic(element.GetString("path"));
    MoveToCornerOf(element, *picture);
    return picture;
}

MovieBoard::MovieBoard(BaseApp& app, const std::string& levelFile, const std::string& storyFile)
    : BaseBoard(app, storyFile, ""),
      hasOwnMusic(app.Factory->GetMusic(app.Factory->LastRequested) != app.Factory->GetDefaultMusic()),
      slides(app) {
    ReadSharedStyle();
    ReadLevel(levelFile);
}

void MovieBoard::ReadSharedStyle() {
    XmlFile file("movies/config.xml");
    ReadLoadingText(file.GetChild("Skip").GetChild("LoadingText"));
    skipButton = ReadButton(file.GetChild("Skip").GetChild("skip_button"), Skip);
    nextButton = ReadButton(file.GetChild("Next").GetChild("next_button"), Next);
    overlay = ReadImageGraphic(file.GetChild("Overlay"));
    subtitles.ReadStyle(app, file.GetChild("Font"));
}

void MovieBoard::ReadLoadingText(const XmlNode& element) {
    loadingDelay = element.GetFloat("time");
    loadingText = new graphic::ScaledImageText(app.LoadCachedFont(element.GetString("path")));
    loadingText->SetColor(ReadColorAttribute(element, "color"));
    if (element.IsValid()) loadingText->SetText(ReadLocalizedAttribute(*app.TextTable, element, "text"));
    MoveToCornerOf(element, *loadingText);
}

std::unique_ptr<FourStateButton> MovieBoard::ReadButton(const XmlNode& element, ButtonId id) {
    ButtonDesc desc = ReadButtonDesc(app, element);
    desc.position = ReadXmlIntPair(element, "x", "y");
    auto button = CreateFourStateButton(id, this, desc);
    button->SetColor(Lumo::ButtonWidget::HoverLabelColor, ReadColorAttribute(element, "color_hover"));
    return button;
}

void MovieBoard::ReadLevel(const std::string& path) {
    XmlFile file(path);
    if (!file.IsLoaded()) return;
    if (file.HasChild("Movie")) movie = std::make_unique<SwfPlayer>(file.GetChild("Movie").GetString("path"));
    else TellProblem(path, "it names no film");
    subtitles.ReadLines(app, file.GetChild("Texts"));
    subtitles.ReadStyle(app, file.GetChild("Font"));
    if (file.HasChild("Overlay")) overlay = ReadImageGraphic(file.GetChild("Overlay"));
}

void MovieBoard::OnAttached(Lumo::WidgetManager* newManager) {
    BaseBoard::OnAttached(newManager);
    if (movie && movie->IsPlayable() && !nextHidden) slides.Start(*nextButton, WidgetSlides::In, true);
}

void MovieBoard::OnDetached(Lumo::WidgetManager* oldManager) {
    RemoveButtons();
    BaseBoard::OnDetached(oldManager);
}

bool MovieBoard::IsHeld() const { return ended || !IsReadyForInput() || IsFinishEffectRunning(); }

bool MovieBoard::HoldsMusic() const { return hasOwnMusic && !ended && (!manager || updatePaused || IsHeld()); }

void MovieBoard::UpdatePartial(float fraction) {
    if (IsHeld()) return;
    if (!movie) return End();
    subtitles.ShowAt(time);
    HideNextWhenUseless();

    const float seconds = fraction * cStepSeconds;
    time += seconds;
    movie->Update(seconds);
    if (movie->IsFinished()) return End();

    overlay->Update(seconds);
    subtitles.Update(seconds);
    loadingText->Update(seconds);
    slides.Update(seconds);
    OfferSkipWhenLoaded();
    MarkDirty();  // the film moves only when it is drawn
}

void MovieBoard::OfferSkipWhenLoaded() {
    constexpr float cFade = 0.5f;
    if (time <= loadingDelay || !app.Loader->IsDone() || !loadingText->EffectorsFinished()) return;
    if (loadingText->color.alpha > 1) loadingText->AddEffector(new graphic::AlphaEffector({0, cFade}, 255, 0));
    else if (!skipButton->parent) slides.Start(*skipButton, WidgetSlides::In, true);
}

void MovieBoard::HideNextWhenUseless() {
    if (nextHidden || !subtitles.AreOver(time)) return;
    nextHidden = true;
    if (nextButton->parent) slides.Start(*nextButton, WidgetSlides::Out, true);
}

void MovieBoard::DrawGame(Lumo::Graphics& graphics) {
    if (movie && movie->IsPlayable()) {
        movie->Draw(graphics);
    } else {
        graphics.SetColor(Color::Black);
        graphics.FillRect(0, 0, width, height);
    }
    overlay->Draw(graphics);
    loadingText->Draw(graphics);
    subtitles.Draw(graphics);
}

void MovieBoard::MouseDown(int, int, int) { Jump(); }

void MovieBoard::ButtonReleased(int id) {
    if (id == Skip) End();
    else if (id == Next) Jump();
}

void MovieBoard::Jump() {
    if (!movie) return;
    if (const std::optional<float> target = subtitles.Jump(time)) {
        movie->Seek(time = *target);
        if (hasOwnMusic) app.Music->MoveTo(time);
    } else if (skipButton->width == 0) {
        End();  // without that button a film that stands still would have no way out
    }
    HideNextWhenUseless();
}

void MovieBoard::End() {
    if (std::exchange(ended, true)) return;
    movie = nullptr;
    subtitles.Clear();
    RemoveButtons();
    PlayEndSequence();
}

void MovieBoard::RemoveButtons() {
    slides.Finish();
    for (FourStateButton* button : {skipButton.get(), nextButton.get()})
        if (button->parent) button->parent->RemoveWidget(button);
}

}
