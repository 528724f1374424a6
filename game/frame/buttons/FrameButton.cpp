#include "game/frame/buttons/FrameButton.h"

#include <algorithm>

#include "framework/app/basics/TextUtils.h"
#include "game/boards/InterfaceGraphics.h"
#include "game/graphic/HoverSound.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/shell/BaseApp.h"

static Lumo::Ref<Lumo::Image> LoadStatePicture(const XmlNode& state, const Lumo::Ref<Lumo::Image>& fallback) {
    const Lumo::Ref<Lumo::Image> picture = LoadAppImageDefault(state.GetString("path"));
    if (!picture) return fallback;
    picture->mCelCols = std::max(1, std::min(state.GetInt("cols"), picture->GetWidth()));
    picture->mCelRows = std::max(1, std::min(state.GetInt("rows"), picture->GetHeight()));
    return picture;
}

void FrameButton::LoadLook(const XmlNode& element) {
    normalImage = LoadStatePicture(element.GetChild("Normal"), nullptr);
    overImage = LoadStatePicture(element.GetChild("Hover"), normalImage);
    downImage = LoadStatePicture(element.GetChild("Pressed"), normalImage);
    disabledImage = LoadStatePicture(element.GetChild("Disabled"), normalImage);
    if (normalImage)
        Resize(0, 0, normalImage->GetWidth() / normalImage->mCelCols, normalImage->GetHeight() / normalImage->mCelRows);
    Move(ReadCoordinate(element, "x"), ReadCoordinate(element, "y"));
    sounds.Load(element);
}

void FrameButton::LoadLabel(const XmlNode& element) {
    font = app.GetCachedFont(element.GetString("font"));
    for (int index : {LabelColor, HoverLabelColor}) SetColor(index, ReadColorAttribute(element, "color"));
    if (*element.GetString("text")) label = ReadLocalizedAttribute(*app.TextTable, element, "text");
    const Point offset = ParseIntPair(element.GetString("offset"));
    labelOffsetX = std::clamp(offset.x, -cCoordinateLimit, cCoordinateLimit);
    labelOffsetY = std::clamp(offset.y, -cCoordinateLimit, cCoordinateLimit);
}

void FrameButton::AnnounceReady() {
    sparks.Restart();
    app.Sounds->Play(sounds.ready);
}

void FrameButton::UpdatePartial(float steps) { sparks.Update(steps * 0.01f); }

void FrameButton::Draw(Lumo::Graphics& graphics) {
    InterfaceGraphics tinted(graphics, app.GlobalTint);
    tinted.SetColor(Color::White);
    DrawFace(tinted);
    sparks.Draw(graphics);
}

void FrameButton::MouseEnter() {
    PlayHoverSound(sounds.hover);
    ButtonWidget::MouseEnter();
}

void FrameButton::MouseDown(int mouseX, int mouseY, int button, int clickCount) {
    app.Sounds->Play(sounds.press);
    ButtonWidget::MouseDown(mouseX, mouseY, button, clickCount);
}

bool FrameButton::IsClick() const { return isOver && manager && manager->appHasFocus; }
