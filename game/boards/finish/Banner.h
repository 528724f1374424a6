#pragma once
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/effectors/Swell.h"
#include "game/graphic/nodes/ImageGraphic.h"

// A notice that grows out of nothing within a second.
inline Lumo::Ref<graphic::Graphic> UnfoldBanner(const std::string& picture, Point center) {
    const Lumo::Ref<graphic::Graphic> banner = MakeImageGraphic(picture);
    banner->SetCenter(float(center.x), float(center.y));
    banner->AddEffector(new graphic::AlphaEffector({0, 1}, 0, 255));
    banner->AddEffector(graphic::Swell({0, 1}, 0.5f, 1));
    return banner;
}
