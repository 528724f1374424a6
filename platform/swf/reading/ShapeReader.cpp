#include "platform/swf/reading/ShapeReader.h"

namespace swf {

Outline ShapeReader::ReadShape(int version) {
    hasLongCounts = version >= 2;
    hasAlpha = version >= 3;
    hasRichLines = version >= 4;
    tag.ReadBounds();
    if (hasRichLines) {
        tag.ReadBounds();
        tag.Byte();
    }
    ReadStyles();
    ReadEdges(shape.start.edges);
    return std::move(shape.start);
}

Morph ShapeReader::ReadMorph(int version) {
    isMorph = true;
    hasRichLines = version >= 2;
    for (int i = 0; i < (hasRichLines ? 4 : 2); ++i) tag.ReadBounds();
    if (hasRichLines) tag.Byte();
    tag.Long();  // where the end's edges begin: right after the start's
    ReadStyles();
    ReadEdges(shape.start.edges);
    ReadEdges(shape.end.edges);
    return std::move(shape);
}

Outline ShapeReader::ReadGlyph() {
    shape.start.fills = {Fill()};
    ReadEdges(shape.start.edges);
    return std::move(shape.start);
}

int ShapeReader::ReadCount() {
    const int count = tag.Byte();
    return count == 255 && hasLongCounts ? tag.Word() : count;
}

void ShapeReader::ReadStyles() {
    for (int count = ReadCount(); count > 0; --count)
        ReadFill(shape.start.fills.emplace_back(), shape.end.fills.emplace_back());
    for (int count = ReadCount(); count > 0; --count) SkipLineStyle();
}

void ShapeReader::ReadFill(Fill& start, Fill& end) {
    enum Type { Plain = 0, Linear = 0x10, Radial = 0x12, Focal = 0x13, Pattern = 0x40, Clipped = 1, Coarse = 2 };
    constexpr int cCost = 16;
    allowance.Spend(cCost);
    const auto readMatrices = [&] { ReadBoth(start.matrix, end.matrix, [&] { return tag.ReadMatrix(); }); };
    const int type = tag.Byte();
    if (type == Plain) {
        ReadBoth(start.color, end.color, [&] { return tag.ReadColor(hasAlpha); });
    } else if (type == Linear || type == Radial || type == Focal) {
        start.kind = type == Linear ? Fill::LinearGradient : Fill::RadialGradient;
        readMatrices();
        ReadStops(start, end);
        if (type == Focal) tag.Take(isMorph ? 4 : 2);
    } else if ((type & ~(Clipped | Coarse)) == Pattern) {
        start.kind = Fill::Pattern;
        start.repeats = !(type & Clipped);
        start.smooth = !(type & Coarse);
        if (const auto found = bitmaps.find(tag.Word()); found != bitmaps.end()) start.bitmap = found->second;
        readMatrices();
    } else {
        throw Broken("a shape in the film has an unknown fill");
    }
}

void ShapeReader::ReadStops(Fill& start, Fill& end) {
    for (int count = tag.Byte() & 15; count > 0; --count) {
        ReadBoth(start.stops.emplace_back(), end.stops.emplace_back(), [&] {
            return Fill::Stop{float(tag.Byte()), tag.ReadColor(hasAlpha)};
        });
    }
}

void ShapeReader::SkipLineStyle() {
    constexpr int cJoin = 0x30, cMitre = 0x20, cFilled = 0x08;
    tag.Take(isMorph ? 4 : 2);
    const int flags = hasRichLines ? tag.Word() : 0;
    if ((flags & cJoin) == cMitre) tag.Word();
    Fill start, end;
    if (flags & cFilled) ReadFill(start, end);
    else ReadBoth(start.color, end.color, [&] { return tag.ReadColor(hasAlpha); });
}

void ShapeReader::ReadEdges(std::vector<Edge>& edges) {
    enum Change { Move = 1, LeftFill = 2, RightFill = 4, Line = 8, NewStyles = 16 };
    int indexBits = tag.Byte();  // of fills in the upper half, of lines in the lower
    size_t earlierFills = 0, left = 0, right = 0;
    Point pen;
    for (;;) {
        allowance.Spend(1);
        if (tag.Flag()) {
            Edge& edge = edges.emplace_back(ReadEdge(pen));
            edge.left = left ? earlierFills + left : 0;
            edge.right = right ? earlierFills + right : 0;
            pen = edge.to;
            continue;
        }
        const uint32_t changes = tag.Bits(5);
        if (changes == 0) return;
        if (changes & Move) {
            const int bits = int(tag.Bits(5));
            pen = {float(tag.SignedBits(bits)), float(tag.SignedBits(bits))};
        }
        if (changes & NewStyles) left = right = 0;
        if (changes & LeftFill) left = tag.Bits(indexBits >> 4);
        if (changes & RightFill) right = tag.Bits(indexBits >> 4);
        if (changes & Line) tag.Bits(indexBits & 15);
        if (changes & NewStyles) {
            earlierFills = shape.start.fills.size();
            ReadStyles();
            indexBits = tag.Byte();
        }
    }
}

Edge ShapeReader::ReadEdge(Point from) {
    const bool isStraight = tag.Flag();
    const int bits = int(tag.Bits(4)) + 2;
    const auto step = [&](Point point, bool across, bool down) {
        if (across) point.x += float(tag.SignedBits(bits));
        if (down) point.y += float(tag.SignedBits(bits));
        return point;
    };
    if (!isStraight) {
        const Point control = step(from, true, true);
        return {from, control, step(control, true, true), 0, 0};
    }
    const bool slants = tag.Flag(), isUpright = !slants && tag.Flag();
    const Point to = step(from, !isUpright, slants || isUpright);
    return {from, Between(from, to, 0.5f), to, 0, 0};
}

}
