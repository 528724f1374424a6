#pragma once
#include <vector>

#include "game/ispy/layers/Layer.h"

namespace ispy {

class Level;

// Layers that move, turn, fade and hide as one. They stay in the level's order and draw themselves. The group's place
// is that of its first layer.
class LayerGroup : public Layer {
public:
    LayerGroup(const XmlNode& node, const Level& level);
    void SetOwnerObject(Object* object) override;

    void Update(float seconds) override;
    void UpdateHidden() override { PassOnState(); }
    void Draw(Lumo::Graphics& graphics) override;  // when hidden, draws its layers too: it flies or is dragged

    bool HitTest(int, int) const override { return false; }
    void SetSwollen(bool on) override {
        for (Layer* member : members) member->SetSwollen(on);
    }
    void SetOffset(float, float) override {}
    void MoveBy(float, float) override {}

    graphic::Graphic* GetGraphic() const override;     // the first member's
    Lumo::Ref<Lumo::Image> GetImage() const override;  // all members, drawn anew
    const std::vector<Layer*>& GetMembers() const { return members; }

private:
    void TurnAbout(FloatPoint anchor);
    void PassOnState();
    bool HasLost(const Layer& member) const;
    void DrawMembers(Lumo::Graphics& graphics) const;

    std::vector<Layer*> members;
    bool passedVisible = true, passedClickable = true;
};

}
