#include "platform/display/SystemFont.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include <hb-ft.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_SYNTHESIS_H

#include <algorithm>
#include <map>
#include <mutex>
#include <string_view>
#include <tuple>

namespace platform {

namespace {

// The font libraries keep state of their own, so one thread at a time uses them.
std::mutex& FontLock() {
    static std::mutex lock;
    return lock;
}

FT_Library Library() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

struct FontFile {
    std::string path;
    int index = 0;
};

FontFile FindFontFile(const FontDescription& wanted) {
    static std::map<std::tuple<std::string, bool, bool>, FontFile> found;
    auto [entry, isNew] = found.try_emplace({wanted.face, wanted.bold, wanted.italic});
    if (!isNew) return entry->second;
    FcPattern* pattern = FcPatternCreate();
    FcPatternAddString(pattern, FC_FAMILY, reinterpret_cast<const FcChar8*>(wanted.face.c_str()));
    FcPatternAddInteger(pattern, FC_WEIGHT, wanted.bold ? FC_WEIGHT_BOLD : FC_WEIGHT_REGULAR);
    FcPatternAddInteger(pattern, FC_SLANT, wanted.italic ? FC_SLANT_ITALIC : FC_SLANT_ROMAN);
    FcConfigSubstitute(nullptr, pattern, FcMatchPattern);
    FcDefaultSubstitute(pattern);
    FcResult result;
    if (FcPattern* match = FcFontMatch(nullptr, pattern, &result)) {
        FcChar8* path = nullptr;
        if (FcPatternGetString(match, FC_FILE, 0, &path) == FcResultMatch)
            entry->second.path = reinterpret_cast<char*>(path);
        FcPatternGetInteger(match, FC_INDEX, 0, &entry->second.index);
        FcPatternDestroy(match);
    }
    FcPatternDestroy(pattern);
    return entry->second;
}

int WholePixels(FT_Pos fixed) { return int((fixed + 32) >> 6); }

void AddToMask(TextMask& mask, int x, int y, uint8_t coverage) {
    if (x < 0 || y < 0 || x >= mask.width || y >= mask.height) return;
    uint8_t& pixel = mask.coverage[size_t(y) * mask.width + x];
    pixel = std::max(pixel, coverage);
}

void AddGlyph(TextMask& mask, const FT_GlyphSlot glyph, int pen, int baseline) {
    const FT_Bitmap& bitmap = glyph->bitmap;
    for (int y = 0; y < int(bitmap.rows); ++y)
        for (int x = 0; x < int(bitmap.width); ++x)
            AddToMask(mask, pen + glyph->bitmap_left + x, baseline - glyph->bitmap_top + y,
                      bitmap.buffer[y * bitmap.pitch + x]);
}

}

struct SystemFont::Face {
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;
    FT_UInt digits[10] = {};
    bool fakeBold = false, fakeItalic = false, underline = false;

    int Ascent() const { return face ? int((face->size->metrics.ascender + 63) >> 6) : 0; }
    int Height() const { return face ? Ascent() + int((63 - face->size->metrics.descender) >> 6) : 0; }

    struct Shaped {
        FT_UInt glyph = 0;
        hb_position_t kerning = 0;  // to the second character
    };
    // How the typeface sets one or two characters. Figures are as tall as capitals: old-style ones look like letters.
    Shaped Shape(std::initializer_list<wchar_t> text) const {
        static const hb_feature_t liningFigures{HB_TAG('l', 'n', 'u', 'm'), 1, 0, unsigned(-1)};
        hb_buffer_t* buffer = hb_buffer_create();
        for (wchar_t character : text) hb_buffer_add(buffer, hb_codepoint_t(character), 0);
        hb_buffer_set_content_type(buffer, HB_BUFFER_CONTENT_TYPE_UNICODE);
        hb_buffer_guess_segment_properties(buffer);
        hb_shape(shaper, buffer, &liningFigures, 1);
        Shaped shaped;
        if (hb_buffer_get_length(buffer) == text.size()) {  // else they became one shape
            shaped.glyph = hb_buffer_get_glyph_infos(buffer, nullptr)->codepoint;
            shaped.kerning = hb_buffer_get_glyph_positions(buffer, nullptr)->x_advance -
                             hb_font_get_glyph_h_advance(shaper, shaped.glyph);
        }
        hb_buffer_destroy(buffer);
        return shaped;
    }

    // Null when the character cannot be loaded. The slot belongs to the face and is valid until the next call.
    FT_GlyphSlot Load(wchar_t character) const {
        if (!face) return nullptr;
        const bool isDigit = character >= L'0' && character <= L'9';
        const FT_UInt glyph = isDigit ? digits[character - L'0'] : FT_Get_Char_Index(face, FT_ULong(character));
        if (FT_Load_Glyph(face, glyph, FT_LOAD_DEFAULT) != 0) return nullptr;
        if (fakeItalic) FT_GlyphSlot_Oblique(face->glyph);
        if (fakeBold) FT_GlyphSlot_Embolden(face->glyph);
        return face->glyph;
    }

    int LineWidth(std::wstring_view text) const {
        int width = 0;
        for (wchar_t character : text)
            if (FT_GlyphSlot glyph = Load(character)) width += WholePixels(glyph->advance.x);
        return width;
    }
};

SystemFont::SystemFont(const FontDescription& description) : face(std::make_unique<Face>()) {
    std::lock_guard guard(FontLock());
    FontFile file = FindFontFile(description);
    if (FT_New_Face(Library(), file.path.c_str(), file.index, &face->face) != 0) {
        face->face = nullptr;
        return;
    }
    FT_Set_Pixel_Sizes(face->face, 0, FT_UInt(std::clamp(description.pixelHeight, 1, 1000)));
    face->fakeBold = description.bold && !(face->face->style_flags & FT_STYLE_FLAG_BOLD);
    face->fakeItalic = description.italic && !(face->face->style_flags & FT_STYLE_FLAG_ITALIC);
    face->underline = description.underline;
    face->shaper = hb_ft_font_create(face->face, nullptr);
    for (int digit = 0; digit < 10; ++digit) face->digits[digit] = face->Shape({wchar_t(L'0' + digit)}).glyph;
}

SystemFont::~SystemFont() {
    std::lock_guard guard(FontLock());
    if (!face->face) return;
    hb_font_destroy(face->shaper);
    FT_Done_Face(face->face);
}

int SystemFont::Ascent() const { return face->Ascent(); }
int SystemFont::Height() const { return face->Height(); }

int SystemFont::Width(const std::wstring& text) const {
    std::lock_guard guard(FontLock());
    int widest = 0;
    for (size_t start = 0, end; start <= text.size(); start = end + 1) {
        end = std::min(text.find(L'\n', start), text.size());
        widest = std::max(widest, face->LineWidth(std::wstring_view(text).substr(start, end - start)));
    }
    return widest;
}

int SystemFont::Kerning(wchar_t first, wchar_t second) const {
    std::lock_guard guard(FontLock());
    return face->face ? WholePixels(face->Shape({first, second}).kerning) : 0;
}

TextMask SystemFont::Draw(const std::wstring& text) const {
    std::lock_guard guard(FontLock());
    const int margin = face->Height() / 4;
    TextMask mask{face->LineWidth(text) + 2 * margin, face->Height(), margin, {}};
    mask.coverage.resize(size_t(mask.width) * mask.height);
    int pen = margin;
    for (wchar_t character : text) {
        FT_GlyphSlot glyph = face->Load(character);
        if (!glyph) continue;
        const int advance = WholePixels(glyph->advance.x);
        if (FT_Render_Glyph(glyph, FT_RENDER_MODE_NORMAL) == 0) AddGlyph(mask, glyph, pen, face->Ascent());
        pen += advance;
    }
    if (face->underline)
        for (int x = margin; x < mask.width - margin; ++x) AddToMask(mask, x, face->Ascent() + 1, 255);
    return mask;
}

}
