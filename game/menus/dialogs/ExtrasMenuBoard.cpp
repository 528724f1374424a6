#include "game/menus/dialogs/ExtrasMenuBoard.h"

#include <algorithm>

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/shell/BaseApp.h"
#include "platform/window/Boxes.h"

ExtrasMenuBoard::ExtrasMenuBoard(BaseApp& app, const std::string& layout) : LayoutDialog(app) {
    constexpr int mostButtons = 100;
    XmlFile file(layout);
    LoadPicture(file, "pause");
    for (int i = 0; i < std::min(file.GetChild("Count").GetInt("buttons"), mostButtons); ++i) {
        const XmlNode button = file.GetChild("button_" + std::to_string(i));
        if (AddButton(button, int(links.size()), button.GetString("text"))) links.push_back(button.GetString("url"));
    }
    if (!HasWayOut()) TellProblem(layout, "no button closes the menu");
    if (!file.HasChild("Particles")) return;
    particles = CreateParticlesFromXml(file.GetChild("Particles"), "path");
    CenterParticlesOnScreen(*particles);
}

bool ExtrasMenuBoard::HasWayOut() const { return std::ranges::any_of(links, &std::string::empty); }

void ExtrasMenuBoard::OnAttached(Lumo::WidgetManager* newManager) {
    LayoutDialog::OnAttached(newManager);
    newManager->SetFocus(this);
}

void ExtrasMenuBoard::Update() {
    LayoutDialog::Update();
    if (particles) particles->Update(0.01f);
}

void ExtrasMenuBoard::Draw(Lumo::Graphics& graphics) {
    dimLayer->Draw(graphics);
    if (particles) particles->Draw(graphics);
    if (background) graphics.DrawImage(background.Get(), GetOrigin().x, GetOrigin().y);
}

void ExtrasMenuBoard::OnButton(int id) {
    const std::string& link = links[size_t(id)];
    if (link.empty()) return StartClose();
    XmlFile config("./cfg.xml");
    const std::string address = config.GetChild(link).GetString("url");
    if (!address.empty() && !platform::OpenAddress(address))
        TellProblem(config.GetChild(link), "the address cannot be opened");
}

void ExtrasMenuBoard::OnClosed() {
    LayoutDialog::OnClosed();
    app.widgetManager->SetFocus(app.CurrentScreen);
}
