#include "platform/forms/FormPainter.h"

#include <algorithm>

namespace platform {
namespace {

constexpr uint32_t cFace = 0xF0F0F0, cPaper = 0xFFFFFF, cButton = 0xE1E1E1, cEdge = 0x8A8A8A, cInk = 0x000000,
                   cSelection = 0xB8D8F8;

Box Inside(const Box& box) { return {box.x + 1, box.y + 1, box.width - 2, box.height - 2}; }

}

FormPainter::FormPainter(int width, int height) : pixels(size_t(width * height), cFace), width(width), height(height) {}

void FormPainter::Paint(const FormControl& control, bool hasFocus) {
    clip = control.box;
    if (control.kind != FormControl::Label) {
        Fill(control.box, cEdge);
        clip = Inside(control.box);
        Fill(clip, control.kind == FormControl::Button ? cButton : cPaper);
    }
    if (control.kind == FormControl::Button) return PaintButton(control);
    PaintRows(control, hasFocus);
    if (control.Scrolls()) PaintScrollBar(control);
}

void FormPainter::PaintButton(const FormControl& button) {
    const std::wstring& text = button.Rows().front().text;
    const Place place{clip.x + (clip.width - button.font.Width(text)) / 2,
                      clip.y + (clip.height - button.font.Height()) / 2};
    Write(button.font, text, place, button.enabled ? cInk : cEdge);
}

void FormPainter::PaintRows(const FormControl& control, bool hasFocus) {
    const int rowHeight = control.font.Height();
    const int overhang =
        control.kind == FormControl::LineEdit ? control.CaretX() + 3 * FormControl::cPadding - clip.width : 0;
    Place place{control.box.x + FormControl::cPadding - std::max(overhang, 0), control.box.y + FormControl::cPadding};
    const int end = std::min(int(control.Rows().size()), control.topRow + control.VisibleRows());
    for (int row = control.topRow; row < end; ++row, place.y += rowHeight) {
        const std::wstring& text = control.Rows()[size_t(row)].text;
        if (row == control.selectedRow) Fill({clip.x, place.y, clip.width, rowHeight}, cSelection);
        if (control.allSelected) Fill({place.x, place.y, control.font.Width(text), rowHeight}, cSelection);
        Write(control.font, text, place, cInk);
        if (hasFocus && control.IsEditable() && row == control.CaretRow())
            Fill({place.x + control.CaretX(), place.y, 1, rowHeight}, cInk);
    }
}

void FormPainter::PaintScrollBar(const FormControl& control) {
    const int rows = int(control.Rows().size());
    if (rows <= control.VisibleRows()) return;
    Box bar{clip.x + clip.width - FormControl::cScrollBarWidth, clip.y, FormControl::cScrollBarWidth, clip.height};
    Fill(bar, cButton);
    bar.height = std::max(clip.height * control.VisibleRows() / rows, FormControl::cScrollBarWidth);
    bar.y += (clip.height - bar.height) * control.topRow / (rows - control.VisibleRows());
    Fill(bar, cEdge);
}

void FormPainter::Write(const SystemFont& font, const std::wstring& text, const Place& place, uint32_t color) {
    const TextMask mask = font.Draw(text);
    for (int y = 0; y < mask.height; ++y)
        for (int x = 0; x < mask.width; ++x)
            Mix(place.x - mask.margin + x, place.y + y, color, mask.coverage[size_t(y * mask.width + x)]);
}

void FormPainter::Fill(const Box& box, uint32_t color) {
    for (int y = box.y; y < box.y + box.height; ++y)
        for (int x = box.x; x < box.x + box.width; ++x) Mix(x, y, color, 255);
}

void FormPainter::Mix(int x, int y, uint32_t color, int coverage) {
    if (x < clip.x || y < clip.y || x >= std::min(clip.x + clip.width, width) ||
        y >= std::min(clip.y + clip.height, height))
        return;
    uint32_t& pixel = pixels[size_t(y * width + x)];
    uint32_t mixed = 0;
    for (int shift : {0, 8, 16})
        mixed |= ((color >> shift & 255) * uint32_t(coverage) + (pixel >> shift & 255) * uint32_t(255 - coverage)) / 255
                 << shift;
    pixel = mixed;
}

}
