#include "framework/display/Font.h"

#include "framework/app/basics/TextUtils.h"

namespace Lumo {

int Font::StringWidth(const std::string& text) { return StringWidth(Utf8ToWide(text)); }
int Font::StringWidth(const std::wstring&) { return 0; }
int Font::CharWidth(wchar_t character) { return StringWidth(std::wstring(1, character)); }
int Font::CharWidthKern(wchar_t character, wchar_t) { return CharWidth(character); }

void Font::DrawString(Graphics&, int, int, const std::wstring&, const Color&, const Rect&) {}
void Font::DrawString(Graphics& graphics, int x, int y, const std::string& text, const Color& color, const Rect& clip) {
    DrawString(graphics, x, y, Utf8ToWide(text), color, clip);
}

}
