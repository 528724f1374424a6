#pragma once
#include "game/boards/aids/TextBlock.h"
#include "game/graphic/nodes/Graphic.h"

// A text that fades in and out, in the middle of a rectangle.
class TextBox : public TextBlock {
public:
    TextBox(BaseApp& app, const XmlNode& element);

    void Append(const std::string& more) { text += more; }
    void FadeIn(float seconds) { Fade(0, 255, seconds); }
    void FadeOut(float seconds) { Fade(255, 0, seconds); }
    bool IsFading() const { return !fader->EffectorsFinished(); }

    void Update(float seconds);
    void DrawWithin(Lumo::Graphics& graphics, const Rect& area) const;  // starts at the top when the text is too long

private:
    void Fade(float from, float to, float seconds);

    Lumo::Ref<graphic::Graphic> fader{new graphic::Graphic};
};
