#include "game/ispy/layers/LayerGroup.h"

#include <algorithm>

#include "game/graphic/Numbers.h"
#include "game/graphic/nodes/MetaGraphic.h"
#include "game/graphic/pictures/RenderTarget.h"
#include "game/ispy/Level.h"
#include "game/ispy/SceneReaders.h"

namespace ispy {

LayerGroup::LayerGroup(const XmlNode& node, const Level& level) : Layer(node.GetString("name")) {
    const auto group = Lumo::MakeRef<graphic::MetaGraphic>();
    graphic = group;
    for (XmlNode child = node.GetChild("Layer"); child.IsValid(); child.Next()) {
        Layer* member = level.RequireLayer(child, "name");
        if (!member) continue;
        members.push_back(member);
        group->children.push_back(member->graphic);
        if (ReadBool(child, "assign", true)) member->followsGroupOwner = true;
    }
    isMissing = std::ranges::all_of(members, &Layer::isMissing);
    if (!members.empty()) {
        group->center = members.front()->graphic->center;
        group->UpdateTopLeft();
    }
    if (node.HasAttribute("anchor_x")) TurnAbout(AddPoints(ReadScenePoint(node, "anchor_x", "anchor_y"), level.offset));
    visible = ReadBool(node, "visible", true);
    PassOnState();
}

void LayerGroup::TurnAbout(FloatPoint anchor) {
    for (Layer* member : members) {
        const FloatPoint pivot = SubtractPoints(anchor, member->graphic->GetTopLeft());
        member->graphic->SetPivotFromCenter(pivot.x, pivot.y);
    }
}

void LayerGroup::SetOwnerObject(Object* object) {
    for (Layer* member : members)
        if (member->followsGroupOwner) member->SetOwnerObject(object);
    owner = object;
}

void LayerGroup::Update(float seconds) {
    PassOnState();
    Layer::Update(seconds);
}

void LayerGroup::Draw(Lumo::Graphics& graphics) {
    if (!visible) DrawMembers(graphics);
    DrawEffects(graphics);
}

void LayerGroup::DrawMembers(Lumo::Graphics& graphics) const {
    for (const Layer* member : members)
        if (!HasLost(*member)) member->graphic->Draw(graphics);
}

void LayerGroup::PassOnState() {
    for (Layer* member : members) {
        if (visible != passedVisible) member->visible = visible && !HasLost(*member);
        if (IsClickable() != passedClickable) member->clickable = IsClickable();
    }
    passedVisible = visible;
    passedClickable = IsClickable();
}

// What the player has taken out of it stays away, and so does its shadow, until a script puts it back.
bool LayerGroup::HasLost(const Layer& member) const {
    const auto isGone = [this](const Object* thing) { return thing && thing != owner && thing->taken; };
    return isGone(member.owner) || isGone(member.caster);
}

graphic::Graphic* LayerGroup::GetGraphic() const {
    return (members.empty() ? graphic : members.front()->graphic).Get();
}

Lumo::Ref<Lumo::Image> LayerGroup::GetImage() const {
    if (members.empty()) return nullptr;
    Rect all = members.front()->GetRect();
    for (const Layer* member : members) all = all.Union(member->GetRect());
    if (all.IsEmpty() || std::max(all.width, all.height) > RenderTarget::cLargest) return nullptr;
    const RenderTarget target = RenderTarget::Create(all.width, all.height);
    target.context->Translate(-all.x, -all.y);
    DrawMembers(*target.context);
    return target.image;
}

}
