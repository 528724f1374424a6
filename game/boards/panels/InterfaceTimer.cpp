#include "game/boards/panels/InterfaceTimer.h"

#include <algorithm>
#include <utility>

#include "framework/app/basics/Helpers.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/effectors/FloatEffector.h"
#include "game/graphic/nodes/ImageGraphic.h"
#include "game/graphic/text/NonScaledText.h"
#include "game/shell/BaseApp.h"

static Lumo::Ref<graphic::Graphic> LoadClockPart(const std::string& name) {
    const Lumo::Ref<graphic::Graphic> part = MakeImageGraphic("interface/clock/" + name);
    part->SetCenter(36, 569);
    return part;
}

// Its sounds stay loaded: the next board, built while this one is played, may have a clock too.
InterfaceTimer::InterfaceTimer(BaseApp& app, float duration)
    : app(app),
      duration(duration),
      text(new graphic::NonScaledText(app.LoadCachedFont("fonts/timerFont.txt"))),
      arrow(LoadClockPart("arrow")),
      arrowLight(LoadClockPart("arrow_light")),
      center(LoadClockPart("center")),
      centerLight(LoadClockPart("center_light")),
      circle1(LoadClockPart("circle1")),
      circle2(LoadClockPart("circle2")),
      circle3(LoadClockPart("circle3")) {
    app.LoadEffectSound("sounds/time_dec.ogg", "time_dec");
    app.LoadEffectSound("sounds/low_time.ogg", "low_time");
    app.Sounds->SetLooping("low_time", true);
}

InterfaceTimer::~InterfaceTimer() { app.Sounds->Stop("low_time"); }

void InterfaceTimer::Advance(float seconds) {
    if (!IsPaused()) elapsed += seconds;
    circle1->UpdateEffectors(seconds);
    circle3->UpdateEffectors(seconds);
    const bool isLow = IsTimeLow();
    if (std::exchange(isLowTimeHeard, isLow) == isLow) return;
    UpdateLowTimeSound();
    isLow ? app.Sounds->Play("low_time") : app.Sounds->Stop("low_time");
}

float InterfaceTimer::RemainingTime() const { return std::max(0.0f, duration - float(elapsed)); }

int InterfaceTimer::RemainingSeconds() const { return TruncateToInt(RemainingTime()); }

std::string InterfaceTimer::GetDigits() const {
    return StrFormat("%.2d:%.2d", RemainingSeconds() / 60, RemainingSeconds() % 60);
}

void InterfaceTimer::Draw(Lumo::Graphics& graphics) {
    for (const Node& part : {circle3, circle2, circle1, penalised ? centerLight : center}) part->Draw(graphics);
    if (app.Profiles->GetCurrent().relaxed) return;
    text->SetText(GetDigits());
    text->SetCenter(31, 567);
    text->Draw(graphics);
    (penalised ? arrowLight : arrow)->Draw(graphics);
}

void InterfaceTimer::DecreaseTime(int* penaltyCount, float seconds) {
    app.PlayEffectSound("time_dec");
    if (penaltyCount) ++*penaltyCount;
    elapsed += seconds;
    penalised = true;
    for (const Node& circle : {circle1, circle3}) {
        circle->SetEffector(new graphic::FloatEffector({0, 1}, {-5, -5, 10, 10}, 100));
        circle->AddEffector(new graphic::FloatEffector({1, 1.6f}, {-4, -4, 8, 8}, 50));
        circle->AddEffector(new graphic::FloatEffector({1.6f, 2}, {-3, -3, 6, 6}, 25));
    }
}

void InterfaceTimer::Pause() {
    ++pauseCount;
    UpdateLowTimeSound();
}

void InterfaceTimer::Resume() {
    pauseCount = std::max(pauseCount - 1, 0);
    UpdateLowTimeSound();
}

static constexpr float cLowTime = 30, cNoTime = 0.001f;

// A relaxed player sees no time, and hears none.
bool InterfaceTimer::IsTimeLow() const {
    return RemainingTime() < cLowTime && RemainingTime() > cNoTime && !app.Profiles->GetCurrent().relaxed;
}

void InterfaceTimer::UpdateLowTimeSound() {
    if (IsPaused()) app.Sounds->SetVolume("low_time", 0);
    else if (RemainingTime() < cLowTime) app.Sounds->SetVolume("low_time", RemainingTime() > cNoTime ? 1 : 0);
}
