#include "game/frame/buttons/RechargeSkipButton.h"

#include "game/frame/InPlay.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"

RechargeSkipButton::RechargeSkipButton(BaseApp& app, const XmlNode& element, Lumo::ButtonListener* listener)
    : FrameButton(app, element.GetInt("id"), listener) {
    LoadLook(element);
    LoadLabel(element);
    home = {x, y};
    sparks.Load(element.GetChild("Activate"), GetMiddle());

    const XmlNode charging = element.GetChild("Progress");
    background = LoadAppImageDefault(charging.GetString("background"));
    progress = LoadAppImageDefault(charging.GetString("progress"));
    foreground = LoadAppImageDefault(charging.GetString("foreground"));
    textImage = LoadAppImageDefault(charging.GetString("text"));
    progressPlace = ReadXmlIntPair(charging, "x", "y");
    Restart(charging.GetFloat("time"));
}

void RechargeSkipButton::Restart(float seconds) {
    if (seconds != 0) duration = seconds;
    elapsed = 0;
    sparks.Kill();
    ShowCharge();
}

void RechargeSkipButton::ShowCharge() { SetDisabled(elapsed < duration && !app.CheatMode); }

void RechargeSkipButton::UpdatePartial(float steps) {
    if (elapsed <= duration && IsCurrentBoardInPlay(app)) {
        const bool wasDisabled = disabled;
        elapsed += steps * 0.01f;
        ShowCharge();
        if (wasDisabled && !disabled && visible) AnnounceReady();
    }
    FrameButton::UpdatePartial(steps);
}

void RechargeSkipButton::DrawFace(Lumo::Graphics& tinted) {
    if (duration < elapsed) return FrameButton::DrawFace(tinted);
    if (background) tinted.DrawImage(background.Get(), 0, 0);
    if (progress && duration > 0) {
        const Rect charged(0, 0, float(progress->GetWidth()) * (elapsed / duration), progress->GetHeight());
        tinted.DrawImage(progress.Get(), progressPlace.x, progressPlace.y, charged);
    }
    if (foreground) tinted.DrawImage(foreground.Get(), 0, 0);
    if (textImage) tinted.DrawImage(textImage.Get(), 0, 0);
    else DrawChargingLabel(tinted);
}

void RechargeSkipButton::DrawChargingLabel(Lumo::Graphics& tinted) const {
    const int baseline = (height - font->GetHeight()) / 2 + font->GetAscent();
    const int justification = labelAlignment == AlignLeft ? -1 : labelAlignment;
    tinted.SetFont(font.Get());
    tinted.SetColor(GetColor(LabelColor));
    tinted.WriteString(label, labelOffsetX, baseline + labelOffsetY, width, justification);
}
