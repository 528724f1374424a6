#include <algorithm>
#include <array>
#include <optional>

#include "framework/app/files/Pak.h"
#include "framework/display/formats/ImageLib.h"

namespace ImageLib {

namespace {

constexpr int cEnd = -1;
constexpr uint32_t cOpaqueBlack = 0xFF000000;

struct ByteReader {
    const std::string& content;
    size_t position = 0;

    int Byte() { return position < content.size() ? uint8_t(content[position++]) : cEnd; }
    int Word() {
        const int low = Byte(), high = Byte();
        return high == cEnd ? cEnd : low | high << 8;
    }
    std::string_view Bytes(size_t count) {
        const std::string_view bytes = std::string_view(content).substr(position, count);
        position += bytes.size();
        return bytes;
    }
};

// A length and that many bytes; an empty block ends a chain of them.
std::string_view ReadGifSubBlock(ByteReader& file) { return file.Bytes(size_t(std::max(file.Byte(), 0))); }

using Palette = std::array<uint32_t, 256>;

// `flags` tell whether there is a palette, and its size.
bool ReadPalette(ByteReader& file, int flags, Palette& palette) {
    if (!(flags & 0x80)) return false;
    palette.fill(cOpaqueBlack);
    for (int i = 0; i < 2 << (flags & 7); ++i) {
        const int red = std::max(file.Byte(), 0), green = std::max(file.Byte(), 0), blue = std::max(file.Byte(), 0);
        palette[size_t(i)] = cOpaqueBlack | uint32_t(red << 16 | green << 8 | blue);
    }
    return true;
}

// Unpacks the palette indices of one picture.
class Indices {
public:
    Indices(ByteReader& file, int codeSize) : file(file), startSize(codeSize), clearCode(1 << codeSize) { Reset(); }

    int Next() {  // cEnd after the last, and where the data make no sense
        if (stack.empty() && !Unpack()) return cEnd;
        const int index = stack.back();
        stack.pop_back();
        return index;
    }

private:
    static constexpr int cMostCodes = 4096;

    void Reset() {
        codeSize = startSize + 1;
        nextCode = clearCode + 2;
        previous = cEnd;
    }

    int ReadCode() {
        while (bitCount < codeSize) {
            if (block.empty()) block = ReadGifSubBlock(file);
            if (block.empty()) return cEnd;
            bits |= uint32_t(uint8_t(block.front())) << bitCount;
            bitCount += 8;
            block.remove_prefix(1);
        }
        const int code = int(bits & ((1u << codeSize) - 1));
        bits >>= codeSize;
        bitCount -= codeSize;
        return code;
    }

    // Puts the indices of the next code on the stack, the last one lowest.
    bool Unpack() {
        int code = ReadCode();
        while (code == clearCode) {
            Reset();
            code = ReadCode();
        }
        const bool isFirst = previous == cEnd;
        if (code == cEnd || code == clearCode + 1 || code > (isFirst ? clearCode : nextCode)) return false;
        const int read = code;
        if (code == nextCode) {  // the previous code, followed by its own first index
            stack.push_back(firstIndex);
            code = previous;
        }
        for (; code >= clearCode; code = prefixes[size_t(code)]) stack.push_back(suffixes[size_t(code)]);
        firstIndex = uint8_t(code);
        stack.push_back(firstIndex);
        if (!isFirst) Learn();
        previous = read;
        return true;
    }

    // A full table stays in use as it is.
    void Learn() {
        if (nextCode == cMostCodes) return;
        prefixes[size_t(nextCode)] = int16_t(previous);
        suffixes[size_t(nextCode)] = firstIndex;
        if (++nextCode == 1 << codeSize && nextCode < cMostCodes) ++codeSize;
    }

    ByteReader& file;
    const int startSize;
    const int clearCode;
    int codeSize = 0;
    int nextCode = 0;
    int previous = cEnd;
    uint8_t firstIndex = 0;
    std::array<int16_t, cMostCodes> prefixes{};
    std::array<uint8_t, cMostCodes> suffixes{};
    std::vector<uint8_t> stack;
    std::string_view block;
    uint32_t bits = 0;
    int bitCount = 0;
};

// Goes to the first picture and finds its transparent index on the way.
bool FindPicture(ByteReader& file, int& transparent) {
    for (;;) {
        const int kind = file.Byte();
        if (kind == ',') return true;
        if (kind == ';' || kind == cEnd) return false;
        if (kind != '!') continue;
        const bool isControl = file.Byte() == 0xF9;
        for (std::string_view block = ReadGifSubBlock(file); !block.empty(); block = ReadGifSubBlock(file))
            if (isControl && block.size() >= 4 && (block[0] & 1)) transparent = uint8_t(block[3]);
    }
}

std::vector<int> RowOrder(int height, bool interlaced) {
    struct Pass {
        int first, step;
    };
    const std::vector<Pass> passes =
        interlaced ? std::vector<Pass>{{0, 8}, {4, 8}, {2, 4}, {1, 2}} : std::vector<Pass>{{0, 1}};
    std::vector<int> rows;
    for (const Pass& pass : passes)
        for (int y = pass.first; y < height; y += pass.step) rows.push_back(y);
    return rows;
}

}

// The first picture of the file. If the file is cut short, the rest of the picture stays transparent.
std::unique_ptr<Image> ReadGifImage(const std::string& path) {
    std::string content;
    if (!PakReadAll(path, content)) return nullptr;
    ByteReader file{content};
    const std::string_view signature = file.Bytes(6).substr(0, 5);
    if (signature != "GIF87" && signature != "GIF89") return nullptr;
    file.Bytes(4);
    const int screenFlags = file.Byte();
    file.Bytes(2);
    Palette palette;
    palette.fill(cOpaqueBlack);
    ReadPalette(file, screenFlags, palette);

    int transparent = cEnd;
    if (!FindPicture(file, transparent)) return nullptr;
    file.Bytes(4);
    const int width = file.Word(), height = file.Word(), flags = file.Byte();
    if (flags == cEnd || width > INT16_MAX || height > INT16_MAX) return nullptr;
    ReadPalette(file, flags, palette);
    const int codeSize = file.Byte();
    if (codeSize < 1 || codeSize > 8) return nullptr;

    auto image = Image::Create(width, height);
    if (!image) return nullptr;
    Indices indices(file, codeSize);
    for (int y : RowOrder(height, flags & 0x40))
        for (int x = 0; x < width; ++x) {
            const int index = indices.Next();
            if (index == cEnd) return image;
            image->mBits[size_t(y) * size_t(width) + size_t(x)] = index == transparent ? 0 : palette[size_t(index)];
        }
    return image;
}

}
