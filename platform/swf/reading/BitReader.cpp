#include "platform/swf/reading/BitReader.h"

namespace swf {

uint32_t BitReader::Bits(int count) {
    uint32_t value = 0;
    for (; count > 0; --count) {
        if (bitsLeft == 0) {
            current = uint32_t(Byte());
            bitsLeft = 8;
        }
        value = value << 1 | (current >> --bitsLeft & 1);
    }
    return value;
}

int32_t BitReader::SignedBits(int count) {
    return count == 0 ? 0 : int32_t(Bits(count) << (32 - count)) >> (32 - count);
}

int BitReader::Word() {
    const int low = Byte();
    return low | Byte() << 8;
}

uint32_t BitReader::Long() {
    const uint32_t low = uint32_t(Word());
    return low | uint32_t(Word()) << 16;
}

std::string BitReader::String() {
    std::string text(Take(bytes.find('\0')));
    Take(1);
    return text;
}

std::string_view BitReader::Take(size_t count) {
    if (count > bytes.size()) throw Broken("something in the film is cut off");
    Align();
    const std::string_view taken = bytes.substr(0, count);
    bytes.remove_prefix(count);
    return taken;
}

Rgba BitReader::ReadColor(bool withAlpha) {
    return {float(Byte()), float(Byte()), float(Byte()), withAlpha ? float(Byte()) : 255};
}

Bounds BitReader::ReadBounds() {
    Align();
    const int bits = int(Bits(5));
    Bounds bounds;
    for (float* side : {&bounds.left, &bounds.right, &bounds.top, &bounds.bottom}) *side = float(SignedBits(bits));
    Align();
    return bounds;
}

Matrix BitReader::ReadMatrix() {
    const auto readPair = [this](float& first, float& second, float unit) {
        const int bits = int(Bits(5));
        first = float(SignedBits(bits)) / unit;
        second = float(SignedBits(bits)) / unit;
    };
    Align();
    Matrix matrix;
    if (Flag()) readPair(matrix.a, matrix.d, 65536);
    if (Flag()) readPair(matrix.c, matrix.b, 65536);
    readPair(matrix.tx, matrix.ty, 1);
    Align();
    return matrix;
}

ColorTransform BitReader::ReadColorTransform(bool withAlpha) {
    Align();
    const bool adds = Flag(), multiplies = Flag();
    const int bits = int(Bits(4));
    const size_t channels = withAlpha ? 4 : 3;
    ColorTransform transform;
    for (size_t i = 0; multiplies && i < channels; ++i) transform.multiply[i] = float(SignedBits(bits)) / 256;
    for (size_t i = 0; adds && i < channels; ++i) transform.add[i] = float(SignedBits(bits));
    Align();
    return transform;
}

}
