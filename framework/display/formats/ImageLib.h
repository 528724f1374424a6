#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// Reads and writes picture files.
namespace ImageLib {

struct Image {
    int mWidth = 0;
    int mHeight = 0;
    std::vector<uint32_t> mBits;  // 0xAARRGGBB, row by row

    // All pixels transparent; null for a size that no honest file has.
    static std::unique_ptr<Image> Create(int64_t width, int64_t height);
};

// Tries every known ending when the name has none, and takes the alpha from the picture of the same name with a "_"
// before or after it. Null does not mean that there is no file: one that is refused (the ending ".jpeg", a TGA with its
// bottom row first) gives null too.
std::unique_ptr<Image> LoadImageFile(const std::string& name, bool withAlpha = true);

// 0xRRGGBB, the colour of a picture that has only an alpha file. Whoever changes it must restore it.
inline thread_local uint32_t gAlphaImageColor = 0xFFFFFF;

std::unique_ptr<Image> ReadTgaImage(const std::string& path);
std::unique_ptr<Image> ReadJpegImage(const std::string& path);
std::unique_ptr<Image> ReadPngImage(const std::string& path);
std::unique_ptr<Image> ReadGifImage(const std::string& path);
std::unique_ptr<Image> ReadJ2kImage(const std::string& path);

bool WritePngImage(const std::string& path, const Image& image);
bool WriteJpegImage(const std::string& path, const Image& image);

// JPEG 2000 pictures can be read only between these two calls.
void LoadJ2kCodec();
void FreeJ2kCodec();

}
