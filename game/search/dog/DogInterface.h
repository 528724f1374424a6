#pragma once
#include <array>

#include "game/boards/panels/InterfaceItems.h"
#include "game/boards/panels/InterfaceScore.h"
#include "game/search/hands/Interface.h"

// The player's hands on the dog's board. They find nothing: each click in the scene is a wrong one. It also shows the
// counters of hints, gems, items and score.
class DogInterface : public ispy::Interface {
public:
    DogInterface(BaseApp& app, BaseBoard& board, ispy::Level& scene, const std::string& layoutPath);
    void ResetCounters();

    void Update(float seconds) override;  // not the scene, which the board updates
    void DrawOverlay(Lumo::Graphics& graphics) override;

    void MouseMove(int x, int y) override;
    void MouseDown(int x, int y, int clickCode) override;
    void MouseDrag(int, int) override {}
    void MouseUp(int x, int y, int clickCode) override;

    int GetStatistic(int index) const override;  // hints for an object, for a region, and wands
    static std::string FormatCounter(int count);

    InterfaceItems itemsPanel;
    InterfaceScore scorePanel;

private:
    struct HintCounter {
        int count = 0;
        Lumo::Ref<graphic::Graphic> text;  // null when the layout lacks it
        Rect rect;
        Lumo::Ref<Lumo::Image> hoverPicture;
        bool hovered = false;
    };

    Lumo::Ref<graphic::Graphic> LoadText(const XmlNode& element) const;
    HintCounter LoadCounter(const XmlNode& element, int count) const;

    std::array<HintCounter, 3> counters;
    Lumo::Ref<graphic::Graphic> gemsText;  // may be null
};
