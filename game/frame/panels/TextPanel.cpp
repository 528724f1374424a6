#include "game/frame/panels/TextPanel.h"

#include <algorithm>

#include "game/boards/InterfaceGraphics.h"
#include "game/frame/InPlay.h"
#include "game/frame/panels/ItemFlight.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/RenderTarget.h"

TextPanel::TextPanel(BaseApp& app) : TabbedPanel(app), font(app.DefaultFont) {}
TextPanel::~TextPanel() = default;

void TextPanel::LoadPanel(const XmlNode& element, const XmlNode& size) {
    TabbedPanel::LoadPanel(element, size);
    LoadTextBox(element.GetChild("Text"));
    if (element.HasChild("Effect")) flight = std::make_unique<ItemFlight>(element.GetChild("Effect"));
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

void TextPanel::DrawContent(Lumo::Graphics& tinted) {
    if (IsChanging()) return flight->Draw(tinted);
    InterfaceGraphics inBox(tinted, app.GlobalTint);
    if (clipsText) inBox.ClipRect(textBox);
    WriteText(inBox, {textBox.x, textBox.y});
}
