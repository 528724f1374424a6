#include "game/ispy/effects/HighlightEffect.h"

#include <algorithm>
#include <utility>

#include "framework/app/LumoAppBase.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/nodes/MetaGraphic.h"
#include "game/graphic/particles/EmitMask.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/graphic/pictures/ImagePixels.h"
#include "game/graphic/pictures/RenderTarget.h"
#include "game/ispy/Level.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/effects/HighlightTemplates.h"
#include "game/ispy/layers/LayerGroup.h"

namespace ispy {

// Draws a layer's picture once more, right above it.
class HighlightEffect::Glow : public Effect {
public:
    Glow(Layer& layer, const Color& light) : light(light) { SitOn(&layer); }

    void Draw(Lumo::Graphics& graphics) override {
        graphic::Graphic& picture = *GetLayer()->graphic;
        Lumo::Graphics added(graphics);
        added.SetDrawMode(Lumo::DrawAdditive);
        const Color own = std::exchange(picture.color, light);
        picture.color.alpha = light.alpha * own.alpha / 255;
        picture.Draw(added);
        picture.color = own;
    }
    bool IsFinished() const override { return false; }

private:
    Color light;
};

HighlightEffect::HighlightEffect(Object* owner) {
    object = owner;
    look.maskScale = HighlightTemplates::Instance().maskScale;
}

HighlightEffect::~HighlightEffect() {
    RestoreColor();
    RestoreCursor();
}

// Loading.

void HighlightEffect::ApplyTemplate(const HighlightEffect* model) {
    if (!model) return;
    look = model->look;
    lastImage = nullptr;
    for (Sparks kind : {Masked, Special, Outline})
        sparks[kind] = model->sparks[kind] ? model->sparks[kind]->Clone() : nullptr;
}

void HighlightEffect::Read(const XmlNode& node) {
    if (node.HasAttribute("type")) {
        const HighlightEffect* model = HighlightTemplates::Instance().Find(node.GetString("type"));
        if (!model) TellProblem(node, std::string("there is no highlight \"") + node.GetString("type") + "\"");
        ApplyTemplate(model);
    }
    look.onLayer = ReadBool(node, "on_layer", look.onLayer);
    if (node.HasAttribute("cursor")) {
        look.cursor = node.GetInt("cursor");
        if (node.HasAttribute("cursorImage")) look.cursorImage = LoadAppImageDefault(node.GetString("cursorImage"));
    }
    ReadSparks(node);
    const XmlNode colorize = node.GetChild("Colorize");
    if (!colorize.IsValid()) return;
    look.tint =
        colorize.HasAttribute("color") ? ReadColorAttribute(colorize, "color") : look.tint.value_or(Color::White);
    look.additive = ReadBool(colorize, "additive", look.additive);
}

void HighlightEffect::ReadSparks(const XmlNode& node) {
    const XmlNode parts[] = {node.GetChild("MaskedParticles"), node.GetChild("SpecialParticles"),
                             node.GetChild("Outline")};
    for (Sparks kind : {Masked, Special, Outline})
        if (parts[kind].HasAttribute("path")) sparks[kind] = CreateParticlesFromXml(parts[kind], "path");

    const XmlNode &masked = parts[Masked], &outline = parts[Outline];
    if (masked.IsValid()) look.maskScale = ReadFloat(masked, "scale", HighlightTemplates::Instance().maskScale);
    if (const auto mask = LoadAppImage(masked.GetString("mask"), false)) look.mask = mask;
    if (masked.HasAttribute("alpharef")) look.alphaRef = uint8_t(masked.GetInt("alpharef"));
    look.withCursor = ReadBool(parts[Special], "with_cursor", look.withCursor);
    if (outline.HasAttribute("color")) look.outlineColor = ReadColorAttribute(outline, "color");
    if (outline.HasAttribute("width")) look.outlineWidth = std::clamp(outline.GetInt("width"), 0, 64);
}

// Playing.

void HighlightEffect::Start() {
    Effect::Start();
    active = true;
    RestoreColor();
    glows.clear();
    Layer* layer = object ? object->CurrentStateLayer() : nullptr;
    if (layer && look.tint) look.additive ? AddGlow(*layer) : Tint(*layer->graphic);
    SitOn(layer);
    if (!layer) return;
    const graphic::Graphic& picture = *layer->GetGraphic();
    if (picture.GetImage() && picture.GetImage() != lastImage.Get()) FitSparksTo(*picture.GetImage());
    for (const auto& some : sparks)
        if (some) some->Resume();
    FollowLayer();
}

void HighlightEffect::Tint(graphic::Graphic& picture) {
    Color tint = *look.tint;
    tint.alpha = tint.alpha * picture.color.alpha / 255;
    tinted.push_back({&picture, std::exchange(picture.color, tint), tint});
    if (const auto* group = dynamic_cast<const graphic::MetaGraphic*>(&picture))
        for (const auto& member : group->children) Tint(*member);
}

void HighlightEffect::AddGlow(Layer& layer) {
    const auto* group = dynamic_cast<const LayerGroup*>(&layer);
    if (!group) glows.push_back(std::make_unique<Glow>(layer, *look.tint));
    else
        for (Layer* member : group->GetMembers()) AddGlow(*member);
}

void HighlightEffect::FollowLayer() {
    if (!GetLayer()) return;
    const FloatPoint place = GetLayer()->GetGraphic()->GetPosition();
    const FloatPoint middle = look.onLayer ? place : object->level->LevelToScreen(place);
    for (const auto& some : sparks)
        if (some) some->MoveTo(middle.x, middle.y);
}

static Lumo::Ref<Lumo::MemoryImage> ScaleForMask(Lumo::Image& picture, float scale) {
    const auto scaled = [scale](int size) { return std::clamp(TruncateToInt(float(size) * scale), 1, 2048); };
    const int width = scaled(picture.GetWidth()), height = scaled(picture.GetHeight());
    const RenderTarget target = RenderTarget::Create(width, height);
    target.context->DrawImageStretched(&picture, 0, 0, width, height);
    return target.image;
}

void HighlightEffect::FitSparksTo(Lumo::Image& picture) {
    constexpr int anyOpacity = 10;
    lastImage = &picture;
    if (sparks[Masked])
        SetEmitMaskFromImage(*(look.mask ? look.mask : ScaleForMask(picture, look.maskScale)), look.alphaRef,
                             *sparks[Masked]);
    if (sparks[Outline])
        SetEmitMaskFromImage(*BuildOutlineImage(picture, look.outlineWidth), anyOpacity, *sparks[Outline]);
}

void HighlightEffect::Update(float seconds) {
    for (const auto& some : sparks)
        if (some) some->Update(seconds);
}

void HighlightEffect::Draw(Lumo::Graphics& graphics) {
    // A group in flight draws its layers' pictures, but not their effects.
    for (const auto& glow : glows)
        if (!GetLayer()->visible && glow->GetLayer() && glow->GetLayer() != GetLayer()) glow->Draw(graphics);
    if (look.onLayer) DrawSparks(graphics);
}

void HighlightEffect::DrawParticles(Lumo::Graphics& graphics) const {
    if (!look.onLayer) DrawSparks(graphics);
}

void HighlightEffect::DrawSparks(Lumo::Graphics& graphics) const {
    for (const auto& some : sparks)
        if (some) some->Draw(graphics);
}

// The end.

void HighlightEffect::Finish() {
    active = false;
    StopParticles();
    glows.clear();
    RestoreColor();
    RestoreCursor();
}

bool HighlightEffect::IsFinished() const {
    return !active && std::ranges::all_of(sparks, [](const auto& some) { return !some || some->IsFinished(); });
}

void HighlightEffect::StopParticles() {
    for (const auto& some : sparks)
        if (some) some->Stop();
    if (sparks[Outline]) sparks[Outline]->KillParticles();
}

void HighlightEffect::KillParticles() {
    for (const auto& some : sparks)
        if (some) some->KillParticles();
}

// Keeps an opacity that a fade has set meanwhile.
void HighlightEffect::RestoreColor() {
    for (auto& [picture, own, tint] : std::exchange(tinted, {})) {
        if (picture->color.alpha != tint.alpha) own.alpha = picture->color.alpha;
        picture->color = own;
    }
}

// The cursor.

void HighlightEffect::MoveTo(int x, int y) {
    if (!sparks[Special] || !look.withCursor) return;
    FloatPoint point{float(x), float(y)};
    if (look.onLayer && object) point = object->level->ScreenToLevel(point);
    sparks[Special]->MoveTo(point.x, point.y);
}

bool HighlightEffect::ClaimsCursor() {
    if (!active || !look.cursor) return false;
    gLumoAppBase->SetCursor(*look.cursor);
    if (look.cursorImage && !savedCursorImage && size_t(*look.cursor) < std::size(gLumoAppBase->cursorImages)) {
        savedCursorImage = gLumoAppBase->cursorImages[*look.cursor];
        gLumoAppBase->SetCustomCursor(*look.cursor, look.cursorImage.Get());
    }
    return true;
}

void HighlightEffect::RestoreCursor() {
    if (savedCursorImage && gLumoAppBase)
        gLumoAppBase->SetCustomCursor(look.cursor.value_or(-1), savedCursorImage->Get());
    savedCursorImage.reset();
}

}
