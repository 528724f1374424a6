#include "game/boards/panels/InterfaceItems.h"

#include "framework/app/basics/Helpers.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/text/NonScaledText.h"
#include "game/shell/BaseApp.h"

InterfaceItems::InterfaceItems(BaseApp& app, const std::string& layoutPath) {
    const Fonts::Entry& numbers = app.FontTable->Get(Fonts::Numbers);
    text = new graphic::NonScaledText(numbers.font);
    text->SetColor(numbers.color);
    XmlFile layout(layoutPath);
    center = ReadXmlFloatPair(layout.GetChild("items"), "x", "y");
}

std::string InterfaceItems::GetDigits() const { return StrFormat("%.2d/%.2d", found, total); }

void InterfaceItems::Draw(Lumo::Graphics& graphics) {
    text->SetText(GetDigits());
    text->SetCenter(center.x, center.y);
    text->Draw(graphics);
}
