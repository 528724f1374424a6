#include "game/frame/minigame/K7ProgressHintButton.h"

#include "framework/app/xml/XmlFile.h"
#include "game/frame/FrameCommand.h"
#include "game/frame/InPlay.h"
#include "game/frame/minigame/K7HintHandler.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/Modifiers.h"
#include "game/graphic/particles/ParticlesWrapper.h"
#include "game/graphic/pictures/AppImage.h"

K7ProgressHintButton::K7ProgressHintButton(BaseApp& app, XmlFile& interfaceFile, Lumo::ButtonListener* listener,
                                           K7HintHandler& handler)
    : AnimatedButton(app, CommandNone, listener), hintHandler(handler), tooltip(app, interfaceFile) {
    const XmlNode element = interfaceFile.GetChild("MinigameHint");
    hintType = element.GetString("hint_type");
    sounds.ready = "spell_ready";
    AnimatedButton::Load(element);
    sparks.Load(element.GetChild("Activate"), GetMiddle());
    LoadCover(element.GetChild("Progress"));
}

K7ProgressHintButton::~K7ProgressHintButton() = default;

void K7ProgressHintButton::LoadCover(const XmlNode& element) {
    SetRechargeTime(element.GetFloat("time"));
    cover = LoadAppImageDefault(element.GetString("path"));
    coverPlace = ReadXmlIntPair(element, "x", "y");
    if (!cover || !element.HasAttribute("bubbles")) return;
    bubbles = CreateParticlesFromXml(element, "bubbles");
    bubbleBuffer = RenderTarget::Create(cover->GetWidth(), cover->GetHeight());
    mask = LoadAppImageDefault(element.GetString("mask"));
    if (mask && (mask->GetWidth() != cover->GetWidth() || mask->GetHeight() != cover->GetHeight())) mask = nullptr;
}

void K7ProgressHintButton::SetRechargeTime(float seconds) {
    if (seconds == 0) return;
    rechargeTime = seconds;
    Recharge();
}

void K7ProgressHintButton::Recharge() {
    progress = 0;
    ShowCharge();
}

void K7ProgressHintButton::ShowCharge() { SetDisabled(IsCharging() && !app.CheatMode); }

void K7ProgressHintButton::UpdatePartial(float steps) {
    tooltip.Update(steps * 0.01f);
    if (!disabled) tooltip.ShowIfDue(hintType, GetCenter());
    if (IsCharging() && IsCurrentBoardInPlay(app)) Charge(steps * 0.01f);
    AnimatedButton::UpdatePartial(steps);
}

void K7ProgressHintButton::Charge(float seconds) {
    progress += seconds;
    ShowCharge();
    if (bubbles) bubbles->Update(seconds);
    if (progress <= rechargeTime) return;
    manager->RecheckMouseOver();
    AnnounceReady();
}

void K7ProgressHintButton::DrawFace(Lumo::Graphics& tinted) {
    if (IsCharging()) DrawCover(tinted);
    else if (hintRunning) DrawHeldFace(tinted);
    else AnimatedButton::DrawFace(tinted);
}

void K7ProgressHintButton::DrawCover(Lumo::Graphics& tinted) {
    if (normalImage) tinted.DrawImage(normalImage.Get(), 0, 0);
    if (!cover) return;
    const int edge = int(EaseOutIn(1 - progress / rechargeTime) * float(cover->GetHeight()));
    tinted.DrawImage(cover.Get(), coverPlace.x, coverPlace.y, {0, 0, cover->GetWidth(), edge});
    if (!bubbles) return;
    ComposeBubbles(edge);
    tinted.DrawImage(bubbleBuffer.image.Get(), coverPlace.x, coverPlace.y);
}

void K7ProgressHintButton::ComposeBubbles(int edge) {
    Lumo::MemoryImage& picture = *bubbleBuffer.image;
    picture.Clear();
    MoveParticlesTo(*bubbles, picture.GetWidth() / 2, edge);
    bubbles->Draw(*bubbleBuffer.context);
    uint32_t* pixels = picture.GetBits();
    const uint32_t* maskPixels = mask ? mask->GetBits() : nullptr;
    if (pixels && maskPixels)
        for (int i = 0; i < picture.GetWidth() * picture.GetHeight(); ++i)
            pixels[i] = ((maskPixels[i] >> 24) * (pixels[i] >> 24) >> 8) << 24 | (pixels[i] & 0xFFFFFF);
    picture.BitsChanged();
}

void K7ProgressHintButton::OnDetached(Lumo::WidgetManager* oldManager) {
    tooltip.Reset();
    AnimatedButton::OnDetached(oldManager);
}

void K7ProgressHintButton::MouseEnter() {
    tooltip.Hover(hintType);
    AnimatedButton::MouseEnter();
}

void K7ProgressHintButton::MouseLeave() {
    tooltip.Reset();
    AnimatedButton::MouseLeave();
}

void K7ProgressHintButton::MouseDown(int mouseX, int mouseY, int button, int clickCount) {
    tooltip.Reset();
    AnimatedButton::MouseDown(mouseX, mouseY, button, clickCount);
}

void K7ProgressHintButton::MouseUp(int mouseX, int mouseY, int button, int clickCount) {
    AnimatedButton::MouseUp(mouseX, mouseY, button, clickCount);
    if (IsClick() && !disabled) hintHandler.OnHintRequested(hintType);
}
