#include <csetjmp>
#include <cstdio>

#include <jpeglib.h>

#include "framework/app/files/Pak.h"
#include "framework/display/formats/ImageLib.h"
#include "platform/files/Files.h"

// An error in the library jumps back to setjmp, so nothing that needs a destructor may be created between setjmp and
// the library's calls.
namespace ImageLib {

namespace {

struct ErrorManager {
    ErrorManager() {
        jpeg_std_error(&base);
        base.error_exit = JpegErrorExit;
    }

    static void JpegErrorExit(j_common_ptr codec) {
        codec->err->output_message(codec);
        // The base is the first member.
        std::longjmp(reinterpret_cast<ErrorManager*>(codec->err)->back, 1);
    }

    jpeg_error_mgr base;
    std::jmp_buf back;
};

struct JpegReader {
    JpegReader() {
        codec.err = &errors.base;
        codec.client_data = nullptr;
    }
    ~JpegReader() { jpeg_destroy_decompress(&codec); }
    JpegReader(const JpegReader&) = delete;

    ErrorManager errors;
    jpeg_decompress_struct codec{};
    std::unique_ptr<Image> image;
};

// The library itself completes a file that is cut short, so the picture shows as far as it goes.
bool Read(JpegReader& reader, const std::string& content) {
    jpeg_decompress_struct& codec = reader.codec;
    if (setjmp(reader.errors.back)) return false;
    jpeg_create_decompress(&codec);
    jpeg_mem_src(&codec, reinterpret_cast<const unsigned char*>(content.data()), content.size());
    jpeg_read_header(&codec, TRUE);
    codec.out_color_space = JCS_EXT_BGRA;
    reader.image = Image::Create(codec.image_width, codec.image_height);
    if (!reader.image) return false;
    jpeg_start_decompress(&codec);
    while (codec.output_scanline < codec.output_height) {
        auto row = reinterpret_cast<JSAMPROW>(&reader.image->mBits[size_t(codec.output_scanline) * codec.output_width]);
        jpeg_read_scanlines(&codec, &row, 1);
    }
    jpeg_finish_decompress(&codec);
    return true;
}

struct JpegWriter {
    JpegWriter() { codec.err = &errors.base; }
    ~JpegWriter() { jpeg_destroy_compress(&codec); }
    JpegWriter(const JpegWriter&) = delete;

    ErrorManager errors;
    jpeg_compress_struct codec{};
};

bool Write(JpegWriter& writer, std::FILE* file, const Image& image) {
    jpeg_compress_struct& codec = writer.codec;
    if (setjmp(writer.errors.back)) return false;
    jpeg_create_compress(&codec);
    jpeg_stdio_dest(&codec, file);
    codec.image_width = JDIMENSION(image.mWidth);
    codec.image_height = JDIMENSION(image.mHeight);
    codec.input_components = 4;
    codec.in_color_space = JCS_EXT_BGRX;
    jpeg_set_defaults(&codec);
    jpeg_set_quality(&codec, 80, TRUE);
    codec.optimize_coding = TRUE;
    jpeg_start_compress(&codec, TRUE);
    while (codec.next_scanline < codec.image_height) {
        const uint32_t* pixels = &image.mBits[size_t(codec.next_scanline) * codec.image_width];
        auto row = reinterpret_cast<JSAMPROW>(const_cast<uint32_t*>(pixels));
        jpeg_write_scanlines(&codec, &row, 1);
    }
    jpeg_finish_compress(&codec);
    return true;
}

}

std::unique_ptr<Image> ReadJpegImage(const std::string& path) {
    std::string content;
    if (!PakReadAll(path, content)) return nullptr;
    JpegReader reader;
    return Read(reader, content) ? std::move(reader.image) : nullptr;
}

bool WriteJpegImage(const std::string& path, const Image& image) {
    std::FILE* file = platform::OpenFile(path, "wb");
    if (!file) return false;
    JpegWriter writer;
    const bool written = Write(writer, file, image);
    return std::fclose(file) == 0 && written;
}

}
