#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace Lumo {

// Bytes written and read as a stream of bits, lowest bit first.
class Buffer {
public:
    static constexpr int MaxBytes = INT32_MAX / 8;  // bits are counted in an int

    virtual ~Buffer() = default;

    void Clear();
    void SetData(const uint8_t* bytes, int count);
    void SeekFront() { readBit = 0; }

    int WriteNumBits(int value, int bits);  // returns the new write position
    void WriteByte(uint8_t value);
    void WriteBoolean(bool value) { WriteByte(value); }
    void WriteShort(int16_t value);
    void WriteLong(int32_t value);
    void WriteString(const std::string& text);  // at most 32,767 bytes
    void WriteBytes(const uint8_t* bytes, int count);

    int ReadNumBits(int bits, bool isSigned);
    uint8_t ReadByte();
    bool ReadBoolean() { return ReadByte() != 0; }
    int16_t ReadShort();
    int32_t ReadLong();
    std::string ReadString();
    void ReadBytes(uint8_t* bytes, int count);

    bool AtEnd() const { return readBit >= dataBits; }
    int BitsLeft() const { return AtEnd() ? 0 : dataBits - readBit; }
    const uint8_t* GetDataPtr() const { return data.empty() ? nullptr : data.data(); }
    int GetDataLen() const { return (dataBits + 7) / 8; }

private:
    std::vector<uint8_t> data;
    int dataBits = 0;
    int readBit = 0;
    int writeBit = 0;
};

bool ReadBufferFromFile(const std::string& file, Buffer& buffer);  // false: no such file, or too large

}
