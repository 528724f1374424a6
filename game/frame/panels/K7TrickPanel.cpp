#include "game/frame/panels/K7TrickPanel.h"

#include <algorithm>

#include "framework/app/xml/XmlFile.h"
#include "game/frame/buttons/IFaceButton.h"

K7TrickPanel::K7TrickPanel(BaseApp& app) : TextPanel(app) { clipsText = true; }
K7TrickPanel::~K7TrickPanel() = default;

void K7TrickPanel::Load(XmlFile& interfaceFile) {
    const XmlNode element = interfaceFile.GetChild("TrickPanel");
    LoadPanel(element, element.GetChild("Background"));
    scrollUp = AddScrollButton(element.GetChild("ScrollUp"), ScrollUp);
    scrollDown = AddScrollButton(element.GetChild("ScrollDown"), ScrollDown);
    SetText("");
}

std::unique_ptr<IFaceButton> K7TrickPanel::AddScrollButton(const XmlNode& element, ButtonId id) {
    auto button = std::make_unique<IFaceButton>(app, element, this);
    button->id = id;
    AddWidget(button.get());
    return button;
}

void K7TrickPanel::SetText(const std::string& newText) {
    ChangeText(newText);
    ScrollBy(0);
}

int K7TrickPanel::PlaceText(int textHeight) {
    scroll = 0;
    maxScroll = textBox.IsEmpty() ? 0 : std::max(textHeight - textBox.height, 0);
    return maxScroll > 0 ? font->GetAscentPadding() : TextPanel::PlaceText(textHeight);
}

void K7TrickPanel::ButtonPressed(int id) {
    if (id == ScrollUp && scroll > 0) ScrollBy(-font->GetLineSpacing());
    if (id == ScrollDown && scroll < maxScroll) ScrollBy(font->GetLineSpacing());
}

void K7TrickPanel::ScrollBy(int pixels) {
    scroll += pixels;
    textOffsetY -= pixels;
    if (!scrollUp) return;
    scrollUp->SetDisabled(scroll == 0);
    scrollDown->SetDisabled(scroll >= maxScroll);
}
