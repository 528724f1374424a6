#pragma once
#include "game/graphic/text/ScaledImageText.h"

namespace graphic {

// Text in lines.
class ScaledMultilineImageText : public ScaledImageText {
public:
    using ScaledImageText::ScaledImageText;

    void Measure() override;
    void Render() override;
    void Draw(Lumo::Graphics& graphics) override;

    // The layout. A change shows only after Measure and Render, which SetText calls when the text changes: set the
    // layout first, or call the two yourself.
    Rect wrapRect{0, 0, DefaultWidth, 0};
    int justification = 0;  // -1 left, 0 centred, 1 right
    int lineSpacing = -1;   // -1: the font's own
    int maxWidth = DefaultWidth;
    bool colorizeAtDraw = false;  // written in white, so that a scaled text takes its colour when it is drawn

protected:
    static constexpr int DefaultWidth = 1024;
    int GetTextHeight(int* widestLine);
};

}
