#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// Text in the typefaces of this machine. Safe to use from any thread.
namespace platform {

struct FontDescription {
    std::string face;
    int pixelHeight = 0;  // of the characters, without the room above and below
    bool bold = false;
    bool italic = false;
    bool underline = false;
};

// How much of each pixel the text covers. Characters may reach beyond the text's own box, so there is a margin on the
// left and right.
struct TextMask {
    int width = 0, height = 0;
    int margin = 0;
    std::vector<uint8_t> coverage;
};

class SystemFont {
public:
    explicit SystemFont(const FontDescription& description);  // a missing face is substituted
    ~SystemFont();

    int Ascent() const;
    int Height() const;
    int Width(const std::wstring& text) const;         // of the widest line
    int Kerning(wchar_t first, wchar_t second) const;  // the typeface's own; Width and Draw do not apply it
    TextMask Draw(const std::wstring& text) const;

private:
    struct Face;
    std::unique_ptr<Face> face;
};

}
