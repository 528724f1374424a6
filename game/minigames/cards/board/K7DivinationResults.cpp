#include "game/minigames/cards/board/K7DivinationResults.h"

#include <algorithm>
#include <utility>

#include "framework/app/basics/TextUtils.h"
#include "framework/app/xml/XmlFile.h"
#include "framework/ui/WidgetManager.h"
#include "game/graphic/GameCursor.h"
#include "game/ispy/SceneReaders.h"
#include "game/minigames/cards/board/DrawnLayer.h"
#include "game/minigames/cards/engine/TableReaders.h"
#include "game/shell/BaseApp.h"
#include "platform/system/Text.h"

static std::unique_ptr<K7DivinationResults> gResults;

K7DivinationResults* GetDivinationResults(bool create) {
    if (create && !gResults) gResults = std::make_unique<K7DivinationResults>(*gBaseApp, "./pellan2/div_results.xml");
    return gResults.get();
}

void DeleteDivinationResults() {
    if (!gResults) return;
    gBaseApp->KillDialog(K7DivinationResults::cDialogId, true, false);
    gBaseApp->SafeDeleteWidget(gResults.release());
}

// Loading.

K7DivinationResults::K7DivinationResults(BaseApp& app, const std::string& path)
    : Dialog(nullptr, nullptr, cDialogId, true, "", "", "", NoButtons), app(app) {
    Dialog::Resize(0, 0, app.width, app.height);
    XmlFile meta;
    scene.Load(path, meta);
    const XmlNode results = meta.GetChild("Results");
    const FloatPoint place = cards::ReadPair(results, "pos");
    pos = {int(place.x), int(place.y)};
    fromRect = ispy::ReadSceneRect(results, "from");
    fromRect.x -= pos.x;
    fromRect.y -= pos.y;
    constexpr float longestZoom = 10;  // nothing can be done meanwhile
    zoomTime = std::min(ispy::ReadWaitingTime(results, "time", 0), longestZoom);

    reading = std::make_unique<cards::Reading>(app, results);
    scene.InsertLayer(
        std::make_unique<cards::DrawnLayer>([this](Lumo::Graphics& graphics) { reading->Draw(graphics); }),
        results.GetString("after"), ispy::Level::After);
    for (XmlNode button = results.GetChild("Button"); button.IsValid(); button.Next())
        buttons.Add(std::make_unique<ISpyButton>(this, button, scene));
    cards::Require(FindCloseSpot().has_value(), results, "the reading has no button 105: any click closes it");
    LoadDivSpecs(results);
}

std::optional<Point> K7DivinationResults::FindCloseSpot() const {
    const std::optional<Point> spot = buttons.FindSpotOf(cCloseId, {-pos.x, -pos.y, width, height});
    return spot ? std::optional(Point{spot->x + pos.x, spot->y + pos.y}) : std::nullopt;
}

void K7DivinationResults::LoadDivSpecs(const XmlNode& results) {
    for (XmlNode spec = results.GetChild("DivSpec"); spec.IsValid(); spec.Next()) {
        std::vector<std::string> names;
        Tokenize(names, spec.GetString("layers"), ",;");
        for (const std::string& name : names)
            if (ispy::Layer* layer = scene.FindLayerFor(spec.GetPlace(), platform::Trim(name)))
                divSpecs[spec.GetString("type")].push_back(layer);
    }
}

// The way in and out.

void K7DivinationResults::Show(const std::string& divinationId, const cards::CardList& found) {
    app.KillDialog(cDialogId, true, false);  // adding it twice would delete it
    ShowLayersOf(divinationId);
    reading->SetCards(found);
    picture = RenderTarget::Create(width, height);
    scene.Draw(*picture.context);
    zoom = Zoom::In;
    app.SetCursor(CursorPointer);
    app.AddDialog(this);
}

void K7DivinationResults::ShowLayersOf(const std::string& divinationId) {
    for (const auto& [type, layers] : divSpecs)
        for (ispy::Layer* layer : layers) layer->visible = false;
    for (const auto& [type, layers] : divSpecs)
        for (ispy::Layer* layer : layers) layer->visible |= CompareNoCase(type, divinationId) == 0;
}

void K7DivinationResults::OnAttached(Lumo::WidgetManager* newManager) {
    capture = new graphic::ScreenshotImage(3, 2);
    Dialog::OnAttached(newManager);
}

void K7DivinationResults::OnDetached(Lumo::WidgetManager* oldManager) {
    Dialog::OnDetached(oldManager);
    buttons.MouseLeave();
    elapsed = 0;
    zoom = Zoom::Still;
    capture = nullptr;
    picture = {};
}

void K7DivinationResults::UpdatePartial(float steps) {
    MarkDirty();
    const float seconds = steps * 0.01f;
    if (zoom == Zoom::Still) scene.Update(seconds);
    else if ((elapsed += seconds) > zoomTime) EndZoom();
}

void K7DivinationResults::EndZoom() {
    if (std::exchange(zoom, Zoom::Still) == Zoom::In) return SetBoardVisible(false);
    reading->ReleaseCards();
    app.KillDialog(cDialogId, true, false);
    if (app.CurrentScreen) app.widgetManager->SetFocus(app.CurrentScreen);
}

void K7DivinationResults::SetBoardVisible(bool on) {
    if (app.CurrentScreen) app.CurrentScreen->visible = on;
}

void K7DivinationResults::MouseDown(int x, int y, int clickCode) { buttons.MouseDown(x - pos.x, y - pos.y, clickCode); }

void K7DivinationResults::MouseUp(int x, int y, int clickCode) {
    if (FindCloseSpot()) buttons.MouseUp(x - pos.x, y - pos.y, clickCode);
    else ButtonReleased(cCloseId);
}

void K7DivinationResults::ButtonReleased(int buttonId) {
    if (buttonId != cCloseId || zoom != Zoom::Still) return;
    elapsed = 0;
    zoom = Zoom::Out;
    SetBoardVisible(true);
    app.GoToFtRoom();
    if (manager) manager->BringToFront(this);
}

// Drawing.

void K7DivinationResults::Draw(Lumo::Graphics& graphics) {
    const float progress = zoom == Zoom::Still ? 1 : std::min(NormalizeInRange({0, zoomTime}, elapsed), 1.0f);
    const float grown = zoom == Zoom::Out ? 1 - progress : progress;
    const Color fading(255, 255, 255, int(grown * 255));
    capture->SetColor(fading);
    capture->Draw(graphics);
    graphics.Translate(pos.x, pos.y);
    graphics.SetColor(fading);
    if (zoom == Zoom::Still) return scene.Draw(graphics);

    auto grow = [&](int from, int to) { return int(Lerp(float(from), float(to), grown)); };
    graphics.SetColorizeImages(zoom == Zoom::Out);
    graphics.DrawImageStretched(picture.image.Get(), grow(fromRect.x, 0), grow(fromRect.y, 0),
                                grow(fromRect.width, width), grow(fromRect.height, height));
    graphics.SetColorizeImages(false);
}
