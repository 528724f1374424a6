#pragma once
#include "game/search/variants/K7IspyInterface.h"
#include "game/search/variants/Peephole.h"

// A dark scene, lit only around the pointer. The first pixel of the spot's picture is the darkness.
class K7InterfaceSpot : public K7IspyInterface {
public:
    using K7IspyInterface::K7IspyInterface;

    void LoadFindEffect(XmlFile& meta) override;
    void DrawScene(Lumo::Graphics& graphics) override;

private:
    Peephole spot;
};
