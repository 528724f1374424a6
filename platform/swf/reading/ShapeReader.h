#pragma once
#include <map>

#include "platform/swf/reading/BitReader.h"
#include "platform/swf/shapes/Outline.h"

namespace swf {

// Reads the fills and edges of one shape, starting after its id. Lines are skipped.
class ShapeReader {
public:
    ShapeReader(BitReader& tag, const std::map<int, Bitmap>& bitmaps, Allowance& allowance)
        : tag(tag), bitmaps(bitmaps), allowance(allowance) {}

    Outline ReadShape(int version);  // 1 to 4
    Morph ReadMorph(int version);    // 1 or 2
    Outline ReadGlyph();

private:
    int ReadCount();
    void ReadStyles();
    void ReadFill(Fill& start, Fill& end);
    void ReadStops(Fill& start, Fill& end);
    void SkipLineStyle();
    void ReadEdges(std::vector<Edge>& edges);
    Edge ReadEdge(Point from);

    // A morph has most values twice, for its start and for its end.
    template <class Value, class Read> void ReadBoth(Value& start, Value& end, Read read) {
        start = read();
        if (isMorph) end = read();
    }

    BitReader& tag;
    const std::map<int, Bitmap>& bitmaps;
    Allowance& allowance;
    bool isMorph = false, hasAlpha = true, hasLongCounts = true, hasRichLines = false;
    Morph shape;
};

}
