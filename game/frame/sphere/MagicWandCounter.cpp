#include "game/frame/sphere/MagicWandCounter.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "framework/app/basics/TextUtils.h"
#include "game/boards/InterfaceGraphics.h"
#include "game/frame/InPlay.h"
#include "game/frame/K7InterfaceElements.h"
#include "game/graphic/HoverSound.h"
#include "game/graphic/XmlReaders.h"

static Rect ReadShowRect(const XmlNode& element) {
    const Rect rect = ParseIntRect(element.GetString("rect"));
    const auto limit = [](int value) { return std::clamp(value, -cCoordinateLimit, cCoordinateLimit); };
    return {limit(rect.x), limit(rect.y), limit(rect.width), limit(rect.height)};
}

MagicWandCounter::MagicWandCounter(BaseApp& app, const XmlNode& element, K7InterfaceElements& owner)
    : queue(app, element.GetChild("Counter")),
      app(app),
      owner(owner),
      corner(ReadXmlIntPair(element, "x", "y")),
      showRect(ReadShowRect(element.GetChild("ShowImage"))) {
    sounds.Load(element);
    for (XmlNode image = element.GetChild("Image"); image.IsValid(); image.Next()) layers.emplace_back(image);
    for (XmlNode effect = element.GetChild("MagicWand").GetChild("Effect"); effect.IsValid(); effect.Next())
        LoadWandEffect(effect);
    LoadClickArea(element.GetChild("ClickArea"));
}

void MagicWandCounter::LoadWandEffect(const XmlNode& element) {
    const auto layer = std::ranges::find_if(
        layers, [&](const WandLayer& some) { return some.tag.find(element.GetString("tag")) != std::string::npos; });
    if (layer == layers.end()) return;
    wandEffects.push_back({*layer, layer->rotateSpeed,
                           element.HasAttribute("rotate") ? ReadRotateSpeed(element) : layer->rotateSpeed,
                           layer->alphaLow, element.HasAttribute("alpha") ? element.GetInt("alpha") : layer->alphaLow});
}

void MagicWandCounter::LoadClickArea(const XmlNode& element) {
    if (element.IsValid()) {
        clickCenter = ReadXmlIntPair(element, "x", "y");
        clickRadius = element.GetFloat("r");
    } else if (!layers.empty() && layers.front().image) {
        const Lumo::Image& picture = *layers.front().image;
        clickCenter = {corner.x + picture.GetWidth() / 2, corner.y + picture.GetHeight() / 2};
        clickRadius = float(picture.GetWidth()) / 2;
    }
}

void MagicWandCounter::Update(float seconds) {
    for (WandLayer& layer : layers) layer.Update(seconds);
    if (IsCurrentBoardInPlay(app) || queue.IsSilenced()) queue.Update(seconds, !hintActive);
    if (hoverTime && (*hoverTime -= seconds) < 0) {
        hoverTime.reset();
        Notify();
    }
    if (!show || !IsCurrentBoardInPlay(app)) return;
    show->Update(seconds);
    if (show->IsDone()) EndSphereShow();
}

void MagicWandCounter::Draw(const Lumo::Graphics& graphics) const {
    InterfaceGraphics tinted(graphics, app.GlobalTint);
    for (const WandLayer& layer : layers) layer.Draw(tinted, corner);
    if (show) show->Draw(tinted, corner);
    else queue.Draw(tinted, corner);
}

bool MagicWandCounter::IsInside(int x, int y) const {
    return std::hypot(x - clickCenter.x, y - clickCenter.y) < clickRadius;
}

void MagicWandCounter::MouseMove(int x, int y) {
    const bool wasHovering = std::exchange(hovering, IsInside(x, y));
    if (hovering && !wasHovering) PlayHoverSound(sounds.hover);
    if (!hovering) hoverTime.reset();
    else if (!hoverTime) hoverTime = 0.1f;
}

void MagicWandCounter::MouseDown(int x, int y, int clickCount) {
    if (!IsInside(x, y)) return;
    owner.OnCounterClick(clickCount);
    BaseBoard* board = app.GetCurrentBaseBoard();
    if (std::exchange(firstClick, false) && board && board->HasEventHelp("first_counter", true))
        board->ShowEventClue("first_counter");
}

void MagicWandCounter::Notify() {
    if (!show) queue.PostCounts(false);
}

void MagicWandCounter::SetHintActive(bool on) {
    for (const WandEffect& effect : wandEffects) {
        effect.layer.held = on;
        effect.layer.rotateSpeed = effect.baseRotate;
        if (!on) effect.layer.Rest();
    }
    hintActive = on;
}

void MagicWandCounter::SetGlow(float glow) {
    for (const WandEffect& effect : wandEffects) {
        effect.layer.rotateSpeed = Lerp(effect.baseRotate, effect.glowRotate, glow);
        const int alpha = TruncateToInt(Lerp(float(effect.baseAlpha), float(effect.glowAlpha), glow));
        effect.layer.alpha = std::clamp(alpha, 0, 255);
    }
}

void MagicWandCounter::AddSphereImage(const Lumo::Ref<Lumo::Image>& image) {
    if (!image) return;
    if (!show) StartSphereShow(1, 2, 2);
    show->Add(image, showRect);
}
