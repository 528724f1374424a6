#include "game/search/hands/Drag.h"

#include "game/graphic/Numbers.h"
#include "game/graphic/effectors/BlinkEffector.h"
#include "game/ispy/Level.h"

namespace ispy {

Drag::Drag(Object& object, Point mouse)
    : object(object),
      layer(*object.CurrentStateLayer()),
      start(object.level->LevelToScreen(layer.graphic->topLeft)),
      grip(SubtractPoints(start, {float(mouse.x), float(mouse.y)})) {
    layer.SetPosition(start.x, start.y);
    layer.visible = false;
    if (Layer* blink = GetBlinkLayer()) {
        blink->graphic->SetEffector(new graphic::BlinkEffector(0.5f, 0, 255));
        blink->visible = true;
    }
}

Layer* Drag::GetBlinkLayer() const {
    return object.drag->highlightLayer.empty() ? nullptr : object.level->FindLayer(object.drag->highlightLayer);
}

FloatPoint Drag::GetCornerAt(Point mouse) const { return AddPoints(grip, {float(mouse.x), float(mouse.y)}); }

Rect Drag::GetReach(Point mouse) const {
    const FloatPoint corner = GetCornerAt(mouse);
    if (object.drag->byRect) return {corner.x, corner.y, layer.GetRect().width, layer.GetRect().height};
    if (const auto& target = object.drag->target) return {int(corner.x) + target->x, int(corner.y) + target->y, 1, 1};
    return {mouse.x, mouse.y, 1, 1};
}

Point Drag::KeepInArea(Point mouse) const {
    if (object.drag->dragArea.width <= 0) return mouse;
    const Rect reach = GetReach(mouse),
               allowed = ClampRectInto(reach, object.level->RectToScreen(object.drag->dragArea));
    return {mouse.x + allowed.x - reach.x, mouse.y + allowed.y - reach.y};
}

void Drag::MoveTo(Point mouse) {
    const FloatPoint corner = GetCornerAt(KeepInArea(mouse));
    layer.SetPosition(corner.x, corner.y);
}

void Drag::Release(Point mouse) {
    const DragRecord& record = *object.drag;
    released = true;
    if (Layer* blink = GetBlinkLayer()) {
        blink->graphic->ClearEffectors();
        blink->visible = false;
    }
    Reorder();
    const Object* receiver = record.dropObject.empty() ? nullptr : object.level->FindObject(record.dropObject);
    const Layer* place = receiver ? receiver->CurrentStateLayer() : nullptr;
    const Rect goal = object.level->RectToScreen(place ? place->GetRect() : record.dropArea);
    const auto isInGoal = [&](const Rect& reach) { return goal.Intersection(reach) == reach; };
    // The mouse may have gone on to it alone.
    inside = isInGoal(GetReach(KeepInArea(mouse))) || isInGoal(GetReach(mouse));
    if (inside && record.effect == DragRecord::Landing::Fly) {
        const Rect end = object.level->RectToScreen({record.destination.x, record.destination.y, 0, 0});
        GlideTo({record.specifyX ? layer.position.x : float(end.x), record.specifyY ? layer.position.y : float(end.y)});
    } else if (!inside && !record.stayWhereDragged) {
        GlideTo(start);
    }
}

void Drag::GlideTo(FloatPoint corner) {
    const FloatPoint from = layer.graphic->center;
    layer.SetPosition(corner.x, corner.y);
    const FloatPoint to = layer.graphic->center;
    glide = new graphic::MoveEffector({0, 0.2f}, from.x, from.y, to.x, to.y, new graphic::modifiers::SinDiminish);
    Update(0);
}

void Drag::Update(float seconds) {
    layer.Update(seconds);
    if (!glide) return layer.SetPosition(layer.position.x, layer.position.y);
    glide->Update(seconds);
    layer.graphic->SetCenter(glide->GetCurrentPoint().x, glide->GetCurrentPoint().y);
}

bool Drag::LandsOn(Point place) const {
    return Rect(layer.position.x, layer.position.y, layer.GetRect().width, layer.GetRect().height)
        .Contains(place.x, place.y);
}

void Drag::Reorder() const {
    std::vector<std::string> order;
    Tokenize(order, object.drag->zOrder, ":");
    if (order.size() != 2) return;
    object.level->ReorderLayer(layer, order[1],
                               order[0] == "before"  ? Level::Before
                               : order[0] == "after" ? Level::After
                                                     : Level::OnTop);
}

void Drag::Settle() {
    const FloatPoint corner = object.level->ScreenToLevel(layer.position);
    layer.SetPosition(corner.x, corner.y);
    layer.visible = !inside || object.drag->effect != DragRecord::Landing::Special;
}

}
