#pragma once
#include <png.h>

#include <cstdint>
#include <cstdio>
#include <string>
#include <vector>

#include <jpeglib.h>
#include <openjpeg.h>

// Small picture files of every kind that the readers know, made for tests.
namespace picture_files {

using Bytes = std::string;

inline void AddWord(Bytes& file, int value) { file += {char(value), char(value >> 8)}; }

struct Tga {
    int width = 2;
    int height = 1;
    int type = 2;
    int depth = 32;
    int descriptor = 0x28;
    Bytes id{};
    int paletteSize = 0;  // of three bytes each
    Bytes pixels{"\x01\x02\x03\x04\x11\x12\x13\x14"};

    Bytes Make() const {
        Bytes file{char(id.size()), char(paletteSize > 0), char(type), 0, 0};
        AddWord(file, paletteSize);
        file += Bytes{24, 0, 0, 0, 0};
        AddWord(file, width);
        AddWord(file, height);
        file += {char(depth), char(descriptor)};
        return file + id + Bytes(size_t(paletteSize) * 3, 'p') + pixels;
    }
};

struct Gif {
    int width = 1;
    int height = 1;
    std::vector<uint8_t> indices{};
    std::vector<uint32_t> palette{0xFF0000, 0x00FF00, 0x0000FF, 0xFFFFFF};  // a power of two
    int transparent = -1;
    bool interlaced = false;
    int codeSize = 2;

    Bytes Make() const {
        Bytes file = "GIF89a";
        AddWord(file, 100);
        AddWord(file, 100);
        int bits = 0;
        while (2u << bits < palette.size()) ++bits;
        file += {char(palette.empty() ? 0 : 0x80 | bits), 0, 0};
        for (uint32_t color : palette) file += {char(color >> 16), char(color >> 8), char(color)};
        file += Bytes("!\xFE\x05"
                      "hello\0",
                      9);
        file += {'!', char(0xF9), 4, char(transparent >= 0), 0, 0, char(transparent), 0};
        file += Bytes(",\0\0\0\0", 5);
        AddWord(file, width);
        AddWord(file, height);
        file += {char(interlaced ? 0x40 : 0), char(codeSize)};
        const Bytes codes = Pack();
        for (size_t i = 0; i < codes.size(); i += 255) {
            const Bytes block = codes.substr(i, 255);
            file += char(block.size()) + block;
        }
        return file + '\0' + ';';
    }

private:
    // Every index is a code of its own, yet the codes grow longer as the reader learns, until its table is full.
    Bytes Pack() const {
        Bytes packed;
        uint32_t bits = 0;
        int bitCount = 0, length = codeSize + 1, next = (1 << codeSize) + 2;
        const auto add = [&](int code) {
            bits |= uint32_t(code) << bitCount;
            for (bitCount += length; bitCount >= 8; bitCount -= 8, bits >>= 8) packed += char(bits);
        };
        add(1 << codeSize);
        bool first = true;
        for (uint8_t index : indices) {
            add(index);
            if (!first && next < 4096 && ++next == 1 << length && next < 4096) ++length;
            first = false;
        }
        add((1 << codeSize) + 1);
        return packed + char(bits);
    }
};

struct Png {
    int width = 2;
    int height = 1;
    int colorType = PNG_COLOR_TYPE_RGBA;
    int depth = 8;
    Bytes pixels{};
    std::vector<png_color> palette{};
    Bytes paletteAlpha{};
    bool interlaced = false;

    Bytes Make() const {
        Bytes file;
        png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
        png_infop info = png_create_info_struct(png);
        const auto write = [](png_structp png, png_bytep bytes, size_t count) {
            static_cast<Bytes*>(png_get_io_ptr(png))->append(reinterpret_cast<char*>(bytes), count);
        };
        png_set_write_fn(png, &file, write, nullptr);
        png_set_IHDR(png, info, png_uint_32(width), png_uint_32(height), depth, colorType,
                     interlaced ? PNG_INTERLACE_ADAM7 : PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT,
                     PNG_FILTER_TYPE_DEFAULT);
        if (!palette.empty()) png_set_PLTE(png, info, palette.data(), int(palette.size()));
        if (!paletteAlpha.empty())
            png_set_tRNS(png, info, reinterpret_cast<png_const_bytep>(paletteAlpha.data()), int(paletteAlpha.size()),
                         nullptr);
        png_write_info(png, info);
        const size_t pitch = png_get_rowbytes(png, info);
        for (int pass = png_set_interlace_handling(png); pass > 0; --pass)
            for (size_t y = 0; y < size_t(height); ++y)
                png_write_row(png, reinterpret_cast<png_const_bytep>(&pixels[y * pitch]));
        png_write_end(png, info);
        png_destroy_write_struct(&png, &info);
        return file;
    }
};

struct Jpeg {
    int width = 8;
    int height = 8;
    J_COLOR_SPACE colors = JCS_GRAYSCALE;
    int components = 1;
    uint8_t level = 100;  // in every part of every pixel
    bool progressive = false;

    Bytes Make() const {
        jpeg_compress_struct codec{};
        jpeg_error_mgr errors;
        codec.err = jpeg_std_error(&errors);
        jpeg_create_compress(&codec);
        unsigned char* memory = nullptr;
        unsigned long size = 0;
        jpeg_mem_dest(&codec, &memory, &size);
        codec.image_width = JDIMENSION(width);
        codec.image_height = JDIMENSION(height);
        codec.input_components = components;
        codec.in_color_space = colors;
        jpeg_set_defaults(&codec);
        if (progressive) jpeg_simple_progression(&codec);
        jpeg_start_compress(&codec, TRUE);
        std::vector<uint8_t> row(size_t(width) * size_t(components), level);
        for (JSAMPROW start = row.data(); codec.next_scanline < codec.image_height;)
            jpeg_write_scanlines(&codec, &start, 1);
        jpeg_finish_compress(&codec);
        jpeg_destroy_compress(&codec);
        const Bytes file(reinterpret_cast<char*>(memory), size);
        std::free(memory);
        return file;
    }
};

struct J2k {
    int width = 16;
    int height = 8;
    std::vector<int> levels{10, 20, 30};  // one for each part
    int depth = 8;
    int subsampling = 1;  // of the parts after the first
    bool bare = false;    // without the boxes of a JP2 file
    OPJ_COLOR_SPACE colors = OPJ_CLRSPC_SRGB;

    Bytes Make() const {
        std::vector<opj_image_cmptparm_t> parts(levels.size());
        for (size_t i = 0; i < parts.size(); ++i) {
            const auto step = OPJ_UINT32(i ? subsampling : 1);
            parts[i].dx = parts[i].dy = step;
            parts[i].w = (OPJ_UINT32(width) + step - 1) / step;
            parts[i].h = (OPJ_UINT32(height) + step - 1) / step;
            parts[i].prec = OPJ_UINT32(depth);
        }
        opj_image_t* image = opj_image_create(OPJ_UINT32(parts.size()), parts.data(), colors);
        image->x1 = OPJ_UINT32(width);
        image->y1 = OPJ_UINT32(height);
        for (size_t i = 0; i < parts.size(); ++i) std::fill_n(image->comps[i].data, parts[i].w * parts[i].h, levels[i]);

        opj_cparameters_t parameters;
        opj_set_default_encoder_parameters(&parameters);
        parameters.tcp_numlayers = 1;
        parameters.cp_disto_alloc = 1;
        parameters.numresolution = 2;
        opj_codec_t* codec = opj_create_compress(bare ? OPJ_CODEC_J2K : OPJ_CODEC_JP2);
        opj_setup_encoder(codec, &parameters, image);
        Target target;
        opj_stream_t* stream = opj_stream_default_create(OPJ_FALSE);
        opj_stream_set_user_data(stream, &target, nullptr);
        opj_stream_set_write_function(stream, Target::Write);
        opj_stream_set_skip_function(stream, Target::Skip);
        opj_stream_set_seek_function(stream, Target::Seek);
        opj_start_compress(codec, image, stream);
        opj_encode(codec, stream);
        opj_end_compress(codec, stream);
        opj_stream_destroy(stream);
        opj_destroy_codec(codec);
        opj_image_destroy(image);
        return target.bytes;
    }

private:
    struct Target {
        static OPJ_SIZE_T Write(void* buffer, OPJ_SIZE_T count, void* user) {
            auto& target = *static_cast<Target*>(user);
            if (target.position + count > target.bytes.size()) target.bytes.resize(target.position + count);
            target.bytes.replace(target.position, count, static_cast<char*>(buffer), count);
            target.position += count;
            return count;
        }
        static OPJ_BOOL Seek(OPJ_OFF_T position, void* user) {
            static_cast<Target*>(user)->position = size_t(position);
            return OPJ_TRUE;
        }
        static OPJ_OFF_T Skip(OPJ_OFF_T count, void* user) {
            static_cast<Target*>(user)->position += size_t(count);
            return count;
        }
        Bytes bytes;
        size_t position = 0;
    };
};

}
