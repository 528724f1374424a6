#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/app/xml/XmlNode.h"
#include "framework/display/Graphics.h"

namespace ispy {

// A picture that drifts and starts over, such as clouds; it may repeat across the screen.
class Scroller {
public:
    Scroller(const XmlNode& node, FloatPoint offset);

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

private:
    struct Axis {
        void Load(const XmlNode& node, const std::string& name, float offset, int pictureSize);
        void Update(float seconds);
        std::vector<float> GetPlaces(int screenSize) const;

        float position = 0, speed = 0, from = 0, to = 0;
        float period = 0;  // 0: the picture is drawn once
    };

    Lumo::Ref<Lumo::Image> image;
    Axis across, down;
};

}
