#pragma once
#include <cstdint>
#include <vector>

#include "platform/forms/FormControl.h"

namespace platform {

// The picture of a form, 0xRRGGBB row by row.
class FormPainter {
public:
    FormPainter(int width, int height);
    void Paint(const FormControl& control, bool hasFocus);
    std::vector<uint32_t> pixels;

private:
    void PaintButton(const FormControl& button);
    void PaintRows(const FormControl& control, bool hasFocus);
    void PaintScrollBar(const FormControl& control);
    void Write(const SystemFont& font, const std::wstring& text, const Place& place, uint32_t color);
    void Fill(const Box& box, uint32_t color);
    void Mix(int x, int y, uint32_t color, int coverage);

    int width, height;
    Box clip;
};

}
