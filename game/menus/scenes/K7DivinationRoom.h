#pragma once
#include <string>
#include <vector>

#include "game/menus/scenes/DivinationBtn.h"
#include "game/menus/scenes/LevelMenu.h"

// The fortune teller's room: it offers card games, each of which ends in a reading.
class K7DivinationRoom : public LevelMenu {
public:
    K7DivinationRoom(BaseApp& app, const std::string& layout);

    const std::vector<DivinationBtn*>& GetEntries() const { return entries; }

private:
    class DescriptionLayer;

    bool IsOpen(const DivinationBtn& entry) const;
    void LoadDescription(XmlFile& meta);
    void OnEntry(int id) override;

    DescriptionList description;
    std::vector<DivinationBtn*> entries;  // among the buttons
};
