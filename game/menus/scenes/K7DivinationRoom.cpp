#include "game/menus/scenes/K7DivinationRoom.h"

#include <algorithm>

#include "framework/app/xml/XmlFile.h"
#include "game/ispy/layers/SpecLayer.h"
#include "game/minigames/cards/board/K7Divination.h"
#include "game/shell/BaseApp.h"

// Gives the texts and sparks of the room their place among its layers.
class K7DivinationRoom::DescriptionLayer : public ispy::SpecLayer {
public:
    explicit DescriptionLayer(K7DivinationRoom& room) : room(room) {}

    void Update(float seconds) override {
        room.description.Update(seconds);
        for (DivinationBtn* entry : room.entries) entry->Update(seconds);
    }

    void Draw(Lumo::Graphics& graphics) override {
        room.description.Draw(graphics);
        for (const DivinationBtn* entry : room.entries) entry->Draw(graphics);
    }

private:
    K7DivinationRoom& room;
};

K7DivinationRoom::K7DivinationRoom(BaseApp& app, const std::string& layout) : LevelMenu(app, "FT_ROOM") {
    XmlFile meta;
    LoadScene(layout, meta, true);
    for (XmlNode node = meta.GetChild("Divination"); node.IsValid(); node.Next()) {
        DivinationBtn* entry = buttons.Add(std::make_unique<DivinationBtn>(app, this, node, level, description));
        entry->SetDisabled(!IsOpen(*entry));
        entries.push_back(entry);
    }
    LoadDescription(meta);
    LoadBackButton(meta);
}

bool K7DivinationRoom::IsOpen(const DivinationBtn& entry) const {
    return entry.checkId.empty() || IsAllOpen() || (!entry.levelName.empty() && HasCompleted(entry.checkId));
}

void K7DivinationRoom::LoadDescription(XmlFile& meta) {
    const bool isAllLocked = std::ranges::all_of(entries, &DivinationBtn::IsDisabled);
    const XmlNode element = meta.GetChild(isAllLocked ? "LockedDescription" : "Description");
    description.Load(app, element);
    description.ShowNow();
    level.InsertLayer(std::make_unique<DescriptionLayer>(*this), element.GetString("after"), level.After);
}

void K7DivinationRoom::OnEntry(int id) {
    const auto entry = std::ranges::find(entries, id, &DivinationBtn::id);
    if (entry == entries.end()) return;
    StartLevel((*entry)->levelName);
    if (auto* board = dynamic_cast<K7Divination*>(app.CurrentScreen)) board->divinationId = (*entry)->divinationId;
}
