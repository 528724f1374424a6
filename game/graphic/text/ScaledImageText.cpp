#include "game/graphic/text/ScaledImageText.h"

#include "game/graphic/pictures/Colorized.h"

namespace graphic {

ScaledImageText::ScaledImageText(const Lumo::Ref<Lumo::Font>& font) : TextGraphic(font) {
    ScaledImageText::Measure();
    ScaledImageText::Render();
}

void ScaledImageText::SetText(const std::string& newText) {
    if (newText == text) return;
    text = newText;
    Measure();
    Render();
    UpdateTopLeft();
}

void ScaledImageText::Render() {
    rendered = {};
    if (!font) return;
    rendered = RenderTarget::Create(width + font->CharWidth(L' '), height);
    rendered.context->SetFont(font.Get());
    rendered.context->SetColor(color);
    rendered.context->WriteString(text, width / 2, font->GetAscent(), -1, 0);
}

void ScaledImageText::Draw(Lumo::Graphics& graphics) {
    if (!font || !HasImage()) return;
    Colorized colorized(graphics, {255, 255, 255, color.alpha});
    if (IsTransformed()) {
        Transform2D transform;
        transform.Scale(scaleX, scaleY);
        FloatPoint place = GetPosition();
        place.x += scaleX * float(GetImage()->GetWidth() - width) / 2;  // the picture has room to the right of the text
        graphics.DrawImageTransformF(GetImage(), transform, place.x, place.y);
    } else {
        FloatPoint corner = GetTopLeft();
        graphics.DrawImageF(GetImage(), corner.x, corner.y);
    }
}

}
