#pragma once
#include <string>

#include "framework/app/xml/XmlNode.h"

// What a part of the play frame sounds like. An empty name is silence.
struct ButtonSounds {
    void Load(const XmlNode& element) {  // keeps what the element doesn't name
        if (element.HasAttribute("sound_hover")) hover = element.GetString("sound_hover");
        if (element.HasAttribute("sound_pressed")) press = element.GetString("sound_pressed");
        if (element.HasAttribute("sound_ready")) ready = element.GetString("sound_ready");
    }

    std::string hover = "buttonhover", press = "buttonclick", ready;
};
