#pragma once
#include <string>
#include <string_view>

#include "platform/swf/Allowance.h"
#include "platform/swf/Colors.h"
#include "platform/swf/Geometry.h"

namespace swf {

// Reads the fields of a film from bytes that it does not own. Past their end it throws Broken.
class BitReader {
public:
    explicit BitReader(std::string_view bytes) : bytes(bytes) {}

    // Packed, the highest bit first; 32 at most.
    uint32_t Bits(int count);
    int32_t SignedBits(int count);
    bool Flag() { return Bits(1); }
    void Align() { bitsLeft = 0; }

    // All others begin at a whole byte.
    int Byte() { return uint8_t(Take(1)[0]); }
    int Word();
    uint32_t Long();
    std::string String();
    std::string_view Take(size_t count);
    std::string_view Rest() const { return bytes; }

    Rgba ReadColor(bool withAlpha);
    Bounds ReadBounds();
    Matrix ReadMatrix();
    ColorTransform ReadColorTransform(bool withAlpha);

private:
    std::string_view bytes;
    uint32_t current = 0;
    int bitsLeft = 0;
};

}
