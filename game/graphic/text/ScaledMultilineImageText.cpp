#include "game/graphic/text/ScaledMultilineImageText.h"

#include "game/graphic/pictures/Colorized.h"

namespace graphic {

int ScaledMultilineImageText::GetTextHeight(int* widestLine) {
    if (!font) return 0;
    Lumo::Graphics context;
    context.SetFont(font.Get());
    return context.GetWordWrappedHeight(maxWidth > 0 ? maxWidth : DefaultWidth, text, lineSpacing, widestLine);
}

void ScaledMultilineImageText::Measure() {
    width = 0;
    height = GetTextHeight(&width);
    if (width > 0) {
        wrapRect.width = width;
        wrapRect.height = height;
    }
    if (justification != 0) SetTopLeft(topLeft.x, topLeft.y);
    else SetCenter(center.x, center.y);
}

void ScaledMultilineImageText::Render() {
    rendered = {};
    if (!font) return;
    rendered = RenderTarget::Create(width, height);
    rendered.context->SetFont(font.Get());
    rendered.context->SetColor(colorizeAtDraw ? Color::White : color);
    rendered.context->WriteWordWrapped(wrapRect, text, lineSpacing, justification);
}

void ScaledMultilineImageText::Draw(Lumo::Graphics& graphics) {
    if (!font) return;
    if (IsTransformed()) {
        if (!HasImage()) return;
        Colorized colorized(graphics, colorizeAtDraw ? color : Color(255, 255, 255, color.alpha));
        Transform2D transform = GetTransform();
        graphics.DrawImageTransformF(GetImage(), transform);
    } else {
        Colorized colorized(graphics, color);
        graphics.SetFont(font.Get());
        FloatPoint corner = GetTopLeft();
        Rect place(corner.x, corner.y, wrapRect.width > 0 ? wrapRect.width : DefaultWidth, wrapRect.height);
        graphics.WriteWordWrapped(place, text, lineSpacing, justification);
    }
}

}
