#pragma once
#include <optional>

#include "game/search/variants/K7IspyInterface.h"
#include "game/search/variants/Peephole.h"

// A picture covers the scene, which shows only through a glass at the pointer.
class K7InterfaceMagicGlass : public K7IspyInterface {
public:
    using K7IspyInterface::K7IspyInterface;

    void LoadFindEffect(XmlFile& meta) override;
    void Update(float seconds) override;
    void DrawScene(Lumo::Graphics& graphics) override;

private:
    void DrawCover(Lumo::Graphics& graphics, const Rect& hole);
    void CutPatch(const Rect& hole);

    Lumo::Ref<Lumo::DDImage> cover;
    Peephole mask, glass;
    ParticlesWrapperVector effects;

    Lumo::Ref<Lumo::MemoryImage> patch;  // the cover under the mask, with the mask's opacity
    std::optional<Rect> patchPlace;
};
