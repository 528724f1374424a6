#include "game/frame/sphere/WandLayer.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "framework/app/basics/TextUtils.h"
#include "game/graphic/pictures/AppImage.h"

float ReadRotateSpeed(const XmlNode& element) { return element.GetFloat("rotate") / 180 * std::numbers::pi_v<float>; }

float RandomWithin(const FloatRange& range) { return Lerp(range.low, range.high, float(RandomBelow(10000)) * 0.0001f); }

WandLayer::WandLayer(const XmlNode& element)
    : tag(element.GetString("tag")),
      image(LoadAppImageDefault(element.GetString("path"))),
      rotateSpeed(ReadRotateSpeed(element)),
      alphaLow(element.GetInt("alpha") == 0 ? 255 : std::clamp(element.GetInt("alpha"), 0, 255)),
      additive(element.GetBool("additive")),
      flickers(element.HasAttribute("alpha_range") && element.HasAttribute("time_range")) {
    if (flickers) {
        const Point alphas = ParseIntPair(element.GetString("alpha_range"));
        const FloatPoint times = ParseFloatPair(element.GetString("time_range"));
        alphaLow = std::clamp(alphas.x, 0, 255);
        alphaHigh = std::clamp(alphas.y, 0, 255);
        flickerTimes = {times.x, times.y};
        flickers = times.x > 0 || times.y > 0;
    }
    Rest();
}

void WandLayer::Rest() {
    alpha = alphaLow;
    if (flickers) StartFlicker();
}

void WandLayer::StartFlicker() {
    alphaFrom = alpha;
    alphaTo = alphaLow + RandomBelow(alphaHigh - alphaLow);
    flickerTime = 0;
    flickerDuration = RandomWithin(flickerTimes);
}

void WandLayer::Update(float seconds) {
    angle = std::fmod(angle + rotateSpeed * seconds, 2 * std::numbers::pi_v<float>);
    if (!flickers || held) return;
    flickerTime += seconds;
    if (flickerDuration < flickerTime) StartFlicker();
    alpha = TruncateToInt(Lerp(float(alphaFrom), float(alphaTo), FloatRange{0, flickerDuration}.Progress(flickerTime)));
}

void WandLayer::Draw(Lumo::Graphics& tinted, Point corner) const {
    if (!image) return;
    tinted.SetDrawMode(additive ? Lumo::DrawAdditive : Lumo::DrawNormal);
    tinted.SetColor({255, 255, 255, alpha});
    if (angle == 0) tinted.DrawImage(image.Get(), corner.x, corner.y);
    else tinted.DrawImageRotated(image.Get(), corner.x, corner.y, angle);
    tinted.SetDrawMode(Lumo::DrawNormal);
}
