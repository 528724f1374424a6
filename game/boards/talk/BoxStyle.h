#pragma once
#include "framework/app/xml/XmlNode.h"
#include "framework/ui/Insets.h"

// How speech boxes and tooltips come up, and the margins around their text.
struct BoxStyle {
    float animTime = 0;   // seconds of popping in
    float charDelay = 0;  // seconds of typing for each letter
    Lumo::Insets insets;
};

BoxStyle ReadBoxStyle(const XmlNode& tooltip);

// Limits a time that the player has to sit through: it lasts a few seconds at most, whatever the file says.
float LimitWait(float seconds);
