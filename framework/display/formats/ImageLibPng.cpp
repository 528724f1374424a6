#include <png.h>

#include <csetjmp>
#include <cstdio>
#include <cstring>

#include "framework/app/files/Pak.h"
#include "framework/display/formats/ImageLib.h"
#include "platform/files/Files.h"

// An error in the library jumps back to setjmp, so nothing that needs a destructor may be created between setjmp and
// the library's calls.
namespace ImageLib {

namespace {

void Fail(png_structp png, png_const_charp) { png_longjmp(png, 1); }
void Ignore(png_structp, png_const_charp) {}

struct PngReader {
    explicit PngReader(const std::string& content) : content(content) {}
    ~PngReader() { png_destroy_read_struct(&png, &info, nullptr); }
    PngReader(const PngReader&) = delete;

    const std::string& content;
    size_t position = 0;
    png_structp png = png_create_read_struct(PNG_LIBPNG_VER_STRING, this, Fail, Ignore);
    png_infop info = png ? png_create_info_struct(png) : nullptr;
    std::unique_ptr<Image> image;
};

void PngPakRead(png_structp png, png_bytep buffer, size_t count) {
    PngReader& reader = *static_cast<PngReader*>(png_get_io_ptr(png));
    if (reader.content.size() - reader.position < count) png_error(png, "Read Error");
    std::memcpy(buffer, reader.content.data() + reader.position, count);
    reader.position += count;
}

// Whatever the file holds, its rows arrive as blue, green, red and alpha, 8 bits each.
void AskForPixels(png_structp png) {
    png_set_expand(png);
    png_set_scale_16(png);
    png_set_filler(png, 0xFF, PNG_FILLER_AFTER);
    png_set_gray_to_rgb(png);
    png_set_bgr(png);
}

bool Read(PngReader& reader) {
    if (!reader.info || setjmp(png_jmpbuf(reader.png))) return false;
    png_set_read_fn(reader.png, &reader, PngPakRead);
    png_read_info(reader.png, reader.info);
    const int64_t width = png_get_image_width(reader.png, reader.info),
                  height = png_get_image_height(reader.png, reader.info);
    AskForPixels(reader.png);
    const int passes = png_set_interlace_handling(reader.png);
    png_read_update_info(reader.png, reader.info);
    reader.image = Image::Create(width, height);
    if (!reader.image || png_get_rowbytes(reader.png, reader.info) != size_t(width) * 4) return false;
    for (int pass = 0; pass < passes; ++pass)
        for (int64_t y = 0; y < height; ++y)
            png_read_row(reader.png, reinterpret_cast<png_bytep>(&reader.image->mBits[size_t(y * width)]), nullptr);
    png_read_end(reader.png, nullptr);
    return true;
}

struct PngWriter {
    ~PngWriter() { png_destroy_write_struct(&png, &info); }

    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, Fail, Ignore);
    png_infop info = png ? png_create_info_struct(png) : nullptr;
};

bool Write(const PngWriter& writer, std::FILE* file, const Image& image) {
    if (!writer.info || setjmp(png_jmpbuf(writer.png))) return false;
    png_init_io(writer.png, file);
    png_set_IHDR(writer.png, writer.info, png_uint_32(image.mWidth), png_uint_32(image.mHeight), 8, PNG_COLOR_TYPE_RGBA,
                 PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    const png_color_8 significant{8, 8, 8, 0, 8};
    png_set_sBIT(writer.png, writer.info, &significant);
    png_write_info(writer.png, writer.info);
    png_set_bgr(writer.png);
    for (int y = 0; y < image.mHeight; ++y)
        png_write_row(writer.png, reinterpret_cast<png_const_bytep>(&image.mBits[size_t(y) * size_t(image.mWidth)]));
    png_write_end(writer.png, nullptr);
    return true;
}

}

std::unique_ptr<Image> ReadPngImage(const std::string& path) {
    std::string content;
    if (!PakReadAll(path, content)) return nullptr;
    PngReader reader(content);
    return Read(reader) ? std::move(reader.image) : nullptr;
}

bool WritePngImage(const std::string& path, const Image& image) {
    std::FILE* file = platform::OpenFile(path, "wb");
    if (!file) return false;
    const bool written = Write(PngWriter(), file, image);
    return std::fclose(file) == 0 && written;
}

}
