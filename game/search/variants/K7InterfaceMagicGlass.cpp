#include "game/search/variants/K7InterfaceMagicGlass.h"

#include "framework/app/xml/XmlFile.h"
#include "game/boards/BaseBoard.h"
#include "game/graphic/pictures/RenderTarget.h"
#include "game/shell/BaseApp.h"

void K7InterfaceMagicGlass::LoadFindEffect(XmlFile& meta) {
    K7IspyInterface::LoadFindEffect(meta);
    const XmlNode element = meta.GetChild("MagicGlass");
    mask.Load(element.GetChild("Mask"), "image");
    glass.Load(element.GetChild("Glass"), "image");
    // A cover that nothing opens would hide the scene for good.
    if (mask.image) cover = LoadAppImageDefault(element.GetString("image"));
    if (cover) patch = RenderTarget::Create(mask.image->GetWidth(), mask.image->GetHeight()).image;
    for (XmlNode effect = element.GetChild("Effects").GetChild("Particles"); effect.IsValid(); effect.Next())
        effects.Add(CreateParticlesFromXml(effect, "path"));
}

void K7InterfaceMagicGlass::Update(float seconds) {
    K7IspyInterface::Update(seconds);
    effects.Update(seconds);
}

void K7InterfaceMagicGlass::DrawScene(Lumo::Graphics& graphics) {
    K7IspyInterface::DrawScene(graphics);
    const Point pointer = GetPointer();
    graphics.SetColorizeImages(false);
    if (cover) DrawCover(graphics, board.CanUseHint() ? mask.GetRectAt(pointer) : Rect());
    if (!board.CanUseHint()) return;
    if (glass.image) graphics.DrawImage(glass.image.Get(), glass.GetRectAt(pointer).x, glass.GetRectAt(pointer).y);
    Lumo::Graphics atPointer(graphics);
    atPointer.Translate(pointer.x, pointer.y);
    effects.Draw(atPointer);
}

void K7InterfaceMagicGlass::DrawCover(Lumo::Graphics& graphics, const Rect& hole) {
    for (const Rect& part : GetRectsAround(hole, {0, 0, cover->GetWidth(), cover->GetHeight()}))
        if (!part.IsEmpty()) graphics.DrawImage(cover.Get(), part.x, part.y, part);
    if (hole.IsEmpty()) return;
    if (hole != std::exchange(patchPlace, hole)) CutPatch(hole);
    graphics.DrawImage(patch.Get(), hole.x, hole.y);
}

void K7InterfaceMagicGlass::CutPatch(const Rect& hole) {
    const Rect whole(0, 0, cover->GetWidth(), cover->GetHeight());
    const uint32_t *colors = cover->GetBits(), *alphas = mask.image->GetBits();
    uint32_t* pixels = patch->GetBits();
    for (int y = hole.y; y < hole.y + hole.height; ++y)
        for (int x = hole.x; x < hole.x + hole.width; ++x, ++alphas)
            *pixels++ =
                whole.Contains(x, y) ? (*alphas & 0xFF000000) | (colors[ptrdiff_t(y) * whole.width + x] & 0xFFFFFF) : 0;
    patch->BitsChanged();
}
