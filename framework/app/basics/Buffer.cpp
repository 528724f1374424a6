#include "framework/app/basics/Buffer.h"

#include <algorithm>
#include <climits>

#include "framework/app/files/Pak.h"

namespace Lumo {

void Buffer::Clear() {
    data.clear();
    dataBits = readBit = writeBit = 0;
}

void Buffer::SetData(const uint8_t* bytes, int count) {
    data.assign(bytes, bytes + std::clamp(count, 0, MaxBytes));
    dataBits = writeBit = int(data.size()) * 8;
}

int Buffer::WriteNumBits(int value, int bits) {
    for (int i = 0; i < bits; ++i, ++writeBit) {
        if (writeBit % 8 == 0) data.push_back(0);
        if (uint32_t(value) >> std::min(i, 31) & 1) data.back() |= uint8_t(1 << writeBit % 8);
    }
    dataBits = std::max(dataBits, writeBit);
    return writeBit;
}

void Buffer::WriteByte(uint8_t value) {
    int shift = writeBit % 8;
    if (shift) data.back() |= uint8_t(value << shift);
    data.push_back(uint8_t(shift ? value >> (8 - shift) : value));
    writeBit += 8;
    dataBits = std::max(dataBits, writeBit);
}

void Buffer::WriteShort(int16_t value) {
    WriteByte(uint8_t(value));
    WriteByte(uint8_t(value >> 8));
}

void Buffer::WriteLong(int32_t value) {
    WriteShort(int16_t(value));
    WriteShort(int16_t(value >> 16));
}

void Buffer::WriteString(const std::string& text) {
    int length = int(std::min(text.size(), size_t(INT16_MAX)));
    WriteShort(int16_t(length));
    WriteBytes(reinterpret_cast<const uint8_t*>(text.data()), length);
}

void Buffer::WriteBytes(const uint8_t* bytes, int count) {
    for (int i = 0; i < count; ++i) WriteByte(bytes[i]);
}

int Buffer::ReadNumBits(int bits, bool isSigned) {
    uint32_t value = 0;
    bool last = false;
    int i = 0;
    for (; i < std::min(bits, 32) && !AtEnd(); ++i, ++readBit) {
        last = data[size_t(readBit / 8)] >> readBit % 8 & 1;
        value |= uint32_t(last) << i;
    }
    if (isSigned && last && i < 32) value |= ~0u << i;
    return int(value);
}

uint8_t Buffer::ReadByte() {
    size_t first = size_t(readBit / 8), last = size_t((readBit + 7) / 8);
    if (last >= data.size()) return 0;
    int shift = readBit % 8;
    readBit += 8;
    return uint8_t(data[first] >> shift | data[last] << (8 - shift));
}

int16_t Buffer::ReadShort() {
    int low = ReadByte();
    return int16_t(low | ReadByte() << 8);
}

int32_t Buffer::ReadLong() {
    uint32_t low = uint16_t(ReadShort());
    return int32_t(low | uint32_t(uint16_t(ReadShort())) << 16);
}

std::string Buffer::ReadString() {
    std::string text;
    int length = ReadShort(), left = (dataBits - readBit) / 8;  // damaged data may announce more than there is
    for (int i = 0; i < std::min(length, left); ++i) text += char(ReadByte());
    return text;
}

void Buffer::ReadBytes(uint8_t* bytes, int count) {
    for (int i = 0; i < count; ++i) bytes[i] = ReadByte();
}

bool ReadBufferFromFile(const std::string& file, Buffer& buffer) {
    std::string content;
    if (!PakReadAll(file, content) || content.size() > size_t(Buffer::MaxBytes)) return false;
    buffer.Clear();
    buffer.SetData(reinterpret_cast<const uint8_t*>(content.data()), int(content.size()));
    return true;
}

}
