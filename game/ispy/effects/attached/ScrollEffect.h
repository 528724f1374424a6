#pragma once
#include "game/graphic/nodes/Graphic.h"
#include "game/ispy/effects/Effect.h"
#include "game/ispy/layers/ScrollAxis.h"

namespace ispy {

// Lets a layer or a group drift for ever; it may repeat across the screen.
class ScrollEffect : public Effect {
public:
    void Start() override;
    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;
    void Stop() override;
    bool IsFinished() const override { return false; }
    bool GivesWayTo(const Effect& newer) const override { return dynamic_cast<const ScrollEffect*>(&newer); }

private:
    class GroupScrollHelper;

    void Read(const XmlNode& node) override;
    bool Cycles() const { return across.cycles || down.cycles; }
    void FollowLayer();
    void PlaceLayer(float x, float y);
    void DrawTiled(graphic::Graphic& picture, Lumo::Graphics& graphics);

    ScrollAxis across, down;
    FloatPoint lastMoved;  // how far the layer had moved then
    Effects helpers;       // one on each member of a group
};

}
