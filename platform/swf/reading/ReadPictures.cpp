#include "platform/swf/reading/ReadPictures.h"

#include <csetjmp>
#include <cstdio>

#include <jpeglib.h>
#include <png.h>
#define ZLIB_CONST
#include <zlib.h>

namespace swf {
namespace {

constexpr char cDamaged[] = "a picture in the film is damaged";

Picture Blank(int64_t width, int64_t height, Allowance& allowance) {
    constexpr int cLongestSide = 8192, cLeastCost = 1024;
    if (std::min(width, height) <= 0 || std::max(width, height) > cLongestSide) throw Broken(cDamaged);
    allowance.Spend(width * height + cLeastCost);
    return {int(width), int(height), std::vector<uint32_t>(size_t(width * height))};
}

std::string UnpackWhole(std::string_view packed, size_t size) {
    std::string bytes = Unpack(packed, size);
    if (bytes.size() < size) throw Broken(cDamaged);
    return bytes;
}

// From colours that are stored multiplied by their alpha.
uint32_t Straight(uint32_t red, uint32_t green, uint32_t blue, uint32_t alpha) {
    const auto restore = [=](uint32_t value) { return alpha ? std::min((value * 255 + alpha / 2) / alpha, 255u) : 0; };
    return alpha << 24 | restore(red) << 16 | restore(green) << 8 | restore(blue);
}

uint32_t From15Bits(uint32_t packed) {
    const auto channel = [=](int shift) { return (packed >> shift & 31) * 255 / 31; };
    return Straight(channel(10), channel(5), channel(0), 255);
}

Picture ReadPng(std::string_view data, Allowance& allowance) {
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    const std::unique_ptr<png_image, decltype(&png_image_free)> open(&png, png_image_free);
    if (!png_image_begin_read_from_memory(&png, data.data(), data.size())) throw Broken(cDamaged);
    Picture picture = Blank(png.width, png.height, allowance);
    png.format = PNG_FORMAT_BGRA;
    if (!png_image_finish_read(&png, nullptr, picture.pixels.data(), 0, nullptr)) throw Broken(cDamaged);
    return picture;
}

// An error of the library jumps back into Read, which therefore holds nothing that needs a destructor.
class JpegReader {
public:
    JpegReader() {
        codec.err = jpeg_std_error(&errors);
        codec.client_data = this;
        errors.error_exit = GiveUp;
        errors.output_message = [](j_common_ptr) {};
        progress.progress_monitor = [](j_common_ptr common) {
            constexpr int cMostScans = 32;  // each goes over the whole picture
            if (Of(common).codec.input_scan_number > cMostScans) GiveUp(common);
        };
    }
    ~JpegReader() { jpeg_destroy_decompress(&codec); }

    bool Read(std::string_view data, Allowance& allowance) {
        if (setjmp(back)) return false;
        jpeg_create_decompress(&codec);
        codec.progress = &progress;
        jpeg_mem_src(&codec, reinterpret_cast<const unsigned char*>(data.data()), data.size());
        while (jpeg_read_header(&codec, FALSE) == JPEG_HEADER_TABLES_ONLY) {
        }
        codec.out_color_space = JCS_EXT_BGRA;
        picture = Blank(codec.image_width, codec.image_height, allowance);
        jpeg_start_decompress(&codec);
        while (codec.output_scanline < codec.output_height) {
            auto row = reinterpret_cast<JSAMPROW>(&picture.pixels[size_t(codec.output_scanline) * codec.output_width]);
            jpeg_read_scanlines(&codec, &row, 1);
        }
        return true;
    }

    Picture picture;

private:
    static JpegReader& Of(j_common_ptr common) { return *static_cast<JpegReader*>(common->client_data); }
    static void GiveUp(j_common_ptr common) { std::longjmp(Of(common).back, 1); }

    jpeg_decompress_struct codec{};
    jpeg_error_mgr errors{};
    jpeg_progress_mgr progress{};
    std::jmp_buf back;
};

}

Picture ReadLossless(BitReader& tag, bool withAlpha, Allowance& allowance) {
    enum Format { Indexed = 3, Bits15 = 4, Bits32 = 5 };
    const int format = tag.Byte(), width = tag.Word(), height = tag.Word();
    if (format < Indexed || format > Bits32) throw Broken(cDamaged);
    const size_t colors = format == Indexed ? size_t(tag.Byte()) + 1 : 0, colorSize = withAlpha ? 4 : 3;
    const size_t pixelSize = 1u << (format - Indexed), pitch = (size_t(width) * pixelSize + 3) / 4 * 4;
    Picture picture = Blank(width, height, allowance);
    const std::string bytes = UnpackWhole(tag.Rest(), colors * colorSize + pitch * size_t(height));

    const auto* from = reinterpret_cast<const uint8_t*>(bytes.data());
    std::array<uint32_t, 256> palette{};
    for (size_t i = 0; i < colors; ++i, from += colorSize)
        palette[i] = Straight(from[0], from[1], from[2], withAlpha ? from[3] : 255);

    auto to = picture.pixels.begin();
    for (int y = 0; y < height; ++y, from += pitch) {
        for (const uint8_t* pixel = from; pixel < from + size_t(width) * pixelSize; pixel += pixelSize) {
            if (format == Indexed) *to++ = palette[*pixel];
            else if (format == Bits15) *to++ = From15Bits(uint32_t(pixel[0] << 8 | pixel[1]));
            else *to++ = Straight(pixel[1], pixel[2], pixel[3], withAlpha ? pixel[0] : 255);
        }
    }
    return picture;
}

Picture ReadCompressed(std::string_view data, std::string_view packedAlpha, Allowance& allowance) {
    if (data.starts_with("\x89PNG")) return ReadPng(data, allowance);
    if (data.starts_with("\xFF\xD9\xFF\xD8")) data.remove_prefix(4);  // old tools begin with an end marker
    JpegReader reader;
    if (!reader.Read(data, allowance)) throw Broken(cDamaged);
    if (!packedAlpha.empty()) {
        const std::string alpha = UnpackWhole(packedAlpha, reader.picture.pixels.size());
        for (size_t i = 0; uint32_t & pixel : reader.picture.pixels)
            pixel = Straight(pixel >> 16 & 255, pixel >> 8 & 255, pixel & 255, uint8_t(alpha[i++]));
    }
    return std::move(reader.picture);
}

std::string Unpack(std::string_view packed, size_t most) {
    z_stream stream{};
    stream.next_in = reinterpret_cast<const Bytef*>(packed.data());
    stream.avail_in = uInt(packed.size());
    std::string bytes;
    for (int result = inflateInit(&stream); result == Z_OK && bytes.size() < most;) {
        char block[16384];
        stream.next_out = reinterpret_cast<Bytef*>(block);
        stream.avail_out = uInt(std::min(sizeof block, most - bytes.size()));
        result = inflate(&stream, Z_NO_FLUSH);
        bytes.append(block, reinterpret_cast<char*>(stream.next_out));
    }
    inflateEnd(&stream);
    return bytes;
}

}
