#include "game/search/dog/DogInterface.h"

#include "framework/app/basics/Helpers.h"
#include "framework/app/xml/XmlFile.h"
#include "game/boards/BaseBoard.h"
#include "game/boards/panels/InterfaceScore.h"
#include "game/graphic/GameCursor.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/graphic/text/NonScaledText.h"
#include "game/shell/BaseApp.h"

DogInterface::DogInterface(BaseApp& app, BaseBoard& board, ispy::Level& scene, const std::string& layoutPath)
    : ispy::Interface(app, board, scene), itemsPanel(app, layoutPath), scorePanel(app, layoutPath) {
    XmlFile layout(layoutPath);
    Load(layout);
    const XmlNode hints = layout.GetChild("Hints");
    const PlayerProfile& player = app.Profiles->GetCurrent();
    counters = {LoadCounter(hints.GetChild("first"), player.objectHints),
                LoadCounter(hints.GetChild("second"), player.regionHints),
                LoadCounter(hints.GetChild("third"), player.wandHints)};
    gemsText = LoadText(hints.GetChild("gems_count"));
}

Lumo::Ref<graphic::Graphic> DogInterface::LoadText(const XmlNode& element) const {
    if (!element.IsValid()) return nullptr;
    const Lumo::Ref<graphic::Graphic> text = new graphic::NonScaledText(app.FontTable->Get(Fonts::Numbers).font);
    text->SetColor(ReadColorAttribute(element, "color"));
    text->SetCenter(ReadFloatCoordinate(element, "x"), ReadFloatCoordinate(element, "y"));
    return text;
}

DogInterface::HintCounter DogInterface::LoadCounter(const XmlNode& element, int count) const {
    return {count, LoadText(element), ReadXmlRect(element.GetChild("click_rect"), "x", "y", "w", "h"),
            LoadAppImageDefault(element.GetChild("path").GetString("hover"))};
}

void DogInterface::ResetCounters() {
    for (HintCounter& counter : counters) counter.count = 0;
}

int DogInterface::GetStatistic(int index) const {
    return size_t(index) < counters.size() ? counters[size_t(index)].count : 0;
}

std::string DogInterface::FormatCounter(int count) { return count == 0 ? "" : StrFormat("%.2d", count); }

// Time and drawing.

void DogInterface::Update(float seconds) {
    wrongClicks.Update(seconds);
    scorePanel.Update(seconds);
}

static void DrawNumber(Lumo::Graphics& graphics, graphic::Graphic* text, const std::string& digits) {
    if (!text) return;
    text->SetText(digits);
    text->Draw(graphics);
}

void DogInterface::DrawOverlay(Lumo::Graphics& graphics) {
    DrawNumber(graphics, gemsText.Get(), std::to_string(app.Profiles->GetCurrent().diamonds));
    for (const HintCounter& counter : counters) {
        if (counter.hovered && counter.hoverPicture)
            graphics.DrawImage(counter.hoverPicture.Get(), counter.rect.x, counter.rect.y);
        DrawNumber(graphics, counter.text.Get(), FormatCounter(counter.count));
    }
    itemsPanel.Draw(graphics);
    scorePanel.Draw(graphics);
    wrongClicks.Draw(graphics);
}

// The mouse.

void DogInterface::MouseMove(int x, int y) {
    for (HintCounter& counter : counters) counter.hovered = counter.rect.Contains(x, y);
    app.SetCursor(CursorPointer);
}

void DogInterface::MouseDown(int x, int y, int) {
    if (!IsInScene(x, y)) wrongClicks.Reset();
    else if (!app.Profiles->GetCurrent().relaxed) OnWrongClick(x, y);
}

void DogInterface::MouseUp(int, int, int) { app.SetCursor(CursorPointer); }
