// Makes an image font from a typeface of this machine: a strip of white characters and the descriptor that cuts it up.
//
//   FontMaker "EB Garamond" 24 fonts/Story [bold] [italic] [shadow]
//
// writes fonts/Story.txt and fonts/Story_main.png; 24 is the height of the characters in pixels. A shadow, soft and
// beneath the whole text, adds fonts/Story_shadow.png.
#include <algorithm>
#include <cstdio>
#include <fstream>
#include <set>
#include <string>
#include <vector>

#include "framework/app/basics/Helpers.h"
#include "framework/app/basics/TextUtils.h"
#include "framework/display/formats/ImageLib.h"
#include "framework/display/geometry/Rect.h"
#include "platform/display/SystemFont.h"

namespace {

constexpr int cStripWidth = 1024;

// All that can be typed and seen: a soft hyphen takes no room and is not drawn.
std::wstring Characters() {
    std::wstring characters;
    for (wchar_t character = L' '; character <= L'~'; ++character) characters += character;
    for (wchar_t character = 0xA0; character <= 0xFF; ++character)
        if (character != 0xAD) characters += character;
    return characters + L"€‚ƒ„…†‡ˆ‰Š‹ŒŽ‘’“”•–—˜™š›œžŸ";
}

// What a character paints: its place from the pen and the line's top, and how much of each pixel it covers.
struct Shape {
    Shape() = default;
    explicit Shape(const Rect& place) : place(place), coverage(size_t(place.width) * place.height) {}
    uint8_t& At(int x, int y) { return coverage[size_t(y) * place.width + x]; }

    Rect place;
    std::vector<uint8_t> coverage;
};

Shape DrawShape(const platform::SystemFont& font, wchar_t character) {
    const platform::TextMask mask = font.Draw({character});
    auto at = [&](int x, int y) { return mask.coverage[size_t(y) * mask.width + x]; };
    int left = mask.width, top = mask.height, right = 0, bottom = 0;
    for (int y = 0; y < mask.height; ++y)
        for (int x = 0; x < mask.width; ++x)
            if (at(x, y)) {
                left = std::min(left, x), right = std::max(right, x + 1);
                top = std::min(top, y), bottom = std::max(bottom, y + 1);
            }
    if (right == 0) return {};
    Shape shape({left - mask.margin, top, right - left, bottom - top});
    for (int y = top; y < bottom; ++y)
        for (int x = left; x < right; ++x) shape.At(x - left, y - top) = at(x, y);
    return shape;
}

// Each pixel becomes the mean of the square around it.
Shape Blur(Shape sharp, int radius) {
    if (sharp.coverage.empty()) return sharp;
    const Rect& place = sharp.place;
    Shape soft({place.x - radius, place.y - radius, place.width + 2 * radius, place.height + 2 * radius});
    for (int y = 0; y < soft.place.height; ++y)
        for (int x = 0; x < soft.place.width; ++x) {
            int sum = 0;
            for (int row = std::max(0, y - 2 * radius); row <= std::min(y, place.height - 1); ++row)
                for (int column = std::max(0, x - 2 * radius); column <= std::min(x, place.width - 1); ++column)
                    sum += sharp.At(column, row);
            soft.At(x, y) = uint8_t(sum / ((2 * radius + 1) * (2 * radius + 1)));
        }
    return soft;
}

// Puts the shapes into rows, one clear pixel apart, so that a scaled character picks up nothing from its neighbours.
// Cells have a multiple of 8 columns, since that many pixels are drawn at once.
std::vector<Rect> DrawStrip(std::vector<Shape>& shapes, ImageLib::Image& strip) {
    std::vector<Rect> cells;
    int x = 1, y = 1, rowHeight = 0;
    strip.mWidth = cStripWidth;
    for (Shape& shape : shapes) {
        const int width = (shape.place.width + 7) / 8 * 8, height = shape.place.height;
        if (x + width + 1 > cStripWidth) {
            y += rowHeight + 1;
            x = 1, rowHeight = 0;
        }
        rowHeight = std::max(rowHeight, height);
        strip.mHeight = y + rowHeight + 1;
        strip.mBits.resize(size_t(cStripWidth) * strip.mHeight, 0x00FFFFFF);
        for (int row = 0; row < height; ++row)
            for (int column = 0; column < shape.place.width; ++column)
                strip.mBits[size_t(y + row) * cStripWidth + x + column] =
                    uint32_t(shape.At(column, row)) << 24 | 0xFFFFFF;
        cells.emplace_back(x, y, width, height);
        x += width + 1;
    }
    return cells;
}

std::string Quoted(const std::wstring& text) {
    const char quote = text.find(L'\'') == std::wstring::npos ? '\'' : '"';
    std::string quoted(1, quote);
    for (wchar_t character : text) {
        if (character == L'\\' || character == quote) quoted += '\\';
        quoted += WideToUtf8({character});
    }
    return quoted + quote;
}

// Writes "Define NAME (item, item, ...);" with a line break now and then.
template <class Items, class Write>
void DefineList(std::ostream& out, const char* name, const Items& items, Write write) {
    out << "Define " << name << " (";
    int written = 0;
    for (const auto& item : items) {
        if (written) out << (written % 16 ? ", " : ",\n  ");
        ++written;
        out << write(item);
    }
    out << ");\n";
}

void DefineKerning(std::ostream& out, const platform::SystemFont& font) {
    std::vector<std::pair<std::wstring, int>> pairs;
    for (wchar_t first : Characters())
        for (wchar_t second : Characters())
            if (int kerning = font.Kerning(first, second)) pairs.push_back({{first, second}, kerning});
    DefineList(out, "KerningPairs", pairs, [](auto& pair) { return Quoted(pair.first); });
    DefineList(out, "Kerning", pairs, [](auto& pair) { return std::to_string(pair.second); });
}

class Writer {
public:
    Writer(const platform::SystemFont& font, const std::string& output)
        : font(font), output(output), out(output + ".txt") {
        const Rect capital = DrawShape(font, L'H').place;
        lift = std::max(0, font.Height() - 2 * capital.y - capital.height);
        const std::wstring characters = Characters();
        out << "\xEF\xBB\xBF";
        DefineList(out, "Characters", characters, [](wchar_t character) { return Quoted({character}); });
        DefineList(out, "Widths", characters,
                   [&](wchar_t character) { return std::to_string(font.Width({character})); });
        DefineKerning(out, font);
    }

    // A layer with a strip of its own.
    void AddLayer(const std::string& name, std::vector<Shape> shapes) {
        ImageLib::Image strip;
        const std::vector<Rect> cells = DrawStrip(shapes, strip);
        const std::string image = "_" + Lower(name);
        good = ImageLib::WritePngImage(output + image + ".png", strip) && good;

        auto list = [](std::initializer_list<int> numbers) {
            std::string text;
            for (int number : numbers) text += (text.empty() ? "(" : ", ") + std::to_string(number);
            return text + ")";
        };
        out << "\n";
        DefineList(out, (name + "Cells").c_str(), cells, [&](const Rect& cell) {
            return list({cell.x, cell.y, cell.width, cell.height});
        });
        DefineList(out, (name + "Offsets").c_str(), shapes, [&](const Shape& shape) {
            return list({shape.place.x, shape.place.y + lift});
        });
        out << "CreateLayer " << name << ";\n";
        Set(name, "Image", "'" + GetBaseName(output) + image + "'");
        Set(name, "ImageMap", "Characters " + name + "Cells");
        Set(name, "CharOffsets", "Characters " + name + "Offsets");
        Set(name, "CharWidths", "Characters Widths");
        Set(name, "KerningPairs", "KerningPairs Kerning");
        Set(name, "Ascent", std::to_string(font.Ascent() + lift));
        Set(name, "AscentPadding", std::to_string(lift));
        Set(name, "Height", std::to_string(font.Height() + lift));
        Set(name, "LineSpacingOffset", std::to_string(-lift));
    }
    void Set(const std::string& layer, const std::string& what, const std::string& value) {
        out << "LayerSet" << what << " " << layer << " " << value << ";\n";
    }
    bool Finish() { return out.flush() && good; }

private:
    const platform::SystemFont& font;
    std::string output;
    std::ofstream out;
    bool good = true;
    int lift;  // room above that brings the capitals to the middle; wrapped text does without it
};

}

int main(int count, char** arguments) {
    const std::set<std::string> options(arguments + std::min(count, 4), arguments + count);
    const bool known = std::all_of(options.begin(), options.end(), [](const std::string& option) {
        return option == "bold" || option == "italic" || option == "shadow";
    });
    const int pixels = count < 4 ? 0 : std::atoi(arguments[2]);
    if (pixels <= 0 || !known) {
        std::fputs("FontMaker TYPEFACE PIXELS OUTPUT [bold] [italic] [shadow]\n", stderr);
        return 2;
    }
    const std::string output = arguments[3];
    const platform::SystemFont font({arguments[1], pixels, options.contains("bold"), options.contains("italic")});

    std::vector<Shape> shapes;
    for (wchar_t character : Characters()) shapes.push_back(DrawShape(font, character));
    Writer writer(font, output);
    if (options.contains("shadow")) {
        const int radius = std::max(1, pixels / 24);
        std::vector<Shape> shadows;
        for (const Shape& shape : shapes) shadows.push_back(Blur(Blur(shape, radius), radius));
        writer.AddLayer("Shadow", shadows);
        writer.Set("Shadow", "ColorMult", "(0, 0, 0, 0.6)");
        writer.Set("Shadow", "Offset", "(" + std::to_string(radius) + ", " + std::to_string(radius) + ")");
        writer.Set("Shadow", "BaseOrder", "-1");
    }
    writer.AddLayer("Main", shapes);
    const bool written = writer.Finish();
    if (!written) std::fprintf(stderr, "Cannot write %s\n", output.c_str());
    return written ? 0 : 1;
}
