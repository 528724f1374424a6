#include "game/ispyplay/frame/texts/TextPanel.h"

#include <algorithm>

#include "game/boards/InterfaceGraphics.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/graphic/pictures/RenderTarget.h"
#include "game/ispyplay/frame/InPlay.h"
#include "game/ispyplay/frame/buttons/TabButton.h"
#include "game/ispyplay/frame/texts/ItemFlight.h"

TextPanel::TextPanel(BaseApp& app) : app(app), font(app.DefaultFont) {}
TextPanel::~TextPanel() = default;

void TextPanel::LoadPanel(const XmlNode& element, const XmlNode& size) {
    background = LoadAppImageDefault(element.GetChild("Background").GetString("path"));
    for (XmlNode foreground = element.GetChild("Foreground"); foreground.IsValid(); foreground.Next())
        if (const auto picture = LoadAppImageDefault(foreground.GetString("path"))) foregrounds.push_back(picture);
    const Point extent =
        background ? Point{background->GetWidth(), background->GetHeight()} : ReadXmlIntPair(size, "w", "h");
    Resize(ReadCoordinate(element, "x"), ReadCoordinate(element, "y"), extent.x, extent.y);
    LoadTextBox(element.GetChild("Text"));

    if (element.HasChild("Effect")) flight = std::make_unique<ItemFlight>(element.GetChild("Effect"));
    if (!element.HasChild("Button")) return;
    tab = std::make_unique<TabButton>(app, *this);
    tab->Load(element.GetChild("Button"));
}

void TextPanel::LoadTextBox(const XmlNode& element) {
    textBox = ReadXmlRect(element, "x", "y", "w", "h");
    if (textBox.width == 0) textBox = {10, 10, width - 20, height - 20};
    if (element.HasAttribute("color")) textColor = ReadColorAttribute(element, "color");
    font = app.GetCachedFont(element.GetString("font"));
}

void TextPanel::ChangeText(const std::string& newText) {
    const bool wipes = flight && !(text.empty() && newText.empty());
    const auto oldPicture = wipes ? RenderText() : nullptr;
    text = newText;
    Lumo::Graphics measure;
    measure.SetFont(font.Get());
    textOffsetY = PlaceText(textBox.IsEmpty() ? 0 : measure.GetWordWrappedHeight(textBox.width, text));
    if (wipes) flight->Start(oldPicture, RenderText(), {textBox.x, textBox.y});
}

int TextPanel::PlaceText(int textHeight) { return (textBox.height - textHeight - font->GetDescent()) / 2; }

void TextPanel::WriteText(Lumo::Graphics& graphics, Point corner) const {
    if (textBox.IsEmpty()) return;
    graphics.SetFont(font.Get());
    graphics.SetColor(textColor);
    graphics.WriteWordWrapped({corner.x, corner.y + textOffsetY, textBox.width, textBox.height}, text, -1, 0);
}

Lumo::Ref<Lumo::Image> TextPanel::RenderText() const {
    if (textBox.IsEmpty() || text.empty()) return nullptr;
    const auto target = RenderTarget::Create(std::min(textBox.width, app.width), std::min(textBox.height, app.height));
    WriteText(*target.context, {});
    return target.image;
}

bool TextPanel::IsChanging() const { return flight && flight->IsRunning(); }

void TextPanel::UpdatePartial(float steps) {
    if (flightHeld || !IsChanging() || !IsCurrentBoardInPlay(app)) return;
    if (!flight->Update(steps * 0.01f)) OnTextChanged();
}

void TextPanel::Draw(Lumo::Graphics& graphics) {
    InterfaceGraphics tinted(graphics, app.GlobalTint);
    tinted.SetColor(Color::White);
    if (background) tinted.DrawImage(background.Get(), 0, 0);
    if (IsChanging()) {
        flight->Draw(tinted);
    } else {
        InterfaceGraphics inBox(graphics, app.GlobalTint);
        if (clipsText) inBox.ClipRect(textBox);
        WriteText(inBox, {textBox.x, textBox.y});
    }
    for (const auto& foreground : foregrounds) tinted.DrawImage(foreground.Get(), 0, 0);
}
