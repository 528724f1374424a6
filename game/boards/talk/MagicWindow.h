#pragma once
#include <memory>
#include <string>

#include "framework/app/xml/XmlNode.h"
#include "game/graphic/nodes/Graphic.h"

class ParticlesWrapper;

// A picture that pulses among sparks while a dialog plays.
class MagicWindow {
public:
    struct Look {
        std::string picture;  // empty: there is no window
        float x = 0, y = 0;
        float min = 0, max = 0, time = 0;      // of the pulse
        float delay = 0, fade = 0, alpha = 0;  // of fading in
    };

    MagicWindow();
    ~MagicWindow();
    void LoadStyle(const XmlNode& element);
    Look ReadLook(const XmlNode& dialog) const;  // the style gives what the dialog does not

    void Open(const Look& look);
    void Close();
    bool IsDone() const;

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics);

private:
    Look style;
    Lumo::Ref<graphic::Graphic> picture;
    Lumo::Ref<graphic::Effector> fadeIn;
    std::unique_ptr<ParticlesWrapper> particles;
    float closedFor = 0;
    bool closed = false;
};
