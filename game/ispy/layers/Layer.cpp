#include "game/ispy/layers/Layer.h"

#include <algorithm>
#include <cmath>

#include "game/graphic/Numbers.h"
#include "game/graphic/nodes/AnimatedImageGraphicEx.h"
#include "game/graphic/nodes/EmptyGraphic.h"
#include "game/graphic/nodes/ImageGraphic.h"
#include "game/graphic/pictures/Colorized.h"
#include "game/graphic/pictures/ImagePixels.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/effects/Effect.h"

namespace ispy {

static bool IsSolid(Lumo::Image* image, int x, int y) { return GetImagePixel(image, x, y).alpha > 128; }

Layer::Layer(const std::string& name) : name(name), graphic(new graphic::EmptyGraphic) {}

Layer::~Layer() {
    self.reset();
    while (!effects.empty()) DetachEffect(*effects.back());
}

// Loading.

Lumo::Ref<graphic::Graphic> Layer::LoadImage(const XmlNode& node) {
    Lumo::Ref<graphic::AnimatedImageGraphic> animation;
    if (node.HasChild("Image")) {
        animation = new graphic::AnimatedImageGraphic;
        animation->AddFrame(LoadAppImageDefault(node.GetString("path")));
        for (XmlNode frame = node.GetChild("Image"); frame.IsValid(); frame.Next())
            animation->AddFrame(LoadAppImageDefault(frame.GetString("path")));
    } else if (node.HasAttribute("animXmlPath")) {
        animation = new graphic::AnimatedImageGraphicEx(node.GetString("animXmlPath"));
    } else {
        return MakeImageGraphic(node.GetString("path"));
    }
    animation->SetFps(node.HasAttribute("fps") ? node.GetFloat("fps") : 12);
    animation->stopped = node.GetBool("stopped");
    animation->once = node.GetBool("once");
    if (node.HasAttribute("smooth")) animation->blendMode = node.GetInt("smooth");
    return animation;
}

void Layer::Load(const XmlNode& node, FloatPoint offset) {
    name = node.GetString("name");
    graphic = LoadImage(node);
    const bool namesPicture = *node.GetString("path") || node.HasChild("Image") || node.HasAttribute("animXmlPath");
    isMissing = namesPicture && !graphic->GetImage();
    byRect = node.GetBool("by_rect");
    byTransform = node.GetBool("by_transform");
    const FloatPoint corner = AddPoints(ReadScenePoint(node, "x", "y"), offset);
    SetPosition(corner.x, corner.y);
    const FloatPoint anchor = ReadScenePoint(node, "anchor_x", "anchor_y");
    if (node.HasAttribute("anchor_x")) graphic->SetPivotFromCenter(anchor.x, anchor.y);
    transparent = node.GetBool("transparent");
    visible = ReadBool(node, "visible", true);
    if (node.HasAttribute("alpha")) graphic->SetAlpha(std::clamp(node.GetInt("alpha"), 0, 255));
    LoadMask(node, offset);
}

void Layer::LoadMask(const XmlNode& node, FloatPoint offset) {
    mask = LoadAppImageDefault(node.GetString("mask"));
    if (!mask) return;
    maskOffset = SubtractPoints(AddPoints(ReadScenePoint(node, "mask_x", "mask_y"), offset), position);
    maskCenterOffset = AddPoints(maskOffset, {float(mask->GetWidth() / 2 - graphic->GetWidth() / 2),
                                              float(mask->GetHeight() / 2 - graphic->GetHeight() / 2)});
}

// Time and drawing.

// An effect that is visited may attach or detach itself and others.
template <class Visit> void Layer::ForEachEffect(Visit visit) {
    for (Effect* effect : std::vector(effects))
        if (std::ranges::count(effects, effect) > 0) visit(*effect);
}

void Layer::Update(float seconds) {
    graphic->Update(seconds);
    if (particles) {
        particles->MoveTo(GetPosition().x, GetPosition().y);
        particles->Update(seconds);
    }
    ForEachEffect([&](Effect& effect) {
        effect.Update(seconds);
        if (effect.IsFinished()) DetachEffect(effect);
    });
}

void Layer::Draw(Lumo::Graphics& graphics) {
    if (drawGraphic) graphic->Draw(graphics);
    DrawEffects(graphics);
}

void Layer::DrawEffects(Lumo::Graphics& graphics) {
    if (particles) particles->Draw(graphics);
    ForEachEffect([&](Effect& effect) { effect.Draw(graphics); });
}

void Layer::DrawMask(Lumo::Graphics& graphics) const {
    if (!mask) return;
    graphic::Colorized colorized(graphics, {255, 255, 255, 180});
    Transform2D transform = graphic->GetTransformAt(maskCenterOffset.x, maskCenterOffset.y);
    const FloatPoint corner = AddPoints(graphic->GetTopLeft(), maskOffset);
    if (byTransform) graphics.DrawImageTransformF(mask.Get(), transform);
    else graphics.DrawImageF(mask.Get(), corner.x, corner.y);
}

// Hits.

Lumo::Image* Layer::GetTestImage() const {
    if (transparent || !visible || !graphic->HasImage()) return nullptr;
    return mask ? mask.Get() : graphic->GetImage();
}

Point Layer::ToTestImage(int x, int y) const {
    if ((byTransform || swollen) && graphic->IsTransformed()) {
        Transform2D transform = graphic->GetTransformAt(maskCenterOffset.x, maskCenterOffset.y);
        InverseTransformPoint(transform, x, y);
        return {x + GetTestImage()->GetWidth() / 2, y + GetTestImage()->GetHeight() / 2};
    }
    const FloatPoint corner = AddPoints(graphic->GetTopLeft(), maskOffset);
    return {TruncateToInt(std::floor(float(x) - corner.x)), TruncateToInt(std::floor(float(y) - corner.y))};
}

bool Layer::HitTest(int x, int y) const { return IntersectsRect({x, y, 1, 1}); }

bool Layer::IntersectsRect(const Rect& rect) const {
    Lumo::Image* image = GetTestImage();
    if (!image) return false;
    const Point corner = ToTestImage(rect.x, rect.y);
    const Rect whole(0, 0, image->GetWidth(), image->GetHeight());
    const Rect common = whole.Intersection({corner.x, corner.y, rect.width, rect.height});
    for (int y = common.y; y < common.y + common.height; ++y)
        for (int x = common.x; x < common.x + common.width; ++x)
            if (byRect || IsSolid(image, x, y)) return true;
    return false;
}

// Place.

void Layer::SetPosition(float x, float y) {
    position = {x, y};
    graphic->SetTopLeft(x, y);
}

void Layer::MoveBy(float dx, float dy) {
    const FloatPoint corner = graphic->GetTopLeft();
    graphic->SetTopLeft(corner.x + dx, corner.y + dy);
    if (particles) particles->MoveTo(GetPosition().x, GetPosition().y);
    position = AddPoints(position, {dx, dy});
}

Rect Layer::GetRect() const {
    const FloatPoint corner = graphic->GetTopLeft();
    return {TruncateToInt(corner.x), TruncateToInt(corner.y), graphic->GetWidth(), graphic->GetHeight()};
}

Layer::Extent Layer::GetXExtent() const {
    const graphic::Graphic& picture = *GetGraphic();
    const int left = TruncateToInt(picture.GetTopLeft().x);
    return {left, left + TruncateToInt(float(picture.GetWidth()) * picture.scaleX)};
}

graphic::AnimatedImageGraphic* Layer::GetAnimation() const {
    return dynamic_cast<graphic::AnimatedImageGraphic*>(graphic.Get());
}

// Effects.

void Layer::AttachEffect(Effect& effect) {
    DetachEffect(effect);
    ForEachEffect([&](Effect& older) {
        if (older.GivesWayTo(effect)) DetachEffect(older);
    });
    effects.push_back(&effect);
    effect.layers.push_back(this);
}

void Layer::DetachEffect(Effect& effect) {
    std::erase(effects, &effect);
    std::erase(effect.layers, this);
}

void Layer::StopEffectors(bool finish) {
    if (finish) graphic->FinishEffectors();
    graphic->ClearEffectors();
    if (particles) particles->Stop();
    ForEachEffect([](Effect& effect) { effect.Finish(); });
}

bool Layer::IsIdle() const { return graphic->EffectorsFinished() && (!particles || particles->IsFinished()); }

}
