#include "game/minigames/cards/fortunes/FortuneView.h"

#include <algorithm>

#include "framework/app/basics/Helpers.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/ColorizeEffector.h"
#include "game/shell/BaseApp.h"
#include "platform/system/Time.h"

static constexpr float cFortuneFadeSeconds = 1.5f;

FortuneView::FortuneView(BaseApp& app, XmlFile& level, const EffectTemplates& templates,
                         std::function<void()> playMagic)
    : painting(app, level.GetChild("PaintingText")),
      divination(app, level.GetChild("DivinationText")),
      app(app),
      playMagic(std::move(playMagic)),
      omens(level, *app.TextTable),
      back(level.GetChild("Inside_back")),
      circle(level.GetChild("Inside_circle")),
      teller(level.GetChild("Inside_mirela"), {-20, 0}),
      starShadow("minigames/divination/star_shadow", {293, 90}),
      resultRect(ReadXmlRect(level.GetChild("StarsList"), "x", "y", "w", "h")),
      dateFont(app.GetCachedFont("fonts/ftroom/a_Algerius27.txt")) {
    for (const FortunePlaceInfo& info : cFortunePlaces) headers.emplace_back(info.headerPicture, Point{10, 10});
    for (size_t i = 0; i < effects.size(); ++i)
        templates.AddRealEffects(level.GetChild("RealEffectsInside_" + std::to_string(i + 1)), effects[i]);
    starParticles.MoveTo(400, 290);
    starParticles.Stop();
    sphereParticles.MoveTo(405, 300);
    sphereParticles.Stop();
}

// The fortune.

void FortuneView::EnterPlace(FortunePlace entered) {
    place = entered;
    for (const char* id : {InfoOf(place).introText, "FTROOM_INSIDE_REMEMBER", "FTROOM_INSIDE_CLICK"})
        painting.Append(app.TextTable->Get(id));
}

void FortuneView::Ask() {
    state = State::Asked;
    playMagic();
    painting.FadeOut(cFortuneFadeSeconds);
    fortune = omens.Choose(place);
    for (const Omens::Picture& picture : fortune.pictures) {
        picture->SetAlpha(0);
        picture->SetEffector(new graphic::ColorizeEffector({1, 2.5f}, Color(0, 0, 0, 0), Color::White,
                                                           new graphic::modifiers::SinExpand));
    }
}

bool FortuneView::TakeTurn() {
    const std::tm time = platform::LocalTime();
    const int now = time.tm_hour * 60 + time.tm_min;
    PlayerProfile& player = app.Profiles->GetCurrent();
    if (!IsFortuneAllowed(now, player.lastDivination)) return false;
    player.lastDivination = now;
    app.Profiles->SaveCurrent();
    return true;
}

void FortuneView::Reveal() {
    const bool allowed = TakeTurn();
    state = State::Told;
    painting.text =
        allowed ? app.TextTable->Get(InfoOf(place).resultText) + fortune.star : app.TextTable->Get("FTROOM_VERY_OFTEN");
    painting.FadeIn(cFortuneFadeSeconds);
    if (!allowed) return;
    showsOmens = true;
    starParticles.Resume();
    if (place != FortunePlace::Crystal) return ShowMeaning();
    sphereParticles.Resume();
    state = State::AwaitingTouch;
}

void FortuneView::ShowMeaning() {
    divination.text = fortune.text;
    divination.FadeIn(cFortuneFadeSeconds);
}

void FortuneView::Click(int x, int y) {
    if (AwaitsTouch() && cSphereRect.Contains(x, y)) state = State::Touched;
}

void FortuneView::TellCrystal() {
    state = State::Told;
    ShowMeaning();
    painting.FadeOut(1);
    starParticles.MoveTo(400, 260);
    playMagic();
}

bool FortuneView::AreOmensEmerging() const {
    const auto emerges = [](const Omens::Picture& picture) { return !picture->EffectorsFinished(); };
    return std::ranges::any_of(fortune.pictures, emerges);
}

void FortuneView::Update(float seconds) {
    for (ParticlesWrapperVector& list : effects) list.Update(seconds);
    BaseApp::UpdateGraphicsEffectors(fortune.pictures, seconds);
    sphereParticles.Update(seconds);
    starParticles.Update(seconds);
    divination.Update(seconds);
    painting.Update(seconds);
    if (painting.IsFading()) return;
    if (state == State::Asked) Reveal();
    else if (state == State::Touched) TellCrystal();
}

// Drawing.

void FortuneView::Draw(Lumo::Graphics& graphics) const {
    back.Draw(graphics);
    effects[0].Draw(graphics);
    circle.Draw(graphics);
    effects[1].Draw(graphics);
    headers[size_t(place)].Draw(graphics);
    if (IsRevealed()) DrawOmens(graphics);
    DrawTexts(graphics);
    DrawDate(graphics);
    teller.Draw(graphics);
    effects[2].Draw(graphics);
}

void FortuneView::DrawOmens(Lumo::Graphics& graphics) const {
    if (showsOmens)
        for (const Omens::Picture& picture : fortune.pictures) picture->Draw(graphics);
    if (place != FortunePlace::Crystal) starShadow.Draw(graphics);
    if (!showsOmens) return;
    sphereParticles.Draw(graphics);
    starParticles.Draw(graphics);
}

// The texts make room for the omens.
void FortuneView::DrawTexts(Lumo::Graphics& graphics) const {
    const int rise = place == FortunePlace::Cards ? 15 : 40;
    const Rect underOmens(resultRect.x - 35, resultRect.y - rise, resultRect.width + 60, resultRect.height);
    painting.DrawWithin(graphics, IsRevealed() ? underOmens : painting.rect);
    Rect meaning = divination.rect;
    if (place == FortunePlace::Crystal) meaning.y -= 30;
    divination.DrawWithin(graphics, meaning);
}

void FortuneView::DrawDate(Lumo::Graphics& graphics) const {
    const std::tm today = platform::LocalTime();
    const std::string date = StrFormat("%.2d . %.2d . %.4d", today.tm_mday, today.tm_mon + 1, today.tm_year + 1900);
    TextBlock{dateFont, Color::White, {385, 42, 300, 40}, date}.Draw(graphics);
}
