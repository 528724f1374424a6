#include "framework/ui/controls/ScrollbuttonWidget.h"

#include "framework/display/Graphics.h"

namespace Lumo {

namespace {

constexpr Color body{212, 212, 212}, shade{132, 132, 132};

}

void ScrollbuttonWidget::DrawRaisedBox(Graphics& graphics, const Rect& box) {
    const auto& [x, y, w, h] = box;
    const struct {
        Color color;
        Rect rect;
    } parts[] = {
        {body, box},
        {Color::White, {x + 1, y + 1, w - 2, 1}},
        {Color::White, {x + 1, y + 1, 1, h - 2}},
        {Color::Black, {x, y + h - 1, w, 1}},
        {Color::Black, {x + w - 1, y, 1, h}},
        {shade, {x + 1, y + h - 2, w - 2, 1}},
        {shade, {x + w - 2, y + 1, 1, h - 2}},
    };
    for (const auto& part : parts) {
        graphics.SetColor(part.color);
        graphics.FillRect(part.rect);
    }
}

void ScrollbuttonWidget::Draw(Graphics& graphics) {
    bool pressed = IsButtonDown();
    if (pressed) {
        graphics.SetColor(body);
        graphics.FillRect(0, 0, width, height);
        graphics.SetColor(shade);
        graphics.DrawRect(0, 0, width - 1, height - 1);
    } else {
        DrawRaisedBox(graphics, Rect(0, 0, width, height));
    }

    constexpr int rows = 4;
    graphics.SetColor(disabled ? shade : Color::Black);
    int length = horizontal ? width : height, breadth = horizontal ? height : width;
    for (int row = 0; row < rows; ++row) {
        int along = (length - rows) / 2 + (id == Decrement ? row : rows - 1 - row) + pressed;
        int across = breadth / 2 - row + pressed, size = 2 * row + 1;
        graphics.FillRect(horizontal ? Rect(along, across, 1, size) : Rect(across, along, size, 1));
    }
}

}
