#include "platform/swf/reading/ReadMovie.h"

#include <utility>

#include "platform/swf/reading/ReadButton.h"
#include "platform/swf/reading/ReadPictures.h"
#include "platform/swf/reading/ReadTimeline.h"
#include "platform/swf/reading/ShapeReader.h"

namespace swf {
namespace {

enum Tag {
    End = 0,
    ShowFrame = 1,
    DefineShape = 2,
    PlaceObject = 4,
    RemoveObject = 5,
    DefineBits = 6,
    DefineButton = 7,
    JpegTables = 8,
    SetBackground = 9,
    DefineFont = 10,
    DefineText = 11,
    DoAction = 12,
    DefineLossless = 20,
    DefineJpeg2 = 21,
    DefineShape2 = 22,
    PlaceObject2 = 26,
    RemoveObject2 = 28,
    DefineShape3 = 32,
    DefineText2 = 33,
    DefineButton2 = 34,
    DefineJpeg3 = 35,
    DefineLossless2 = 36,
    DefineSprite = 39,
    FrameLabel = 43,
    DefineMorph = 46,
    DefineFont2 = 48,
    PlaceObject3 = 70,
    DefineFont3 = 75,
    DefineShape4 = 83,
    DefineMorph2 = 84,
};

struct Font {
    float height = 1024;  // in the units of its glyphs
    std::vector<std::shared_ptr<const std::vector<Point>>> glyphs;
};

std::vector<Point> ToTriangles(const Mesh& mesh) {
    std::vector<Point> triangles;
    for (const Patch& patch : mesh) {
        for (const Strip& strip : patch.strips)
            for (size_t i = 0; i + 2 < strip.size(); ++i)
                triangles.insert(triangles.end(), {strip[i], strip[i + 1], strip[i + 2]});
    }
    return triangles;
}

class MovieReader {
public:
    MovieReader(Movie& movie, RenderHandler& handler) : movie(movie), handler(handler) {}

    void ReadFile(std::string_view file);

private:
    void ReadTimeline(BitReader& tags, Timeline& timeline);
    bool ReadFrameTag(int code, BitReader& tag, Timeline::Frame& frame);  // false for any other tag
    void ReadDefinition(int code, BitReader& tag);

    void AddShape(BitReader& tag, int version);
    void AddMorph(BitReader& tag, int version);
    void AddSprite(BitReader& tag);
    void AddButton(BitReader& tag, int version);
    void AddBitmap(int code, BitReader& tag);
    Picture ReadPicture(int code, BitReader& tag);
    void AddFont(BitReader& tag, int version);
    void AddText(BitReader& tag, bool withAlpha);

    Movie& movie;
    RenderHandler& handler;
    std::map<int, Bitmap> bitmaps;
    std::map<int, Font> fonts;
    std::string_view jpegTables;
    Allowance points{8'000'000, "the film has too many shapes and moves"};
    Allowance pixels{40'000'000, "the film has too many pictures"};
};

void MovieReader::ReadFile(std::string_view file) {
    const bool isPacked = file.starts_with("CWS");
    if (file.empty()) throw Broken("the film is missing or empty");
    if (!isPacked && !file.starts_with("FWS")) throw Broken("this is no film that can be played");
    if (file.size() > cLargestMovie) throw Broken("the film is too large");
    BitReader bytes(file);
    bytes.Take(8);  // the length in it is often wrong
    const std::string unpacked = isPacked ? Unpack(bytes.Rest(), cLargestMovie) : "";
    if (isPacked) bytes = BitReader(unpacked);

    movie.stage = bytes.ReadBounds();
    if (movie.stage.IsEmpty()) throw Broken("the film's stage is empty");
    if (const int rate = bytes.Word()) movie.frameRate = float(rate) / 256;
    bytes.Word();  // frames are counted as they come
    ReadTimeline(bytes, movie.timeline);
    if (movie.timeline.frames.empty()) throw Broken("the film has no frames");
}

void MovieReader::ReadTimeline(BitReader& tags, Timeline& timeline) {
    constexpr int cLong = 63, cTagCost = 4;
    const bool isSprite = &timeline != &movie.timeline;
    Timeline::Frame frame;
    while (!isSprite || !tags.Rest().empty()) {
        const int header = tags.Word(), code = header >> 6, length = header & cLong;
        if (code == End) return;
        BitReader tag(tags.Take(length == cLong ? tags.Long() : size_t(length)));
        points.Spend(cTagCost);
        if (code == ShowFrame) timeline.frames.push_back(std::exchange(frame, {}));
        else if (code == FrameLabel) timeline.labels.emplace(tag.String(), int(timeline.frames.size()));
        else if (!ReadFrameTag(code, tag, frame) && !isSprite) ReadDefinition(code, tag);
    }
}

bool MovieReader::ReadFrameTag(int code, BitReader& tag, Timeline::Frame& frame) {
    switch (code) {
    case PlaceObject: frame.placings.push_back(ReadPlacing(tag, 1)); return true;
    case PlaceObject2: frame.placings.push_back(ReadPlacing(tag, 2)); return true;
    case PlaceObject3: frame.placings.push_back(ReadPlacing(tag, 3)); return true;
    case RemoveObject: tag.Word(); [[fallthrough]];
    case RemoveObject2: frame.placings.push_back({.depth = tag.Word(), .removes = true}); return true;
    case DoAction: ReadActions(tag, frame.actions, points); return true;
    default: return false;
    }
}

void MovieReader::ReadDefinition(int code, BitReader& tag) {
    switch (code) {
    case SetBackground: movie.background = tag.ReadColor(false); return;
    case JpegTables: jpegTables = tag.Rest(); return;
    case DefineShape: return AddShape(tag, 1);
    case DefineShape2: return AddShape(tag, 2);
    case DefineShape3: return AddShape(tag, 3);
    case DefineShape4: return AddShape(tag, 4);
    case DefineMorph: return AddMorph(tag, 1);
    case DefineMorph2: return AddMorph(tag, 2);
    case DefineSprite: return AddSprite(tag);
    case DefineButton: return AddButton(tag, 1);
    case DefineButton2: return AddButton(tag, 2);
    case DefineBits:
    case DefineJpeg2:
    case DefineJpeg3:
    case DefineLossless:
    case DefineLossless2: return AddBitmap(code, tag);
    case DefineFont: return AddFont(tag, 1);
    case DefineFont2: return AddFont(tag, 2);
    case DefineFont3: return AddFont(tag, 3);
    case DefineText: return AddText(tag, false);
    case DefineText2: return AddText(tag, true);
    }
}

void MovieReader::AddShape(BitReader& tag, int version) {
    const int id = tag.Word();
    movie.characters.emplace(id, Tessellate(ShapeReader(tag, bitmaps, points).ReadShape(version), handler, points));
}

void MovieReader::AddMorph(BitReader& tag, int version) {
    const int id = tag.Word();
    movie.characters.emplace(id, ShapeReader(tag, bitmaps, points).ReadMorph(version));
}

void MovieReader::AddSprite(BitReader& tag) {
    const int id = tag.Word();
    tag.Word();  // frames are counted as they come
    Timeline timeline;
    ReadTimeline(tag, timeline);
    movie.characters.emplace(id, std::move(timeline));
}

void MovieReader::AddButton(BitReader& tag, int version) {
    const int id = tag.Word();
    movie.characters.emplace(id, ReadButton(tag, version, points));
}

// A bitmap fills shapes, and may also be placed by itself.
void MovieReader::AddBitmap(int code, BitReader& tag) {
    const int id = tag.Word();
    const Picture picture = ReadPicture(code, tag);
    const Bitmap& bitmap = bitmaps[id] = {handler.CreateBitmap(picture), picture.width, picture.height};
    const float right = float(bitmap.width) * cTwipsPerPixel, bottom = float(bitmap.height) * cTwipsPerPixel;
    const Strip whole{{0, 0}, {0, bottom}, {right, 0}, {right, bottom}};
    const Matrix toPixels{1 / cTwipsPerPixel, 0, 0, 0, 1 / cTwipsPerPixel, 0};
    movie.characters.emplace(id, Mesh{{{whole}, {}, bitmap.info, toPixels, true}});
}

Picture MovieReader::ReadPicture(int code, BitReader& tag) {
    if (code == DefineLossless || code == DefineLossless2) return ReadLossless(tag, code == DefineLossless2, pixels);
    if (code == DefineJpeg2) return ReadCompressed(tag.Rest(), "", pixels);
    if (code == DefineBits) {
        pixels.Spend(int64_t(jpegTables.size()));
        return ReadCompressed(std::string(jpegTables).append(tag.Rest()), "", pixels);
    }
    const std::string_view colors = tag.Take(tag.Long());
    return ReadCompressed(colors, tag.Rest(), pixels);
}

void MovieReader::AddFont(BitReader& tag, int version) {
    constexpr int cWideOffsets = 0x08;
    constexpr float cTolerance = 1 / 400.f;  // of a letter's height
    Font& font = fonts[tag.Word()] = {};
    if (version == 3) font.height *= cTwipsPerPixel;
    const bool isWide = version > 1 && tag.Word() & cWideOffsets;
    if (version > 1) tag.Take(size_t(tag.Byte()));  // its name
    // The oldest kind does not store its count; it follows from where the first glyph begins.
    const int count = version > 1 ? tag.Word() : tag.Rest().empty() ? 0 : BitReader(tag).Word() / 2;

    const BitReader table = tag;
    for (int i = 0; i < count; ++i) {
        BitReader glyph = table;
        glyph.Take(isWide ? tag.Long() : size_t(tag.Word()));
        const Outline outline = ShapeReader(glyph, bitmaps, points).ReadGlyph();
        const Mesh mesh = Tessellate(outline, handler, points, font.height * cTolerance);
        font.glyphs.push_back(std::make_shared<std::vector<Point>>(ToTriangles(mesh)));
    }
}

void MovieReader::AddText(BitReader& tag, bool withAlpha) {
    enum Change { X = 1, Y = 2, Color = 4, Face = 8 };
    constexpr int cLetterCost = 4;
    const int id = tag.Word();
    tag.ReadBounds();
    const Matrix matrix = tag.ReadMatrix();
    const int glyphBits = tag.Byte(), advanceBits = tag.Byte();
    if (std::max(glyphBits, advanceBits) > 32) throw Broken("a text in the film is damaged");

    Text text;
    const Font* font = nullptr;
    Matrix pen;
    Rgba color{0, 0, 0, 255};
    while (const int changes = tag.Byte()) {
        if (changes & Face) font = &fonts[tag.Word()];
        if (changes & Color) color = tag.ReadColor(withAlpha);
        if (changes & X) pen.tx = int16_t(tag.Word());
        if (changes & Y) pen.ty = int16_t(tag.Word());
        if (changes & Face) pen.a = pen.d = float(tag.Word()) / font->height;
        for (int count = tag.Byte(); count > 0; --count) {
            points.Spend(cLetterCost);
            const size_t glyph = tag.Bits(glyphBits);
            if (font && glyph < font->glyphs.size()) text.push_back({font->glyphs[glyph], matrix * pen, color});
            pen.tx += float(tag.SignedBits(advanceBits));
        }
    }
    movie.characters.emplace(id, std::move(text));
}

}

Movie ReadMovie(std::string_view file, RenderHandler& handler) {
    Movie movie;
    try {
        MovieReader(movie, handler).ReadFile(file);
    } catch (const Broken& broken) {
        movie.problem = broken.what();
    }
    return movie;
}

}
