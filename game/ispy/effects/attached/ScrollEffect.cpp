#include "game/ispy/effects/attached/ScrollEffect.h"

#include "framework/app/LumoAppBase.h"
#include "game/ispy/layers/LayerGroup.h"

namespace ispy {

// Draws a member of a drifting group at its own turn in the order of layers.
class ScrollEffect::GroupScrollHelper : public Effect {
public:
    GroupScrollHelper(ScrollEffect& scroll, Layer& member) : scroll(scroll) { SitOn(&member); }

    void Draw(Lumo::Graphics& graphics) override { scroll.DrawTiled(*GetLayer()->graphic, graphics); }
    bool IsFinished() const override { return false; }

private:
    ScrollEffect& scroll;
};

void ScrollEffect::Read(const XmlNode& node) {
    across.Load(node, "x");
    down.Load(node, "y");
}

void ScrollEffect::Start() {
    Effect::Start();
    Layer* layer = GetTargetLayer();
    if (!layer) return;
    const graphic::Graphic& node = *layer->graphic;
    const bool hasPicture = layer->GetGraphic()->HasImage();
    across.Place(node.GetTopLeft().x, hasPicture ? node.GetWidth() : 0);
    down.Place(node.GetTopLeft().y, hasPicture ? node.GetHeight() : 0);
    lastMoved = node.moved;
    SitOn(layer);
    layer->drawGraphic = !Cycles();
    helpers.clear();
    const auto* group = dynamic_cast<LayerGroup*>(layer);
    if (!group) return;
    for (Layer* member : group->GetMembers()) {
        member->drawGraphic = !Cycles();
        helpers.push_back(std::make_unique<GroupScrollHelper>(*this, *member));
    }
}

void ScrollEffect::Update(float seconds) {
    if (!GetLayer()) return;
    FollowLayer();
    across.Update(seconds);
    down.Update(seconds);
    if (!Cycles()) PlaceLayer(across.position, down.position);
}

// Other movements of the layer are seen as well.
void ScrollEffect::FollowLayer() {
    const FloatPoint& moved = GetLayer()->graphic->moved;
    across.MoveBy(moved.x - lastMoved.x);
    down.MoveBy(moved.y - lastMoved.y);
    lastMoved = moved;
}

void ScrollEffect::PlaceLayer(float x, float y) {
    GetLayer()->graphic->SetTopLeft(x, y);
    lastMoved = GetLayer()->graphic->moved;
}

void ScrollEffect::Draw(Lumo::Graphics& graphics) {
    if (GetLayer() && helpers.empty()) DrawTiled(*GetLayer()->graphic, graphics);
}

void ScrollEffect::DrawTiled(graphic::Graphic& picture, Lumo::Graphics& graphics) {
    if (!GetLayer() || !Cycles()) return;
    for (float y : down.GetPlaces(-graphics.mOffsetY, gLumoAppBase->height)) {
        for (float x : across.GetPlaces(-graphics.mOffsetX, gLumoAppBase->width)) {
            PlaceLayer(x, y);
            picture.Draw(graphics);
        }
    }
}

void ScrollEffect::Stop() {
    if (!GetLayer()) return;
    across.position = GetLayer()->graphic->GetTopLeft().x;
    down.position = GetLayer()->graphic->GetTopLeft().y;
}

}
