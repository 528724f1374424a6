#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/app/xml/XmlNode.h"
#include "framework/display/Graphics.h"
#include "game/ispy/layers/ScrollAxis.h"

namespace ispy {

// A picture that drifts and starts over, such as clouds; it may repeat across the screen.
class Scroller {
public:
    Scroller(const XmlNode& node, FloatPoint offset);

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

private:
    Lumo::Ref<Lumo::Image> image;
    ScrollAxis across, down;
};

}
