#pragma once
#include <zlib.h>

#include <cmath>
#include <cstdint>
#include <string>
#include <vector>

// Writes SWF films, tag by tag. Places are pixels, colours 0xAARRGGBB.
namespace film_files {

using Bytes = std::string;

struct Bits {
    Bits& Add(int64_t value, int count) {
        for (; count > 0; --count, ++used) {
            if (used % 8 == 0) bytes += '\0';
            bytes.back() = char(bytes.back() | (value >> (count - 1) & 1) << (7 - used % 8));
        }
        return *this;
    }
    Bits& Numbers(std::vector<double> values, double unit, int size, int sizeBits = 5) {
        Add(size, sizeBits);
        for (double value : values) Add(std::lround(value * unit), size);
        return *this;
    }

    Bytes bytes;
    int used = 0;
};

inline Bytes Octet(int value) { return Bytes(1, char(value)); }
inline Bytes Word(int value) { return Octet(value) + Octet(value >> 8); }
inline Bytes Long(size_t value) { return Word(int(value)) + Word(int(value >> 16)); }
inline Bytes Text(const std::string& text) { return text + '\0'; }
inline Bytes Rgba(uint32_t color) { return {char(color >> 16), char(color >> 8), char(color), char(color >> 24)}; }
inline Bytes Area(double left, double right, double top, double bottom) {
    return Bits().Numbers({left, right, top, bottom}, 20, 20).bytes;
}
inline Bytes Tag(int code, const Bytes& body = "") { return Word(code << 6 | 63) + Long(body.size()) + body; }

inline Bytes Zipped(const Bytes& bytes) {
    uLongf size = compressBound(bytes.size());
    Bytes zipped(size, 0);
    compress(reinterpret_cast<Bytef*>(zipped.data()), &size, reinterpret_cast<const Bytef*>(bytes.data()),
             bytes.size());
    return zipped.substr(0, size);
}

inline Bytes Move(double x, double y, double scale = 1, double radians = 0) {
    const double cos = scale * std::cos(radians), sin = scale * std::sin(radians);
    Bits bits;
    bits.Add(1, 1).Numbers({cos, cos}, 65536, 28).Add(1, 1).Numbers({sin, -sin}, 65536, 28);
    return bits.Numbers({x, y}, 20, 20).bytes;
}

inline Bytes Tint(double alpha, double add = 0) {
    Bits bits;
    bits.Add(3, 2).Numbers({1, 1, 1, alpha}, 256, 12, 4);
    return bits.Numbers({add, add, add, 0}, 1, 12, 0).bytes;
}

// Closed paths with the first fill inside.
struct Path {
    struct Corner {
        double x, y;
        bool isControl = false;
    };

    Path operator+(Path other) const {
        other.loops.insert(other.loops.end(), loops.begin(), loops.end());
        return other;
    }
    Bytes Make() const {
        Bits bits;
        bits.Add(0x10, 8);
        for (const std::vector<Corner>& loop : loops) {
            bits.Add(3, 6).Numbers({loop[0].x, loop[0].y}, 20, 20).Add(1, 1);
            for (size_t i = 1; i <= loop.size(); ++i) {
                const Corner &from = loop[i - 1], &to = loop[i % loop.size()];
                if (!from.isControl) to.isControl ? bits.Add(0b101111, 6) : bits.Add(0b1111111, 7);
                bits.Numbers({to.x - from.x, to.y - from.y}, 20, 17, 0);
            }
        }
        return bits.Add(0, 6).bytes;
    }

    std::vector<std::vector<Corner>> loops;
};

inline Path Square(double x, double y, double side) {
    return {{{{x, y}, {x + side, y}, {x + side, y + side}, {x, y + side}}}};
}
inline Path Disc(double x, double y, double r) {
    return {{{{x + r, y},
              {x + r, y + r, true},
              {x, y + r},
              {x - r, y + r, true},
              {x - r, y},
              {x - r, y - r, true},
              {x, y - r},
              {x + r, y - r, true}}}};
}

// Fills.
inline Bytes Solid(uint32_t color) { return Octet(0) + Rgba(color); }
inline Bytes Pattern(int bitmap, int type, double twips) { return Octet(type) + Word(bitmap) + Move(0, 0, twips); }
inline Bytes Gradient(int type, double scale, double middle) {  // from red to blue
    return Octet(type) + Move(middle, middle, scale) + Octet(2) + Octet(0) + Rgba(0xFFFF0000) + Octet(255) +
           Rgba(0xFF0000FF) + (type == 0x13 ? Word(0) : "");
}

// Characters.
inline Bytes Shape(int id, const Bytes& fill, const Path& path) {
    return Tag(32, Word(id) + Area(0, 0, 0, 0) + Octet(1) + fill + Octet(0) + path.Make());
}
inline Bytes Lossless(int id, int format, int width, int height, const Bytes& data, int code = 20, int colors = 0) {
    return Tag(
        code, Word(id) + Octet(format) + Word(width) + Word(height) + (colors ? Octet(colors - 1) : "") + Zipped(data));
}
inline Bytes Sprite(int id, const Bytes& tags) { return Tag(39, Word(id) + Word(1) + tags + Tag(0)); }

// Red and 20 wide at the corner, then blue and 60 wide at 40, 40.
inline Bytes MorphingSquare(int id, int code = 46) {
    const Bytes areas = Area(0, 0, 0, 0) + Area(0, 0, 0, 0);
    const Bytes start = Octet(1) + Solid(0xFFFF0000) + Rgba(0xFF0000FF) + Octet(0) + Square(0, 0, 20).Make();
    return Tag(code, Word(id) + areas + (code == 84 ? areas + Octet(0) : "") + Long(start.size()) + start +
                         Square(40, 40, 60).Make());
}

// Its one glyph is a square of half the letters' height.
inline Bytes Font(int id, int code) {
    const Bytes glyph = Square(0, 0, code == 75 ? 512 : 25.6).Make();
    return Tag(code,
               Word(id) + (code == 10 ? Word(2) : Word(0) + Octet(1) + "F" + Word(1) + Word(4) + Word(0)) + glyph);
}

// In green, 40 high, at 10, 10 and 30 further right.
inline Bytes TwoLetters(int id, int font) {
    const Bytes style = Octet(0x8F) + Word(font) + Rgba(0xFF00FF00) + Word(200) + Word(200) + Word(800);
    const Bytes letters = Octet(2) + Bits().Add(0, 1).Add(600, 11).Add(0, 1).Add(600, 11).bytes;
    return Tag(33, Word(id) + Area(0, 0, 0, 0) + Move(0, 0) + Octet(1) + Octet(11) + style + letters + Octet(0));
}

// Frames. Without an id, Place changes what is at the depth.
inline const Bytes cShow = Tag(1), cPlay = Octet(6), cStop = Octet(7);
inline Bytes Place(int depth, int id, const Bytes& move = "", const Bytes& tint = "", int ratio = -1) {
    const int flags = (id ? 2 : 1) | (move.empty() ? 0 : 4) | (tint.empty() ? 0 : 8) | (ratio < 0 ? 0 : 16);
    return Tag(26, Octet(flags) + Word(depth) + (id ? Word(id) : "") + move + tint + (ratio < 0 ? "" : Word(ratio)));
}
inline Bytes Remove(int depth) { return Tag(28, Word(depth)); }
inline Bytes Label(const std::string& name) { return Tag(43, Text(name)); }
inline Bytes Actions(const Bytes& actions) { return Tag(12, actions + Octet(0)); }
inline Bytes Action(int code, const Bytes& fields) { return Octet(code) + Word(int(fields.size())) + fields; }
inline Bytes GoTo(int frame) { return Action(0x81, Word(frame)); }
inline Bytes Command(const std::string& name, const std::string& arguments) {
    return Action(0x83, Text("FSCommand:" + name) + Text(arguments));
}
inline Bytes Push(const std::string& text) { return Action(0x96, Octet(0) + Text(text)); }
inline Bytes If(const Bytes& actions) { return Action(0x9D, Word(int(actions.size()))) + actions; }

// Buttons. States are 1 up, 2 over, 4 down and 8 for the hit area; of a click only the actions matter.
inline Bytes ButtonPart(int states, int id, const Bytes& move = Move(0, 0)) {
    return Octet(states) + Word(id) + Word(states) + move;
}
inline Bytes Button(int id, const std::vector<Bytes>& parts, const Bytes& onRelease) {
    Bytes body = Word(id);
    for (const Bytes& part : parts) body += part;
    return Tag(7, body + Octet(0) + onRelease + Octet(0));
}
inline Bytes NewerButton(int id, const std::vector<Bytes>& parts, const Bytes& onRelease) {
    const Bytes filtered = Octet(1) + Octet(1) + Bytes(9, 0), blended = Octet(1);
    Bytes body = Word(id) + Octet(0) + Word(1);
    for (Bytes part : parts) {
        part[0] = char(part[0] | 0x30);
        body += part + Octet(0) + filtered + blended;
    }
    const Bytes onPress = Word(4) + cStop + Octet(0);
    return Tag(34,
               body + Octet(0) + Word(int(onPress.size()) + 2) + onPress + Word(0) + Word(8) + onRelease + Octet(0));
}

inline Bytes Times(int count, const Bytes& bytes) {
    Bytes all;
    while (count-- > 0) all += bytes;
    return all;
}

// On dark blue, 0x000040.
struct Film {
    Bytes Make() const {
        const Bytes body = stage + Word(rate << 8) + Word(1) + Tag(9, Rgba(0x40).substr(0, 3)) + tags + Tag(0);
        return (packed ? "CWS" : "FWS") + Octet(8) + Long(body.size() + 8) + (packed ? Zipped(body) : body);
    }

    Bytes tags;
    int rate = 25;
    Bytes stage = Area(0, 100, 0, 100);
    bool packed = false;
};

}
