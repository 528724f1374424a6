#include <algorithm>

#include "framework/app/diagnosis/TellProblem.h"
#include "game/ispy/Level.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/layers/SpecLayer.h"
#include "game/menus/journal/JournalTypesetter.h"
#include "game/menus/journal/K7Journal.h"
#include "game/shell/BaseApp.h"
#include "platform/system/Threads.h"

// What the journal's files hold.

// Shows the pages between the layers of the scene.
class K7Journal::JournalLayer : public ispy::SpecLayer {
public:
    explicit JournalLayer(K7Journal& journal) : journal(journal) {}

    void Update(float seconds) override { journal.UpdateSpreads(seconds); }
    void Draw(Lumo::Graphics& graphics) override { journal.DrawSpreads(graphics); }

private:
    K7Journal& journal;
};

void K7Journal::StartLoading() {
    const auto task = std::make_shared<std::packaged_task<void()>>([this] {
        std::shared_lock guard(app.pictureWork);
        try {
            Load();
        } catch (const std::exception& fault) {
            TellProblem("cfg.xml", std::string("the journal cannot be loaded: ") + fault.what());
        }
    });
    loaded = task->get_future();
    if (!platform::StartThread("journal", [task] { (*task)(); })) (*task)();
}

void K7Journal::WaitUntilLoaded() const {
    if (loaded.valid()) loaded.wait();
}

void K7Journal::Unload() {
    WaitUntilLoaded();
    if (IsShown()) Dismiss();
    pageFlip = {};
    loadingSign = {};
    fadeLayers.clear();
    spreads.clear();
    buttons = {};
    hasCloseButton = false;
    level = std::make_unique<ispy::Level>();
}

void K7Journal::Load() {
    XmlFile config("./cfg.xml");
    const XmlNode files = config.GetChild("Journal");
    XmlFile meta;
    if (!files.IsValid() || !level->Load(files.GetString("xml"), meta)) return;
    const XmlNode layout = meta.GetChild("Layout");
    LoadButtons(meta);
    LoadLayout(layout, meta.GetChild("Fade"));
    LoadAppearing(layout.GetChild("Appearing"));
    if (const auto* text = level->FindLayerTextEffect("game_time_box")) gameTimeFormat = text->GetText();
    hasCloseButton = FindPlaceOf(CloseId).has_value();
    if (!hasCloseButton) TellProblem(files.GetString("xml"), "the journal has no close button that can be clicked");
    XmlFile text(files.GetString("path"));
    spreads = JournalTypesetter::Set(app, layout, text);
}

void K7Journal::LoadButtons(XmlFile& meta) {
    for (XmlNode button = meta.GetChild("Button"); button.IsValid(); button.Next())
        buttons.Add(std::make_unique<ISpyButton>(this, button, *level));
}

void K7Journal::LoadLayout(const XmlNode& layout, const XmlNode& fade) {
    for (XmlNode area = layout.GetChild("ClickArea"); area.IsValid(); area.Next())
        clickAreas.push_back({ispy::ReadSceneRect(area, "rect"), area.GetInt("id")});
    level->InsertLayer(std::make_unique<JournalLayer>(*this), layout.GetString("after"), ispy::Level::After);
    switchTime = ispy::ReadWaitingTime(layout, "switch_time", switchTime);
    for (XmlNode name = fade.GetChild("Layer"); name.IsValid(); name.Next())
        if (ispy::Layer* layer = level->RequireLayer(name, "name")) fadeLayers.push_back(layer);
    pageFlip.Load(layout, *level);
}

void K7Journal::LoadAppearing(const XmlNode& appearing) {
    if (appearing.HasAttribute("from")) fromRect = ispy::ReadSceneRect(appearing, "from");
    if (const float time = ispy::ReadWaitingTime(appearing, "time", 0); time > 0) openTime = time;
    bookPos = ispy::ReadScenePair(appearing, "pos");
    fromRect.x -= bookPos.x;
    fromRect.y -= bookPos.y;
    loadingSign.Load(appearing, *level);
}

const K7Journal::ClickArea* K7Journal::ClickAreaAt(Point inBook) const {
    const auto area =
        std::ranges::find_if(clickAreas, [&](const ClickArea& each) { return each.rect.Contains(inBook.x, inBook.y); });
    return area == clickAreas.end() ? nullptr : &*area;
}

std::optional<Point> K7Journal::FindPlaceOf(ButtonId wanted) const {
    const auto isReachedAt = [&](Point inBook) {
        if (const ClickArea* area = ClickAreaAt(inBook)) return area->id == wanted;
        const ISpyButton* button = buttons.ButtonAt(inBook.x, inBook.y);
        return button && button->id == wanted && !button->IsDisabled();
    };
    constexpr int stride = 6;
    for (int down = height - stride; down >= 0; down -= stride)
        for (int across = 0; across < width; across += stride)
            if (isReachedAt({across - bookPos.x, down - bookPos.y})) return Point{across, down};
    return std::nullopt;
}
