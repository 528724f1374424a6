#include "game/frame/buttons/TabButton.h"

#include "game/boards/InterfaceGraphics.h"
#include "game/frame/buttons/TabGroup.h"
#include "game/graphic/HoverSound.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/shell/BaseApp.h"

void TabButton::Load(const XmlNode& element) {
    const XmlNode images = element.GetChild("Images");
    normalImage = LoadAppImageDefault(images.GetString("normal"));
    hoverImage = LoadAppImageDefault(images.GetString("hover"));
    downImage = LoadAppImageDefault(images.GetString("down"));
    Resize(ReadXmlRect(element, "x", "y", "w", "h"));
    if (normalImage) Resize(x, y, normalImage->GetWidth(), normalImage->GetHeight());
    if (downImage && (width < downImage->GetWidth() || height < downImage->GetHeight())) clip = false;
    sounds.Load(element);
    if (element.HasChild("Text")) LoadCaption(element.GetChild("Text"));
    if (element.HasChild("Blink")) LoadBlink(element.GetChild("Blink"));
}

void TabButton::LoadCaption(const XmlNode& element) {
    const std::string id = element.GetString("id");
    text = app.TextTable->Find(id).empty() ? id : app.TextTable->Get(id);
    font = app.GetCachedFont(element.GetString("font"));
    textColor = ReadColorAttribute(element, "color");
    textPlace = {ReadCoordinate(element, "x") + (ReadCoordinate(element, "w") - font->StringWidth(text)) / 2,
                 ReadCoordinate(element, "y") + font->GetAscent()};
}

void TabButton::LoadBlink(const XmlNode& element) {
    blinkDuration = element.GetFloat("stop");
    blinkState = element.GetBool("blink_state");
    const Point shift = ReadXmlIntPair(element, "dx", "dy");
    if (element.HasAttribute("particles"))
        sparks.Load(element.GetString("particles"), blinkDuration, {width / 2 + shift.x, height / 2 + shift.y});
}

void TabButton::Select() {
    if (group) group->Select(*this);
}

void TabButton::SetSelected(bool on) {
    selected = on;
    blinkLeft = 0;
    sparks.Stop();
    panel.SetVisible(on);
    if (parent) parent->BringToFront(this);
}

void TabButton::StartBlink() {
    blinkLeft = blinkDuration;
    sparks.Restart();
}

void TabButton::UpdatePartial(float steps) {
    if (IsBlinking()) blinkLeft -= steps * 0.01f;
    sparks.Update(steps * 0.01f);
}

Lumo::Image* TabButton::GetPicture() const {
    const bool isLit = IsBlinking() && blinkState ? TruncateToInt(blinkLeft * 6) % 2 == 0 : isOver;
    const auto& picture = selected ? downImage : isLit ? hoverImage : normalImage;
    return (picture ? picture : normalImage).Get();
}

void TabButton::Draw(Lumo::Graphics& graphics) {
    InterfaceGraphics tinted(graphics, app.GlobalTint);
    tinted.SetColor(Color::White);
    if (Lumo::Image* picture = GetPicture()) tinted.DrawImage(picture, 0, 0);
    if (font) {
        tinted.SetFont(font.Get());
        tinted.SetColor(disabled ? ColorScale(textColor, 0.5f) : textColor);
        tinted.DrawString(text, textPlace.x, textPlace.y);
    }
    sparks.Draw(graphics);
}

void TabButton::MouseEnter() { PlayHoverSound(sounds.hover); }

void TabButton::MouseDown(int, int, int, int) {
    app.Sounds->Play(sounds.press);
    Select();
}
