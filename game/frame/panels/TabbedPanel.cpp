#include "game/frame/panels/TabbedPanel.h"

#include "game/boards/BaseBoard.h"
#include "game/boards/InterfaceGraphics.h"
#include "game/frame/buttons/TabButton.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/shell/BaseApp.h"

TabbedPanel::TabbedPanel(BaseApp& app) : app(app) { hasAlpha = true; }
TabbedPanel::~TabbedPanel() = default;

void TabbedPanel::LoadPanel(const XmlNode& element, const XmlNode& size) {
    background = LoadAppImageDefault(element.GetChild("Background").GetString("path"));
    for (XmlNode picture = element.GetChild("Foreground"); picture.IsValid(); picture.Next())
        foregrounds.push_back(LoadAppImageDefault(picture.GetString("path")));
    const Point corner = ReadXmlIntPair(element, "x", "y");
    const Point extent =
        background ? Point{background->GetWidth(), background->GetHeight()} : ReadXmlIntPair(size, "w", "h");
    Resize(corner.x, corner.y, extent.x, extent.y);
    if (!element.HasChild("Button")) return;
    tab = std::make_unique<TabButton>(app, *this);
    tab->Load(element.GetChild("Button"));
}

void TabbedPanel::BringUp() {
    if (tab) tab->Select();
}

void TabbedPanel::CallAttention() {
    if (tab && !tab->IsSelected()) tab->StartBlink();
}

bool TabbedPanel::Teach(BaseBoard& board, const std::string& event) {
    if (!board.manager || !board.IsReadyForInput() || !board.HasEventHelp(event, true)) return false;
    if (board.AreTipsWanted()) BringUp();
    board.ShowEventClue(event);
    return true;
}

FloatPoint TabbedPanel::GetHiddenTarget() const {
    const Widget& target = tab ? *tab : static_cast<const Widget&>(*this);
    return {float(target.x + target.width / 2), float(target.y + target.height / 2)};
}

void TabbedPanel::Draw(Lumo::Graphics& graphics) {
    InterfaceGraphics tinted(graphics, app.GlobalTint);
    tinted.SetColor(Color::White);
    if (background) tinted.DrawImage(background.Get(), 0, 0);
    DrawContent(tinted);
    tinted.SetColor(Color::White);
    for (const auto& picture : foregrounds)
        if (picture) tinted.DrawImage(picture.Get(), 0, 0);
}
